using Quarn.Core.Util;

namespace Quarn.Authentication;

/// <summary>Shows one captcha and waits for its answer.</summary>
public abstract class CaptchaChallengeFlowHandlerBase
{
    /// <summary>Whether this device can show any.</summary>
    public virtual bool IsAvailable => true;

    public abstract Task<Result<string, CaptchaChallengeFlowError>> BeginCaptchaFlow(Uri uri);
}

/// <param name="view">The device's way to show a page that answers; without it no captcha can be solved.</param>
public sealed class CaptchaChallengeFlowHandler(ICaptchaView? view = null) : CaptchaChallengeFlowHandlerBase, IDisposable
{
    public override bool IsAvailable => view is not null;

    public bool IsDisposed { get; private set; }

    public NativeCaptchaViewControllerBase? CaptchaViewController { get; private set; }

    public override Task<Result<string, CaptchaChallengeFlowError>> BeginCaptchaFlow(Uri uri)
    {
        CaptchaViewController = view is null ? new CaptchaViewControllerNoOp() : new NativeCaptchaViewController(view);
        return CaptchaViewController.GetCaptchaToken(uri);
    }

    public void Dispose()
    {
        IsDisposed = true;
        CaptchaViewController?.Dispose();
        CaptchaViewController = null;
    }
}
