using System.Text;
using Quarn.Core.Net.Profiling;
using Spirefold.Engine;

namespace Quarn.Core.Net.EngineWebRequestImplementation;

/// <summary>One attempt at a request: one transfer, watched once a frame.</summary>
internal sealed class EngineWebRequestWrapper : IDisposable
{
    private readonly TaskCompletionSource<bool> ended = new();
    private readonly IEngineWebRequestProxy transfer;
    private readonly string url;
    private (string? Error, IReadOnlyDictionary<string, string>? Headers, string? Text)? fake;
    private bool fakeTimeout;
    private double lastProgressTime = Clock.Real;
    private float lastProgress;
    private bool isDisposed;

    public EngineWebRequestWrapper(
        string url,
        WebMethod method,
        IReadOnlyDictionary<string, string> headers,
        byte[]? body,
        Func<string, string, IEngineWebRequestProxy?>? createTransfer)
    {
        this.url = url;
        var methodName = method.ToString().ToUpperInvariant();
        transfer = createTransfer?.Invoke(url, methodName) ?? new EngineWebRequestProxy(url, methodName);
        transfer.Body = body is { Length: > 0 } ? body : null;
        foreach (var (name, value) in headers)
        {
            transfer.SetRequestHeader(name, value);
        }
    }

    public bool HoldCompletion { get; set; }

    /// <summary>Seconds without any progress after which the attempt ends; 0 sets no limit.</summary>
    public double ProgressTimeout { get; init; }

    /// <summary>Whole seconds; 0 sets no limit.</summary>
    public int Timeout
    {
        init => transfer.Timeout = value;
    }

    /// <summary>Takes the place of what the transfer has got through.</summary>
    public float? FakeProgress { get; set; }

    public float DownloadProgress => transfer.DownloadProgress;

    public float UploadProgress => transfer.UploadProgress;

    public bool HasTimedOut => fakeTimeout || transfer.HasTimedOut;

    public int ResponseCode => transfer.ResponseCode;

    public string? Error => fake is { } answer ? answer.Error : transfer.Error;

    public IReadOnlyDictionary<string, string>? ResponseHeaders => fake is { } answer ? answer.Headers : transfer.ResponseHeaders;

    public string? DownloadedText => fake is { } answer ? answer.Text : transfer.DownloadedText;

    public byte[]? DownloadedBytes => fake is { } answer ? Encoding.UTF8.GetBytes(answer.Text ?? "") : transfer.DownloadedBytes;

    private bool IsDone => fake is not null || (transfer.IsDone && !HoldCompletion);

    /// <summary>Sends. The task ends in a frame: true when the transfer is done, false when it was given up, cancelled when this was disposed.</summary>
    public Task<bool> Run()
    {
        NetworkProfiler.RegisterNetworkOutgoingTransfer(url, (ulong)(transfer.Body?.Length ?? 0));
        transfer.Send();
        if (!EndWhenOver())
        {
            EngineWebRequestPump.Add(this);
        }

        return ended.Task;
    }

    /// <summary>One look at the transfer; true when the attempt is over.</summary>
    public bool Step()
    {
        if (isDisposed)
        {
            ended.TrySetCanceled();
            return true;
        }

        try
        {
            var progress = FakeProgress ?? (transfer.DownloadProgress + transfer.UploadProgress);
            if (progress != lastProgress)
            {
                (lastProgress, lastProgressTime) = (progress, Clock.Real);
            }

            return EndWhenOver();
        }
        catch (Exception exception)
        {
            ended.TrySetException(exception);
            return true;
        }
    }

    /// <summary>Ends the attempt at once, with this answer in the place of the transfer's.</summary>
    public void FakeResponse(string? error, IReadOnlyDictionary<string, string>? responseHeaders, string? text)
    {
        if (!isDisposed)
        {
            fake = (error, responseHeaders, text);
            ended.TrySetResult(true);
        }
    }

    /// <summary>The attempt ends as one whose time is up.</summary>
    public void FakeTimeout() => fakeTimeout = true;

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            transfer.Dispose();
        }
    }

    private bool EndWhenOver()
    {
        var isStuck = ProgressTimeout > 0 && Clock.Real - lastProgressTime > ProgressTimeout;
        if (!HasTimedOut && !isStuck && !IsDone)
        {
            return false;
        }

        ended.TrySetResult(IsDone);
        return true;
    }
}
