namespace Spirefold;

/// <summary>What the frame counter tells those who fit the game to the device.</summary>
public static class KvEngineNotifications
{
    private static readonly Engine.PerHost<Listeners> Current = new(static () => new Listeners());

    /// <summary>Frames a second since the last time, and whether to report them.</summary>
    public static event Action<float, bool>? CalibrationRefreshed
    {
        add => Current.Value.Refreshed += value;
        remove => Current.Value.Refreshed -= value;
    }

    public static void RaiseCalibrationRefreshed(float calibrationIntervalFPS, bool reportStats) =>
        Current.Value.Refreshed?.Invoke(calibrationIntervalFPS, reportStats);

    private sealed class Listeners
    {
        public Action<float, bool>? Refreshed { get; set; }
    }
}
