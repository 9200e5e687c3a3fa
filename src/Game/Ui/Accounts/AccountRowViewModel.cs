using Quarn.Authentication;

namespace Spirefold;

/// <summary>The account's row in the settings. It stays below the screens that it leads to, and says how they ended.</summary>
public sealed class AccountRowViewModel : SocialLoginViewModel
{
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

    /// <summary>Asks for the address that leads to the player's city.</summary>
    public void FindCity() => LoginUsingEmail(hasCityElsewhere: true).LogExceptions();

    protected override TrackAuthenticationPromptSource GetTrackSource() => TrackAuthenticationPromptSource.SettingsPage;
}
