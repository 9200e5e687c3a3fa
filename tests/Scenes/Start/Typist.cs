using Quarn.Authentication;
using Quarn.Qdk.Services.Identity;

namespace Scenes.Start;

/// <summary>A player who types what is asked for, and mistypes the code at first.</summary>
internal sealed class Typist(Func<string> readMail) : AuthenticationFlowCallbacksBase
{
    public override void OnPromptUserAccountLogin(QuarnAccountLoginFlowBase loginFlow) => _ = loginFlow.SubmitIdentifier("ada@example.com");

    public override async void OnPromptAuthCode(QuarnAccountAuthCodeFlowBase authCodeFlow)
    {
        var mistyped = await authCodeFlow.SubmitCode("12345");
        if (mistyped.ErrorValue == AuthSecretError.Invalid)
        {
            await authCodeFlow.SubmitCode(readMail());
        }
    }

    public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo securityChallengeInfo) =>
        Task.FromResult(SecurityMethodChoice.EmailAuth);

    public override void OnPromptEmailChange(QuarnAccountLoginFlowBase loginFlow) => loginFlow.Cancel();

    public override void OnPromptCaptcha(CaptchaChallengeFlowBase flow) => flow.Cancel();
}
