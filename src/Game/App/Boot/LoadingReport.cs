using System.Globalization;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>How long the steps of the start took. Each is reported once, when it ends.</summary>
/// <param name="getTimeHandler">Seconds, from a clock that stands still while the game is in the background.</param>
/// <param name="trackLoadingTimeHandler">Takes kingdom, phylum, seconds and the step's number.</param>
public sealed class LoadingReport(Func<float> getTimeHandler, Action<string, string?, float, string?> trackLoadingTimeHandler)
{
    private readonly Func<float> getTime = getTimeHandler ?? throw new ArgumentNullException(nameof(getTimeHandler));

    private readonly Action<string, string?, float, string?> track =
        trackLoadingTimeHandler ?? throw new ArgumentNullException(nameof(trackLoadingTimeHandler));

    private int recordedStepCount;

    public float StartTime { get; private set; }

    /// <summary>When the last step ended.</summary>
    public float EndTime { get; private set; }

    private OrderedDictionary<string, LoadingSegment> Segments { get; } = [];

    public void RecordAppStartup()
    {
        (StartTime, EndTime) = (getTime(), 0);
        RecordStart("start");
        RecordEnd("start", useDurationForStat: false);
    }

    public void RecordStart(string step)
    {
        if (!Segments.TryAdd(step, new LoadingSegment(step, getTime())))
        {
            Log<LoadingReport>.Warn("Duplicate start step {0}", step);
        }
    }

    /// <summary>A step that has ended already is left alone.</summary>
    public void RecordEnd(string step, bool useDurationForStat = true)
    {
        if (!Segments.TryGetValue(step, out var segment))
        {
            Log<LoadingReport>.Error("LoadingReport.RecordEnd without calling RecordStart for step={0}", step);
        }
        else if (!segment.HasEnded)
        {
            Segments[step] = segment = segment with { EndTime = getTime() };
            EndTime = segment.EndTime;
            track("load_funnel", step, useDurationForStat ? segment.Duration : StartTime, recordedStepCount.ToString(CultureInfo.InvariantCulture));
            recordedStepCount++;
        }
    }

    public void LogLoadFinishedStat() => track("load_game_time", null, EndTime, null);

    /// <summary>In the order in which they began.</summary>
    public IReadOnlyDictionary<string, LoadingSegment> GetLoadingSegments() => new OrderedDictionary<string, LoadingSegment>(Segments);
}

/// <summary>One step. Times are in seconds.</summary>
public sealed record LoadingSegment(string Name, float StartTime, float EndTime = -1)
{
    public bool HasEnded => EndTime >= 0;

    public float Duration => HasEnded ? EndTime - StartTime : 0;
}
