using Spirefold.Engine;

namespace Spirefold;

/// <summary>Counts the frames of one phase of play: how many, how long, and how many came too late. Counting one allocates nothing.</summary>
/// <param name="perfManager">Tells whether the player is playing a level.</param>
/// <param name="calibrationInterval">Seconds of counted frames between two reports of their rate; 0 for none.</param>
/// <param name="droppedFrameThreshold">Frames a second below which one counts as dropped; 0 to measure by the average.</param>
public sealed class FrameRateCounter(PerformanceSystem perfManager, float calibrationInterval, int droppedFrameThreshold)
{
    // What loads in the first seconds says nothing about the rest.
    private const int StabilizedFrameCount = 300;

    // Times the average.
    private const double DroppedDefaultThreshold = 1.1;

    private readonly PerformanceSystem perfManager = perfManager ?? throw new ArgumentNullException(nameof(perfManager));
    private readonly double fixedThreshold = droppedFrameThreshold > 0 ? 1.0 / droppedFrameThreshold : 0;
    private readonly int[] bands = new int[Enum.GetValues<FrameRateBand>().Length];
    private double accumulatedInteractive;
    private double lastCalibrationTime;
    private int lastCalibrationFrameCount;
    private int consecutiveDropped;
    private bool droppedLast;

    public int FrameCount { get; private set; }

    public int FrameCountInteractive { get; private set; }

    public int FrameCountNonInteractive => FrameCount - FrameCountInteractive;

    /// <summary>Runs of dropped frames.</summary>
    public int DroppedFrameSetCount { get; set; }

    public int DroppedFrameCount { get; private set; }

    /// <summary>In the longest run, without its first one.</summary>
    public int HighestConsecutiveDroppedFrameCount { get; private set; }

    public float CurrentDelta { get; private set; }

    /// <summary>In double precision: after hours a frame would vanish in a float.</summary>
    public double AccumulatedDelta { get; private set; }

    /// <summary>The shortest frame of the settled game.</summary>
    public float LowestDeltaTime { get; private set; } = float.MaxValue;

    public float HighestDeltaTime { get; private set; } = float.MinValue;

    /// <summary>Seconds that the phase took to load, if anybody measured it.</summary>
    public float LoadTime { get; set; }

    public float GetFPS() => Rate(FrameCount, AccumulatedDelta);

    public float GetInteractiveFPS() => Rate(FrameCountInteractive, accumulatedInteractive);

    public float GetNonInteractiveFPS() => Rate(FrameCountNonInteractive, AccumulatedDelta - accumulatedInteractive);

    public float GetDroppedFramePercentage() => Percentage(DroppedFrameCount);

    public float GetBandPercentage(FrameRateBand band) => Percentage(bands[(int)band]);

    public void Update()
    {
        var delta = Clock.UnscaledDelta;
        CurrentDelta = delta;
        AccumulatedDelta += delta;
        FrameCount++;
        if (perfManager.GameIsInteractive)
        {
            accumulatedInteractive += delta;
            FrameCountInteractive++;
        }

        Calibrate();
        bands[(int)BandOf(delta)]++;
        if (FrameCount > StabilizedFrameCount)
        {
            LowestDeltaTime = Math.Min(LowestDeltaTime, delta);
            HighestDeltaTime = Math.Max(HighestDeltaTime, delta);
            NoteDropped(delta > (fixedThreshold > 0 ? fixedThreshold : AccumulatedDelta / FrameCount * DroppedDefaultThreshold));
        }
    }

    private static float Rate(int frames, double seconds) => frames > 0 && seconds > 0 ? (float)(frames / seconds) : 0;

    private static FrameRateBand BandOf(float delta) => delta switch
    {
        <= 1 / 53f => FrameRateBand.Best,
        <= 1 / 45f => FrameRateBand.High,
        <= 1 / 30f => FrameRateBand.Medium,
        <= 1 / 15f => FrameRateBand.Low,
        _ => FrameRateBand.Poor,
    };

    private float Percentage(int frames) => FrameCount > 0 ? frames * 100f / FrameCount : 0;

    private void Calibrate()
    {
        var elapsed = AccumulatedDelta - lastCalibrationTime;
        if (calibrationInterval <= 0 || elapsed < calibrationInterval)
        {
            return;
        }

        var frames = FrameCount - lastCalibrationFrameCount;
        (lastCalibrationTime, lastCalibrationFrameCount) = (AccumulatedDelta, FrameCount);
        KvEngineNotifications.RaiseCalibrationRefreshed((float)(frames / elapsed), reportStats: true);
    }

    private void NoteDropped(bool dropped)
    {
        if (dropped)
        {
            DroppedFrameCount++;
            DroppedFrameSetCount += droppedLast ? 0 : 1;
            consecutiveDropped = droppedLast ? consecutiveDropped + 1 : 0;
            HighestConsecutiveDroppedFrameCount = Math.Max(HighestConsecutiveDroppedFrameCount, consecutiveDropped);
        }

        droppedLast = dropped;
    }
}
