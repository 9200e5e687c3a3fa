using Spirefold.Engine;

namespace Spirefold;

/// <summary>A question about an account. Closed without an answer, it means no.</summary>
public sealed class AuthConfirmViewModel : ViewModelBase
{
    private State state;
    private TaskCompletionSource<bool>? loginTaskSource;
    private bool result;

    public enum State
    {
        /// <summary>Nobody has the address yet.</summary>
        EmailCreate,
        FacebookDisconnect,

        /// <summary>The address leads to another city, which would come in place of this one.</summary>
        SwitchAccount,

        /// <summary>The player gave no code while signing in: once more, or a new account.</summary>
        ChallengeCancel,

        /// <summary>The player has a city, but not with this address.</summary>
        NoCity,
    }

    /// <summary>The city on this device.</summary>
    [Authored] public CityCardViewModel? ThisCity { get; set; }

    [Authored] public CityCardViewModel? OtherCity { get; set; }

    public State GetState => state;

    public string GetAccountName { get; private set; } = "";

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments<State, string, UIContext, TaskCompletionSource<bool>>(models, out state, out var accountName, out _, out loginTaskSource))
        {
            LogInvalidArguments();
            return;
        }

        (GetAccountName, result) = (accountName, false);
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }

    /// <summary>Shows what the player chooses between.</summary>
    public void Compare(PlayerBlob thisCity, PlayerBlob? otherCity)
    {
        if (otherCity is not null)
        {
            ThisCity?.Initialize(this, [thisCity]);
            OtherCity?.Initialize(this, [otherCity]);
        }
    }

    public void OnConfirmPressed() => Answer(true);

    public void OnCloseClicked() => Answer(false);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        loginTaskSource?.TrySetResult(result);
    }

    private void Answer(bool answer)
    {
        result = answer;
        DialogBase.Close(SceneObject);
    }
}
