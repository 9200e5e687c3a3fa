using Quarn.Core.Net.EngineWebRequestImplementation;

namespace Quarn.Tests.Net;

/// <summary>A transfer that ends when and how a test wants it.</summary>
internal sealed class FakeTransfer : IEngineWebRequestProxy
{
    public byte[]? Body { get; set; }

    public int Timeout { get; set; }

    public float UploadProgress { get; set; }

    public float DownloadProgress { get; set; }

    public int ResponseCode { get; init; }

    public string? Error { get; init; }

    public IReadOnlyDictionary<string, string>? ResponseHeaders { get; init; }

    public string? DownloadedText { get; init; }

    public byte[]? DownloadedBytes => null;

    public bool IsDone { get; set; } = true;

    public bool HasTimedOut { get; set; }

    public bool IsDisposed { get; private set; }

    public void SetRequestHeader(string name, string value)
    {
    }

    public void Send()
    {
    }

    public void Dispose() => IsDisposed = true;
}
