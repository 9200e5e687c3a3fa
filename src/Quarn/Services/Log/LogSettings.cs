using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Log;

/// <summary>What of the program's own log goes to the remote one, and the limits of its queues.</summary>
public sealed class LogSettings
{
    /// <summary>Whether there is an appender "splunk". It gets the lines of those rules that name it.</summary>
    public bool SplunkLoggingEnabled { get; init; }

    /// <summary>The loggers of a rule for that appender; null for no such rule.</summary>
    public string? SplunkLoggingMatchPattern { get; init; } = ".*";

    public LogLevel SplunkLoggingLevel { get; init; } = LogLevel.Error;

    /// <summary>The fraction of lines that are kept.</summary>
    public double SplunkLoggingSampleRate { get; init; } = 1;

    /// <summary>Where what is still to be sent lies.</summary>
    public required string StoragePath { get; init; }

    public BatcherSettings LogBatcherSettings { get; init; } = new(10000, 16, 2000, interval: 60, maxRetries: 3);

    public BatcherSettings PerformanceBatcherSettings { get; init; } = new(10000, 16, 2000, interval: 60, maxRetries: 3);
}
