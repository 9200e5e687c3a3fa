/*
 * Answers prompts at once, so that a flow waiting for the player ends, and logs a warning that
 * says what to implement. Prompts that bring a flow object are cancelled through it, and the
 * security challenge through a cancelled task. OnLeaveAccount isn't overridden, so the inherited
 * true still lets accounts be switched.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>For a program without screens for accounts: every prompt is cancelled.</summary>
public sealed class AuthenticationFlowCallbacksNoOp : AuthenticationFlowCallbacksBase
{
    public override void OnPromptUserAccountLogin(QuarnAccountLoginFlowBase loginFlow)
    {
        Warn();
        loginFlow.Cancel();
    }

    public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo securityChallengeInfo)
    {
        Warn();
        // Awaiting this throws TaskCanceledException; no choice is returned.
        return Task.FromCanceled<SecurityMethodChoice>(new CancellationToken(canceled: true));
    }

    public override void OnPromptAuthCode(QuarnAccountAuthCodeFlowBase authCodeFlow)
    {
        Warn();
        authCodeFlow.Cancel();
    }

    public override void OnPromptEmailChange(QuarnAccountLoginFlowBase loginFlow)
    {
        Warn();
        loginFlow.Cancel();
    }

    public override void OnPromptCaptcha(CaptchaChallengeFlowBase flow)
    {
        Warn();
        flow.Cancel();
    }

    public override Task<ConfirmCreateResult> OnConfirmCreateAccount(string? emailAddress, bool displayOptIn)
    {
        Warn();
        // The base class would confirm here, but without a screen nobody has agreed to an account.
        return Task.FromResult(new ConfirmCreateResult(Confirmed: false, OptIn: false));
    }

    public override Task OnVerificationLinkSent(string? emailAddress)
    {
        Warn();
        // A notice needs no answer, so it counts as seen.
        return Task.CompletedTask;
    }

    private static void Warn() =>
        Log<AuthenticationFlowCallbacksNoOp>.Warn("Implement AuthenticationFlowCallbacksBase and pass to AuthenticationFlowSettings");
}
