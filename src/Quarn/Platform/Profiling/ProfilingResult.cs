using System.Globalization;
using System.Text;

namespace Quarn.Core.Util.Profiling;

/// <summary>A profiler's report: a text for people, or a summary for the collector of build figures.</summary>
public sealed class ProfilingResult
{
    private readonly ProfilerWording wording;

    internal ProfilingResult(ProfilerWording wording, TransferInfo total)
    {
        (this.wording, TotalTransferInfo) = (wording, total);
    }

    /// <summary>The places in code that have transferred something.</summary>
    public List<ScopeInfo> ScopeInfos { get; } = [];

    /// <summary>By file or URL.</summary>
    public Dictionary<string, TransferInfo> TransferInfos { get; } = [];

    public TransferInfo TotalTransferInfo { get; }

    public string? SplunkUploadMessages { get; private set; }

    private IEnumerable<KeyValuePair<string, TransferInfo>> Detected => TransferInfos.Where(entry => entry.Value.IsTransferDetected);

    /// <summary>The first place in code of that name; null when nothing was transferred there.</summary>
    public ScopeInfo? GetScopeInfo(string scopeName) => ScopeInfos.Find(scope => scope.ScopeName == scopeName);

    public override string ToString()
    {
        var (title, kind, _, label, labelOfMany, _, _) = wording;
        var text = new StringBuilder();
        text.Append($"\n{title} Profiling Results:\nTotal: {Print(TotalTransferInfo)}\n------------\n{title} {kind} per places in code:\n");
        foreach (var scope in ScopeInfos)
        {
            text.Append(CultureInfo.InvariantCulture, $"Place: \"{scope.ScopeName}\" {Print(scope.TransferInfo)}, calls={scope.NumberOfCalls}\n");
        }

        text.Append($"\n------------\n{title} {kind} per {labelOfMany}:\n");
        foreach (var (name, info) in Detected)
        {
            text.Append($"{label}: \"{name}\" {Print(info)}\n");
        }

        return text.Append('\n').ToString();
    }

    /// <summary>Sends the totals and, unless the payload is to be concise, every file or URL.</summary>
    /// <param name="splunkToken">Null or empty takes the build job's own.</param>
    /// <param name="curlPath">Null or empty takes the build job's own.</param>
    /// <param name="concisePayload">Whether the totals are enough.</param>
    public bool SendSummary(string? splunkToken, string? curlPath, bool concisePayload)
    {
        var uploader = new SplunkKpiDataUploader(
            string.IsNullOrEmpty(splunkToken) ? SplunkKpiDataUploader.DefaultSplunkToken : splunkToken,
            string.IsNullOrEmpty(curlPath) ? SplunkKpiDataUploader.DefaultCurlPath : curlPath);
        var summary = new Dictionary<string, object?> { [$"{wording.Title.ToLowerInvariant()}Profiling"] = Summarize(concisePayload) };
        var isSuccessful = uploader.Upload(summary);
        SplunkUploadMessages = uploader.SplunkUploadMessages;
        return isSuccessful;
    }

    internal Dictionary<string, object?> Summarize(bool concisePayload)
    {
        var summary = new Dictionary<string, object?>();
        AddCounters(summary, TotalTransferInfo, $"total{Capitalize(wording.Input)}", $"total{Capitalize(wording.Output)}");
        if (!concisePayload)
        {
            summary[$"{wording.Key}s"] = Detected.Select(entry => Describe(entry.Key, entry.Value)).ToList();
        }

        return summary;
    }

    private static void AddCounters(Dictionary<string, object?> summary, TransferInfo info, string input, string output)
    {
        summary[$"{input}Bytes"] = info.InputBytes;
        summary[$"{output}Bytes"] = info.OutputBytes;
        summary[$"{input}Transfers"] = info.InputTransfers;
        summary[$"{output}Transfers"] = info.OutputTransfers;
    }

    private static string Capitalize(string word) => char.ToUpperInvariant(word[0]) + word[1..];

    private static double Average(ulong bytes, ulong transfers) => transfers == 0 ? 0 : (double)bytes / transfers;

    private Dictionary<string, object?> Describe(string name, TransferInfo info)
    {
        var description = new Dictionary<string, object?> { [wording.Key] = name };
        AddCounters(description, info, wording.Input, wording.Output);
        if (info.TransferCallers is { Length: > 0 } callers)
        {
            description[$"{wording.Key}Callers"] = callers;
        }

        return description;
    }

    private string Print(TransferInfo info) => string.Create(
        CultureInfo.InvariantCulture,
        $"{wording.Output}={info.OutputBytes} bytes ({info.OutputTransfers} transfers), "
        + $"{wording.Input}={info.InputBytes} bytes ({info.InputTransfers} transfers), "
        + $"{wording.Output}_average={Average(info.OutputBytes, info.OutputTransfers)} bytes, "
        + $"{wording.Input}_average={Average(info.InputBytes, info.InputTransfers)} bytes");
}
