using Quarn.Authentication;

namespace Spirefold;

/// <summary>Offers a player whom another of the maker's games knows to go on with that address.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class AuthInterstitialViewModel : SocialLoginViewModel
{
    private const string On = "1";

    public string? Email => ClientPackages.InstanceOrNull?.Authentication.SsoTokenStore.Get()?.UserAccount?.Email?.Id;

    public bool HasEmail =>
        !ShouldHideEmailLogin && !string.IsNullOrEmpty(Email) && Game.ProtoDB.GetSetting(Settings.FbConnectRecognizePlayerInterstitial)?.stringValue == On;

    public string StatClass => string.IsNullOrEmpty(Email) ? "signup" : "existing";

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments<ModelRoot>(models, out var game))
        {
            LogInvalidArguments();
            return;
        }

        InitializeModelRoot(game);
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }

    public void OnTap_ContinueWithEmail() => OnTap_QuarnAuth();

    public void OnTap_Close() => DialogBase.Close(SceneObject);

    protected override TrackAuthenticationPromptSource GetTrackSource() => TrackAuthenticationPromptSource.Interstitial;
}
