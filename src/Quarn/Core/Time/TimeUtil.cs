using Quarn.Core.ErrorHandling;
using Spirefold.Engine;

namespace Quarn.Core.Util;

/// <summary>The current time, which a test may override, and conversions from and to Unix timestamps.</summary>
public static class TimeUtil
{
    public static readonly DateTime Epoch = DateTime.UnixEpoch;

    private const double secondsPerTick = 1e-7;
    private const double millisecondsPerTick = 0.0001;
    private const double maxMilliseconds = 922337203685477.0;

    private static readonly PerHost<DateTime?> overrideDateTimeUtc = new();
    private static readonly PerHost<DateTime> startTime = new(static () => OverrideDateTimeUtc ?? DateTime.UtcNow);

    /// <summary>When set, the time that everything here reports.</summary>
    public static DateTime? OverrideDateTimeUtc
    {
        get => overrideDateTimeUtc.Value;
        set => overrideDateTimeUtc.Value = value;
    }

    /// <summary>Seconds since the first reading of this property, for timeouts: real ones, also where frames bring a time of their own.</summary>
    public static float CurrentTime
    {
        get
        {
            var start = startTime.Value;
            return (float)(((OverrideDateTimeUtc ?? DateTime.UtcNow) - start).Ticks * secondsPerTick);
        }
    }

    /// <summary>In UTC.</summary>
    public static DateTime CurrentDateTime() => OverrideDateTimeUtc ?? Clock.UtcNow.UtcDateTime;

    public static long CurrentTimestamp() => DateTimeToTimestamp(CurrentDateTime());

    public static double CurrentTimestampDouble() => DateTimeToTimestampDouble(CurrentDateTime());

    /// <summary>Whole seconds, cut towards zero. A date of no stated kind counts as local.</summary>
    public static long DateTimeToTimestamp(DateTime date) => (long)DateTimeToTimestampDouble(date);

    public static double DateTimeToTimestampDouble(DateTime date) => TicksSinceEpoch(date) * secondsPerTick;

    public static double DateTimeToMillisecondsTimestamp(DateTime date) => TicksSinceEpoch(date) * millisecondsPerTick;

    public static DateTime TimestampToDateTime(long timestamp) => TimestampToDateTime((double)timestamp);

    public static DateTime TimestampToDateTime(double timestampInSeconds) => MillisecondsTimestampToDateTime(timestampInSeconds * 1000.0);

    /// <summary>To the nearest millisecond. What lies outside the calendar is reported and gives its nearer end.</summary>
    public static DateTime MillisecondsTimestampToDateTime(double timestamp)
    {
        if (double.IsNaN(timestamp))
        {
            throw new ArgumentException("The timestamp is not a number.", nameof(timestamp));
        }

        if (!Preconditions.False(timestamp <= -maxMilliseconds, "timestamp min ms"))
        {
            return DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);
        }

        var lastMoment = DateTime.SpecifyKind(DateTime.MaxValue, DateTimeKind.Utc);
        if (!Preconditions.False(timestamp >= maxMilliseconds, "timestamp max ms"))
        {
            return lastMoment;
        }

        var ticks = (long)(timestamp + (timestamp >= 0 ? 0.5 : -0.5)) * TimeSpan.TicksPerMillisecond;
        return Preconditions.False(ticks >= lastMoment.Ticks - Epoch.Ticks, "timestamp max ticks")
            ? new DateTime(Epoch.Ticks + ticks, DateTimeKind.Utc)
            : lastMoment;
    }

    private static long TicksSinceEpoch(DateTime date) => date.ToUniversalTime().Ticks - Epoch.Ticks;
}
