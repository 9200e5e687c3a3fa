using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>
/// What the flow asks the player, through the game's screens. A prompt stays open until it is answered rightly or cancelled; the flow
/// waits for it.
/// </summary>
public abstract class AuthenticationFlowCallbacksBase
{
    /// <summary>An address to sign in with.</summary>
    public abstract void OnPromptUserAccountLogin(QuarnAccountLoginFlowBase loginFlow);

    /// <param name="identifier">Who is to be proved, when the refused call named somebody.</param>
    /// <param name="securityChallengeInfo">The ways that the service offers.</param>
    public abstract Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo securityChallengeInfo);

    /// <summary>The code that was sent to an address.</summary>
    public abstract void OnPromptAuthCode(QuarnAccountAuthCodeFlowBase authCodeFlow);

    /// <summary>The address that is to take the place of the account's.</summary>
    public abstract void OnPromptEmailChange(QuarnAccountLoginFlowBase loginFlow);

    public abstract void OnPromptCaptcha(CaptchaChallengeFlowBase flow);

    /// <param name="emailAddress">What the new account would be signed in with.</param>
    /// <param name="displayOptIn">Whether to ask if mail about the game is welcome.</param>
    public virtual Task<ConfirmCreateResult> OnConfirmCreateAccount(string? emailAddress, bool displayOptIn) =>
        Task.FromResult(new ConfirmCreateResult(Confirmed: true));

    /// <summary>All questions are answered, and another account is about to take the place of the current one. False keeps that.</summary>
    public virtual Task<bool> OnLeaveAccount() => Task.FromResult(true);

    /// <summary>Ends when the player has seen the notice.</summary>
    public virtual Task OnVerificationLinkSent(string? emailAddress) => Task.CompletedTask;
}
