using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Authentication;

using CaptchaResult = Result<string, CaptchaChallengeFlowError>;

/// <summary>A view of the platform's that shows a page and answers through the plug-ins' bridge. A desktop has none.</summary>
public interface ICaptchaView : IDisposable
{
    /// <param name="url">The page.</param>
    /// <param name="receiver">The scene object that takes the answer.</param>
    /// <param name="callbackId">Goes back with the answer.</param>
    void DisplayCaptcha(string url, string receiver, string? callbackId);
}

public abstract class NativeCaptchaViewControllerBase : IDisposable
{
    public bool IsDisposed { get; private set; }

    /// <summary>The page's answer. While one page is open, others wait for the same.</summary>
    public abstract Task<CaptchaResult> GetCaptchaToken(Uri uri);

    public abstract void OnNativeCaptchaComplete(PluginCallbackResult result);

    public void Dispose()
    {
        if (!IsDisposed)
        {
            Dispose(true);
            IsDisposed = true;
        }

        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
    }
}

public sealed class NativeCaptchaViewController(ICaptchaView view) : NativeCaptchaViewControllerBase
{
    private TaskCompletionSource<CaptchaResult>? answer;

    public override Task<CaptchaResult> GetCaptchaToken(Uri uri)
    {
        if (answer is { Task.IsCompleted: false })
        {
            Log<NativeCaptchaViewController>.Info("nativeTaskCompletionSource hasn't ran to completion, returning existing instance.");
            return answer.Task;
        }

        var page = UriUtils.AddQueryInfoList(uri, [new("platform", "desktop"), new("engine", "spirefold"), new("auth-version", "4.0.3")])!;
        answer = new TaskCompletionSource<CaptchaResult>();
        var task = answer.Task;
        var callbackId = PluginCallbackBridge.RegisterPluginCallback(OnNativeCaptchaComplete, keepRegisteredOnCallback: false);
        try
        {
            view.DisplayCaptcha(page.AbsoluteUri, PluginCallbackBridge.ObjectName, callbackId);
            return task;
        }
        catch (Exception exception)
        {
            Log<NativeCaptchaViewController>.Error(exception, "Problem initializing CaptchaEngineAdapter");
            PluginCallbackBridge.UnregisterCallback(callbackId);
            answer = null;
            return Task.FromResult(CaptchaResult.Error(
                CaptchaChallengeFlowError.Internal, "Error initializing CaptchaEngineAdapter", exception: exception));
        }
    }

    public override void OnNativeCaptchaComplete(PluginCallbackResult result)
    {
        if (answer?.TrySetResult(Read(result)) != true)
        {
            Log<NativeCaptchaViewController>.Warn("Unable to set the result for the native Captcha Task, has it already ran to completion?");
        }
    }

    protected override void Dispose(bool disposing)
    {
        view.Dispose();
        answer = null;
    }

    /// <summary>The status is 0 for a solved captcha, and otherwise the error's number.</summary>
    private static CaptchaResult Read(PluginCallbackResult result)
    {
        var data = result.DataAsDictionary;
        var status = data?.GetNullableInt("status") ?? (int)CaptchaChallengeFlowError.Internal;
        if (status == 0)
        {
            return CaptchaResult.Success(data?.GetString("token") ?? "");
        }

        return Enum.IsDefined((CaptchaChallengeFlowError)status)
            ? CaptchaResult.Error((CaptchaChallengeFlowError)status, result.Error)
            : CaptchaResult.Error(CaptchaChallengeFlowError.Internal, "Unknown status code");
    }
}

/// <summary>For devices that can't show captchas.</summary>
public sealed class CaptchaViewControllerNoOp : NativeCaptchaViewControllerBase
{
    public override Task<CaptchaResult> GetCaptchaToken(Uri uri)
    {
        Log<CaptchaViewControllerNoOp>.Info("CaptchaViewControllerNoOp: GetCaptchaToken");
        return Task.FromResult(CaptchaResult.Error(CaptchaChallengeFlowError.NotSupported));
    }

    public override void OnNativeCaptchaComplete(PluginCallbackResult result) => throw new NotSupportedException();
}
