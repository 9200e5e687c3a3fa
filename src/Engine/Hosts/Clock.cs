using System.Globalization;

namespace Spirefold.Engine;

/// <summary>The frame's clocks. Game time is scaled, stands still within a frame, and is what waits and animations run on.</summary>
public static class Clock
{
    private static Func<DateTimeOffset> wallClock = static () => DateTimeOffset.UtcNow;
    private static Func<TimeSpan> upTime = ReadUpTime;
    private static double sceneLoaded;

    /// <summary>Frames begun since start.</summary>
    public static long Frame { get; private set; }

    /// <summary>Scaled seconds of this frame, at most <see cref="MaxDelta"/> times the scale.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Scaled seconds since start, in full precision.</summary>
    public static double Game { get; private set; }

    /// <summary>Scaled seconds since start.</summary>
    public static float Time => (float)Game;

    /// <summary>Scaled seconds since a scene was last loaded in place of others.</summary>
    public static float SinceSceneLoad => (float)(Game - sceneLoaded);

    /// <summary>Real seconds since start, never capped or scaled; constant within a frame.</summary>
    public static double Real { get; private set; }

    public static float Scale { get; set; } = 1;

    /// <summary>The most game time that one frame may bring, before scaling.</summary>
    public static float MaxDelta { get; set; } = 0.1f;

    public static DateTimeOffset UtcNow => wallClock();

    public static DateTimeOffset Now => UtcNow.ToLocalTime();

    /// <summary>How long the computer has been on, its sleep included. Nobody can set that.</summary>
    public static TimeSpan UpTime => upTime();

    internal static void Advance(double realSeconds)
    {
        Frame++;
        UnscaledDelta = (float)realSeconds;
        Delta = Math.Min(UnscaledDelta, MaxDelta) * Scale;
        Real += realSeconds;
        Game += Delta;
    }

    internal static void NoteSceneLoad() => sceneLoaded = Game;

    internal static void SetWallClock(Func<DateTimeOffset>? source) => wallClock = source ?? (static () => DateTimeOffset.UtcNow);

    internal static void SetUpTime(Func<TimeSpan>? source) => upTime = source ?? ReadUpTime;

    // The frame count goes on: whoever noted a frame must never meet it again.
    internal static void Restart()
    {
        (Delta, UnscaledDelta, Game, Real, Scale, MaxDelta, sceneLoaded) = (0, 0, 0, 0, 1, 0.1f, 0);
        SetWallClock(null);
        SetUpTime(null);
    }

    // On Linux the runtime's own count stands still while the computer sleeps.
    private static TimeSpan ReadUpTime() =>
        OperatingSystem.IsLinux() && File.ReadAllText("/proc/uptime").Split(' ') is [var seconds, ..]
            ? TimeSpan.FromSeconds(double.Parse(seconds, CultureInfo.InvariantCulture))
            : TimeSpan.FromMilliseconds(Environment.TickCount64);
}
