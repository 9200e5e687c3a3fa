/*
 * Checks the conversion between dates and Unix timestamps, where the current time comes from, and
 * the lookup of types, methods and cultures by name. Timestamps beyond the range of DateTime are
 * clamped and reported as a failed check. The current time follows the host's clock unless a
 * static override is set.
 */
using System.Globalization;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Tests.Core;

public sealed class TimeTests
{
    /// <summary>
    /// Whole seconds drop the fraction towards zero: 1.9 gives 1, and -1.5 gives -1 rather than -2.
    /// </summary>
    [Theory]
    [InlineData("1970-01-01T00:00:01.9Z", 1, 1.9)]
    [InlineData("1969-12-31T23:59:58.5Z", -1, -1.5)]
    public void WritesTimestamps(string date, long seconds, double exact)
    {
        var time = DateTime.Parse(date, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
        Assert.Equal((seconds, exact), (TimeUtil.DateTimeToTimestamp(time), TimeUtil.DateTimeToTimestampDouble(time)));
    }

    /// <summary>
    /// Halves round away from zero, so 2.5 becomes 3 ms and -2.5 becomes -3 ms. 253402300799999 is
    /// the last millisecond of the year 9999; one more is clamped to the greatest date and
    /// reported.
    /// </summary>
    [Theory]
    [InlineData(2.5, "1970-01-01T00:00:00.0030000Z", 0)]
    [InlineData(-2.5, "1969-12-31T23:59:59.9970000Z", 0)]
    [InlineData(253402300799999, "9999-12-31T23:59:59.9990000Z", 0)]
    [InlineData(253402300800000, "9999-12-31T23:59:59.9999999Z", 1)]
    [InlineData(1e18, "9999-12-31T23:59:59.9999999Z", 1)]
    [InlineData(-1e18, "0001-01-01T00:00:00.0000000Z", 1)]
    public void ReadsTimestampsToTheMillisecond(double milliseconds, string date, int reports)
    {
        using var failures = new FailedChecks();
        Assert.Equal(date, TimeUtil.MillisecondsTimestampToDateTime(milliseconds).ToString("O"));
        Assert.Equal(reports, failures.Count);
    }

    [Fact]
    public void TimeIsThatOfTheHostOrOverridden()
    {
        using var host = new HeadlessHost(DateTimeOffset.UnixEpoch) { FrameSeconds = 1 };
        // Three frames of one second each.
        host.Step(3);
        Assert.Equal(3, TimeUtil.CurrentTimestamp());

        TimeUtil.OverrideDateTimeUtc = TimeUtil.Epoch.AddSeconds(5);
        try
        {
            Assert.Equal(5, TimeUtil.CurrentTimestamp());
        }
        finally
        {
            // The override is static and would otherwise leak into later tests.
            TimeUtil.OverrideDateTimeUtc = null;
        }

        Assert.Equal(3, TimeUtil.CurrentTimestamp());
    }

    [Fact]
    public void FindsTypesMethodsAndCulturesByName()
    {
        Assert.True(ReflectionHelper.TryResolve("System.Text.StringBuilder", out object? text, "a") && text.ToString() == "a");
        // The type exists, but its instance is no string, so the lookup fails instead of throwing.
        Assert.False(ReflectionHelper.TryResolve("System.Text.StringBuilder", out string? _));
        Assert.False(ReflectionHelper.TryResolve("Quarn.Nowhere", out object? _));
        Assert.True(ReflectionHelper.TryResolveStaticMethod(typeof(CryptoUtil).FullName!, nameof(CryptoUtil.ComputeSHA1Hash), out _));
        Assert.Equal("Portuguese", CultureUtil.GetCultureInfo("pt").EnglishName);
        Assert.Throws<CultureNotFoundException>(() => CultureUtil.GetCultureInfo("qq"));
    }
}
