using System.Text;
using Quarn.Core.Net.EngineWebRequestImplementation;
using Quarn.Core.Tasks;

namespace Spirefold;

/// <summary>Carries one request to the local services, and their answer back.</summary>
public sealed class LocalTransfer(LocalServices services, string method, string path) : IEngineWebRequestProxy
{
    private readonly Dictionary<string, string> headers = new(StringComparer.OrdinalIgnoreCase);
    private Task<LocalAnswer?>? sent;

    public byte[]? Body { get; set; }

    /// <summary>The caller has a limit of its own, and drops what comes after it.</summary>
    public int Timeout { get; set; }

    public float UploadProgress => sent is null ? 0 : 1;

    public float DownloadProgress => IsDone ? 1 : 0;

    public int ResponseCode => Answer?.Status ?? 0;

    public string Error => Answer is null ? "Network is unreachable" : "";

    public IReadOnlyDictionary<string, string> ResponseHeaders => Answer?.Headers ?? new Dictionary<string, string>();

    public string? DownloadedText => Answer?.Body;

    public byte[]? DownloadedBytes => DownloadedText is { } text ? Encoding.UTF8.GetBytes(text) : null;

    public bool IsDone => sent?.IsCompleted == true;

    public bool HasTimedOut => false;

    private LocalAnswer? Answer => IsDone ? sent!.Result : null;

    public void SetRequestHeader(string name, string value) => headers[name] = value;

    public void Send()
    {
        var request = LocalRequest.Receive(method, path, headers, Body is null ? Stream.Null : new MemoryStream(Body));
        sent = services.WorksInBackground ? TaskUtil.RunOnWorker(() => Deliver(request)) : Deliver(request);
    }

    public void Dispose()
    {
    }

    private async Task<LocalAnswer?> Deliver(LocalRequest request) => services.IsReachable ? await services.Answer(request) : null;
}
