using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Answers captchas in place of the game's screens, where the device can show them. All else goes on to the game.</summary>
public sealed class AuthenticationFlowCallbacksCaptchaDecorator(
    AuthenticationFlowCallbacksBase implementation, Func<CaptchaChallengeFlowHandlerBase>? handlerFactory = null) : AuthenticationFlowCallbacksBase
{
    private static readonly Func<CaptchaChallengeFlowHandlerBase> DefaultFactory = static () => new CaptchaChallengeFlowHandler();

    private readonly Func<CaptchaChallengeFlowHandlerBase> handlerFactory = handlerFactory ?? DefaultFactory;

    /// <summary>Where no captcha can be shown, another way that the service offers is the better one.</summary>
    public override Task<SecurityMethodChoice> OnHandleSecurityChallenge(string? identifier, SecurityChallengeInfo securityChallengeInfo) =>
        securityChallengeInfo.Captcha is not null && IsAvailable()
            ? Task.FromResult(SecurityMethodChoice.Captcha)
            : implementation.OnHandleSecurityChallenge(identifier, securityChallengeInfo);

    public override async void OnPromptCaptcha(CaptchaChallengeFlowBase flow)
    {
        var handler = handlerFactory();
        using var owner = handler as IDisposable;
        Result<string, CaptchaChallengeFlowError> result;
        try
        {
            result = await handler.BeginCaptchaFlow(flow.CaptchaUrl!);
        }
        catch (Exception exception)
        {
            Log<AuthenticationFlowCallbacksCaptchaDecorator>.Error(exception, "The captcha can't be shown.");
            flow.Fail(CaptchaChallengeFlowError.Internal);
            return;
        }

        if (result.IsSuccessful)
        {
            flow.CompleteChallenge(result.SuccessValue);
        }
        else if (result.ErrorValue == CaptchaChallengeFlowError.Cancel)
        {
            flow.Cancel();
        }
        else
        {
            flow.Fail(result.ErrorValue);
        }
    }

    public override void OnPromptUserAccountLogin(QuarnAccountLoginFlowBase loginFlow) => implementation.OnPromptUserAccountLogin(loginFlow);

    public override void OnPromptAuthCode(QuarnAccountAuthCodeFlowBase authCodeFlow) => implementation.OnPromptAuthCode(authCodeFlow);

    public override void OnPromptEmailChange(QuarnAccountLoginFlowBase loginFlow) => implementation.OnPromptEmailChange(loginFlow);

    public override Task<ConfirmCreateResult> OnConfirmCreateAccount(string? emailAddress, bool displayOptIn) =>
        implementation.OnConfirmCreateAccount(emailAddress, displayOptIn);

    public override Task<bool> OnLeaveAccount() => implementation.OnLeaveAccount();

    public override Task OnVerificationLinkSent(string? emailAddress) => implementation.OnVerificationLinkSent(emailAddress);

    private bool IsAvailable()
    {
        var handler = handlerFactory();
        using var owner = handler as IDisposable;
        return handler.IsAvailable;
    }
}
