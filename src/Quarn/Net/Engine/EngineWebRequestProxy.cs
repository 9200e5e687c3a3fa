/*
 * Adapts the engine's WebRequest to IEngineWebRequestProxy. Each instance owns one request, made
 * in the constructor with its reply size capped at BoundedText.MaxLength, and releases it in
 * Dispose. Apart from HasTimedOut, the members pass straight through.
 */
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.Net.EngineWebRequestImplementation;

internal sealed class EngineWebRequestProxy(string url, string method) : IEngineWebRequestProxy
{
    private readonly WebRequest request = new(url, method) { MaxReplyBytes = BoundedText.MaxLength };

    public byte[]? Body
    {
        get => request.Body;
        set => request.Body = value;
    }

    public int Timeout
    {
        get => request.Timeout;
        set => request.Timeout = value;
    }

    public float UploadProgress => request.UploadProgress;

    public float DownloadProgress => request.Progress;

    public int ResponseCode => request.StatusCode;

    public string Error => request.Error;

    public IReadOnlyDictionary<string, string>? ResponseHeaders => request.ResponseHeaders;

    public string? DownloadedText => request.Text;

    public byte[]? DownloadedBytes => request.Bytes;

    public bool IsDone => request.IsDone;

    /// <summary>
    /// Derived, by comparing the error text with the engine's own timeout text. Until the request
    /// is done it is false, whatever Error holds.
    /// </summary>
    public bool HasTimedOut => request.IsDone && request.Error == WebRequest.TimeoutError;

    public void SetRequestHeader(string name, string value) => request.SetHeader(name, value);

    public void Send() => request.Send();

    public void Dispose() => request.Dispose();
}
