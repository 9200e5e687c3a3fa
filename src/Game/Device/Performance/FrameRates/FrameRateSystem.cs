using Spirefold.Engine;

namespace Spirefold;

/// <summary>Measures how fast frames come, for each phase of play by itself.</summary>
public sealed partial class FrameRateSystem
{
    private const string DefaultTracking = "Loading";
    private const float UsualCalibrationInterval = 10;

    private readonly IProtoDatabase protoDB;
    private readonly int droppedFrameThreshold;
    private readonly Dictionary<string, FrameRateCounter> counters = [];
    private string current = DefaultTracking;
    private string next = DefaultTracking;
    private bool ignoresNextFrame;

    public FrameRateSystem(IProtoDatabase protoDB)
    {
        this.protoDB = protoDB;
        droppedFrameThreshold = protoDB.GetSetting(Settings.PerformanceTiersDroppedFrameThreshold);
        tapsNeeded = protoDB.GetSetting(Settings.TaptoggleDebugNumpresses);
        tapSeconds = (float)protoDB.GetSetting(Settings.TaptoggleDebugTime);
        protoDB.Changed += OnExperimentOverridesChanged;
    }

    /// <summary>Off while a loading screen hides the game.</summary>
    public bool EnableCollection { get; set; } = true;

    public PerformanceSystem? PerformanceSystem { get; private set; }

    public bool TrackingEnabled => PerformanceSystem is { FpsTrackingEnabled: true };

    public void SetPerformanceSystem(PerformanceSystem system) => PerformanceSystem = system;

    public void Update()
    {
        PerformanceSystem ??= ModelRoot.InstanceOrNull?.PerformanceSystem;
        Count();
        current = next;
        FollowTaps();
        ShowRate();
    }

    /// <summary>Takes effect with the next frame.</summary>
    /// <param name="name">The phase of play.</param>
    /// <param name="recalibrationTime">Seconds between two reports of the rate; 0 for none.</param>
    /// <param name="preserveLastData">Goes on with what was counted earlier under that name.</param>
    public void SetTrackingFPS(string name, float recalibrationTime, bool preserveLastData)
    {
        next = name;
        Reset(name, recalibrationTime, preserveLastData);
    }

    public void Reset(string name, float recalibrationTime, bool preserveLastData)
    {
        if (PerformanceSystem is { } system && name.Length > 0 && !(preserveLastData && counters.ContainsKey(name)))
        {
            counters[name] = new FrameRateCounter(system, recalibrationTime, droppedFrameThreshold);
        }
    }

    /// <summary>That of the present phase when none is named.</summary>
    public FrameRateCounter? FrameCounter(string? name = null) => counters.GetValueOrDefault(name ?? current);

    public float GetFps(string? name = null) => FrameCounter(name)?.GetFPS() ?? 0;

    public int GetFrameCount(string? name = null) => FrameCounter(name)?.FrameCount ?? 0;

    public float GetDroppedFramePercentage(string? name = null) => FrameCounter(name)?.GetDroppedFramePercentage() ?? 0;

    /// <summary>Over all phases whose name contains the text; not a number when none has run.</summary>
    public float GetAverageFPS(string? filter)
    {
        var rates = counters.Where(c => c.Key.Contains(filter ?? "", StringComparison.Ordinal)).Select(static c => c.Value.GetFPS()).Where(static r => r > 0);
        return rates.DefaultIfEmpty(float.NaN).Average();
    }

    private void Count()
    {
        // A minimised game runs slowly on purpose, and the frame in which it comes back took as long as it was away.
        var isHidden = Host.Current is { IsPaused: true };
        if (!isHidden && !ignoresNextFrame && TrackingEnabled && EnableCollection && current.Length > 0)
        {
            if (!counters.TryGetValue(current, out var counter))
            {
                counter = new FrameRateCounter(PerformanceSystem!, GetCalibrationInterval(), droppedFrameThreshold);
                counters.Add(current, counter);
            }

            counter.Update();
        }

        ignoresNextFrame = isHidden;
    }

    private float GetCalibrationInterval() =>
        protoDB.GetSetting(Settings.PerformanceTiersMenuRecalibrationSecs) is { } setting ? setting : UsualCalibrationInterval;
}
