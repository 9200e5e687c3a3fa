/*
 * Carries the values of one measurement to the remote log. The caller fills in the shared
 * properties and those of the subclass; the adapter then checks and copies the shared ones, takes
 * MetricName as the record's name and has WriteOwn add the rest. A new kind of record therefore
 * needs a subclass with its own name and its own checks.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Platform;

namespace Quarn.Metrics.Analytics.Adapters;

/// <summary>A record for the remote log, before it is sent.</summary>
public abstract class LogBuilderBase
{
    /// <summary>What was measured.</summary>
    public string? Category { get; set; }

    public string? GamePhase { get; set; }

    public string? AppVersion { get; set; }

    /// <summary>What the program itself uses.</summary>
    public double MemoryUsageMB { get; set; }

    public string? SessionId { get; set; }

    public string? DeviceModel { get; set; }

    public ClientId? ClientId { get; set; }

    public double? DeviceMemoryMB { get; set; }

    public string? CarrierName { get; set; }

    internal abstract string MetricName { get; }

    /// <summary>Bad values are logged and left out.</summary>
    internal abstract void WriteOwn(Dictionary<string, object?> json);
}

public sealed class LogPerformanceBuilder : LogBuilderBase
{
    /// <summary>In milliseconds. Of a code flow: how often it ended so.</summary>
    public double FrameTime { get; set; }

    public int NumberOfSamples { get; set; }

    internal override string MetricName => "analytics_performance";

    internal override void WriteOwn(Dictionary<string, object?> json)
    {
        // The single & runs both checks even if the first fails, so two bad values are both
        // logged. One bad value leaves out the pair: 16.7 ms over 0 samples writes neither number.
        if (Preconditions.True(FrameTime >= 0, "builder.FrameTime >= 0") & Preconditions.True(NumberOfSamples > 0, "builder.NumberOfSamples > 0"))
        {
            (json["frameTime"], json["numberOfSamples"]) = (FrameTime, NumberOfSamples);
        }
    }
}

public sealed class LogLoadTimeBuilder : LogBuilderBase
{
    /// <summary>In seconds.</summary>
    public double LoadTime { get; set; }

    internal override string MetricName => "analytics_load_time";

    internal override void WriteOwn(Dictionary<string, object?> json)
    {
        // Zero passes. A negative time doesn't, nor does NaN, for which every such comparison is
        // false.
        if (Preconditions.True(LoadTime >= 0, "builder.LoadTime >= 0"))
        {
            json["loadTime"] = LoadTime;
        }
    }
}

public sealed class LogCrashBuilder : LogBuilderBase
{
    public string? CrashInfo { get; set; }

    /// <summary>Seconds since the session began.</summary>
    public double SessionDuration { get; set; }

    internal override string MetricName => "analytics_crash";

    internal override void WriteOwn(Dictionary<string, object?> json)
    {
        // The duration is written only beside a crash text, since it means little alone; its own
        // value isn't checked.
        if (Preconditions.False(string.IsNullOrEmpty(CrashInfo), "string.IsNullOrEmpty(builder.CrashInfo)"))
        {
            (json["crashInfo"], json["sessionDuration"]) = (CrashInfo, SessionDuration);
        }
    }
}
