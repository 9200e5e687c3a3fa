using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util.Storage;

namespace Quarn.Qdk.Services.Log;

/// <summary>One record of the remote log.</summary>
public sealed class LogEntry(string level, IReadOnlyDictionary<string, string> entry)
{
    public string Level { get; } = level;

    public IReadOnlyDictionary<string, string> Entry { get; } = entry;

    /// <summary>The entry as a JSON object, a comma, and the level.</summary>
    public override string ToString() => $"{Json.Serialize(Entry)},{Level}";
}

/// <summary>A record about how well the program runs.</summary>
public interface IPerformanceMetric
{
    /// <summary>Its kind.</summary>
    string Metric { get; }

    Dictionary<string, object?> ToJson();
}

internal sealed class LogJobSerializer : IJobSerializer<LogEntry>
{
    public string? Serialize(LogEntry job) => job.ToString();

    /// <summary>What can't be read is an error entry of its own.</summary>
    public LogEntry? Deserialize(string data, string additional)
    {
        if (!Preconditions.NotNullOrEmpty(data, "string.IsNullOrEmpty(source)") || !Preconditions.NotNullOrEmpty(additional, "string.IsNullOrEmpty(level)"))
        {
            return null;
        }

        return Json.Deserialize(data) is Dictionary<string, object?> entry
            ? new LogEntry(additional, entry.ToDictionary(static pair => pair.Key, static pair => pair.Value as string ?? ""))
            : new LogEntry("error", new Dictionary<string, string> { ["DeserializationError"] = $"source = {data}; level = {additional}" });
    }
}
