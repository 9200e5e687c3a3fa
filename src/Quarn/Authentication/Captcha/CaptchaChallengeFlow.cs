using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Authentication;

using CaptchaResult = Result<string, CaptchaChallengeFlowError>;

/// <summary>Waits for one answer. The first counts.</summary>
public sealed class CaptchaChallengeFlow : CaptchaChallengeFlowBase
{
    private readonly TaskCompletionSource<CaptchaResult> completionSource = new();
    private readonly AuthenticationFlowTrackingBase tracking;

    public CaptchaChallengeFlow(Uri captchaUri, AuthenticationFlowTrackingBase tracking)
    {
        (CaptchaUrl, this.tracking) = (captchaUri, tracking);
        tracking.CaptchaChallengePrompt(TrackPromptAction.View);
    }

    public Task<CaptchaResult> CompletionTask => completionSource.Task;

    public override Uri CaptchaUrl { get; }

    public override void Cancel()
    {
        if (!completionSource.TrySetResult(CaptchaResult.Error(CaptchaChallengeFlowError.Cancel)))
        {
            Log<CaptchaChallengeFlow>.Error("Captcha flow: Cancel Return - Completed/Faulted/Canceled task");
        }

        tracking.CaptchaChallengePrompt(TrackPromptAction.Cancel, CaptchaChallengeFlowError.Cancel);
    }

    public override void Fail(CaptchaChallengeFlowError error)
    {
        if (!completionSource.TrySetResult(CaptchaResult.Error(error)))
        {
            Log<CaptchaChallengeFlow>.Error("Captcha flow: Fail with {0} error Return - Completed/Faulted/Canceled task.", error);
        }

        tracking.CaptchaChallengePrompt(TrackPromptAction.Fail, error);
    }

    public override void CompleteChallenge(string? token)
    {
        if (!Preconditions.NotNullOrEmpty(token, "Captcha flow: CompleteChallenge Return - Preconditions check failed"))
        {
            completionSource.TrySetResult(CaptchaResult.Error(CaptchaChallengeFlowError.Preconditions));
            tracking.CaptchaChallengePrompt(TrackPromptAction.Fail, CaptchaChallengeFlowError.Preconditions);
        }
        else if (completionSource.TrySetResult(CaptchaResult.Success(token!)))
        {
            tracking.CaptchaChallengePrompt(TrackPromptAction.Submit);
        }
        else
        {
            Log<CaptchaChallengeFlow>.Error("Captcha flow: CompleteChallenge Return - TrySetResult returned false");
        }
    }
}
