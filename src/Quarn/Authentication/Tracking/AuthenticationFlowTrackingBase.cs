using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Counts the steps of signing in. It never changes their course.</summary>
public abstract class AuthenticationFlowTrackingBase : DisposableBase
{
    public abstract void FlowStep(
        AuthenticationMethod authMethod, TrackFlowState flowState, TrackPromptAction promptAction, string? contextOrError = null);

    public abstract void FlowStep(TrackQisAccount qisAccount, TrackFlowState flowState, TrackPromptAction promptAction, string? contextOrError = null);

    public abstract void AuthCode(TrackAuthCodeReason reason, TrackPromptAction promptAction, string? contextOrError = null);

    public abstract void EmailLink(TrackEmailLinkReason reason, TrackPromptAction promptAction);

    /// <summary>The player was asked whether to go over to the other account.</summary>
    public abstract void RecoverPrompt(AttachConflict attachConflict, TrackPromptAction promptAction, string? contextOrError = null);

    public abstract void SecurityChallengePrompt(
        TrackPromptAction promptAction, SecurityMethodChoice? securityMethodChoice = null, string? contextOrError = null);

    public abstract void CaptchaChallengePrompt(TrackPromptAction promptAction, CaptchaChallengeFlowError? error = null);

    /// <summary>The offer of an account was shown.</summary>
    public abstract void AuthenticationPrompt(TrackAuthenticationPromptSource promptSource);

    /// <summary>The player has chosen; without a method, to go on as a guest.</summary>
    public abstract void AuthenticationPrompt(TrackAuthenticationPromptSource promptSource, AuthenticationMethod? authMethod);

    public abstract void SettingsAction(TrackSettingsAction settingsAction);

    public abstract void SettingsAction(TrackSettingsAction settingsFlowState, TrackPromptAction settingsPromptAction, string? contextOrError = null);

    public abstract void EmailEditAction(TrackPromptAction action, string? contextOrError = null);

    public abstract void EmailEditVerifyAction(TrackPromptAction action, string? contextOrError = null);
}
