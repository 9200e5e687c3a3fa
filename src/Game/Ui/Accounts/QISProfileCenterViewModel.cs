using Quarn.Authentication;

namespace Spirefold;

/// <summary>The account of a player who has an address. It closes when that is no longer so.</summary>
public sealed class QISProfileCenterViewModel : SocialLoginViewModel
{
    public QISGameCardViewModel.Game[] GetConnectedGames => [QISGameCardViewModel.Game.Brindle];

    public QISGameCardViewModel.Game[] GetOtherGames => [QISGameCardViewModel.Game.Corvale, QISGameCardViewModel.Game.Lumiren];

    /// <summary>Until then nothing but this device is sure to lead back to the city, and nobody should sign out.</summary>
    public bool IsProved => GetEmailState == EmailState.Verified;

    private static AuthenticationFlowBase Flow => ClientPackages.Instance.Authentication.Flow;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments<ModelRoot, UIContext>(models, out var game, out _))
        {
            LogInvalidArguments();
            return;
        }

        InitializeModelRoot(game);
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }

    public void OnTap_Logout()
    {
        ClientPackages.Instance.Authentication.Tracking.SettingsAction(TrackSettingsAction.Logout);
        ShowLoginDialog().LogExceptions();
    }

    /// <summary>Asks for the code that proves the address.</summary>
    public void OnTap_VerifyEmail() => Ask(TrackSettingsAction.EmailVerify, static async () => (await Flow.VerifyAccount()).DiscardErrors());

    public void OnTap_ChangeEmail() => Ask(TrackSettingsAction.EmailUpdate, static async () => (await Flow.UpdateEmail()).DiscardErrors());

    public void Close() => DialogBase.Close(SceneObject);

    protected override TrackAuthenticationPromptSource GetTrackSource() => TrackAuthenticationPromptSource.SettingsPage;

    protected override void Refresh()
    {
        if (IsDestroyed)
        {
            return;
        }

        base.Refresh();
        NotifyPropertyChanged(nameof(IsProved));
        if (GetState != State.QuarnUserAccount)
        {
            Close();
        }
    }

    private void Ask(TrackSettingsAction action, Func<Task> ask)
    {
        if (!IsAuthWorking && !OfflineDialogController.CheckOpen())
        {
            ClientPackages.Instance.Authentication.Tracking.SettingsAction(action);
            Work(async () =>
            {
                await ask();
                Refresh();
            }).LogExceptions();
        }
    }
}
