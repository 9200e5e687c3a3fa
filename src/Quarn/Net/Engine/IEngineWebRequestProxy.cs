namespace Quarn.Core.Net.EngineWebRequestImplementation;

/// <summary>The one transfer behind an attempt of a request: the engine's own, or whatever answers in its place.</summary>
public interface IEngineWebRequestProxy : IDisposable
{
    byte[]? Body { get; set; }

    /// <summary>Whole seconds; 0 sets no limit.</summary>
    int Timeout { get; set; }

    float UploadProgress { get; }

    float DownloadProgress { get; }

    /// <summary>The HTTP status; 0 or less when none is known.</summary>
    int ResponseCode { get; }

    /// <summary>The platform's failure text; empty when the transfer is complete, whatever its status.</summary>
    string? Error { get; }

    IReadOnlyDictionary<string, string>? ResponseHeaders { get; }

    string? DownloadedText { get; }

    byte[]? DownloadedBytes { get; }

    /// <summary>True once the transfer has ended in any way. Looked at once a frame.</summary>
    bool IsDone { get; }

    bool HasTimedOut { get; }

    void SetRequestHeader(string name, string value);

    void Send();
}
