namespace Spirefold;

/// <summary>Unix time as the server writes it. Fractions are cut towards 1970, on both sides of it.</summary>
public static class DateTimeOffsetExtensions
{
    public static long ToUnixSecondsInt64(this DateTimeOffset dateTime) => (dateTime - DateTimeOffset.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;

    public static long ToUnixMillisecondsInt64(this DateTimeOffset dateTime) =>
        (dateTime - DateTimeOffset.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static DateTimeOffset UnixSecondsToDateTimeOffset(this long unixSeconds) => DateTimeOffset.FromUnixTimeSeconds(unixSeconds);

    public static DateTimeOffset UnixMillisecondsToDateTimeOffset(this long unixMilliseconds) =>
        DateTimeOffset.FromUnixTimeMilliseconds(unixMilliseconds);
}
