/*
 * Checks how numbers, dates, times and durations are written for a locale. The patterns in Formats
 * are loaded as the bundle QLocDateTimeFormats through TestTexts.Load, and the tests call the
 * Formatter of the resulting package. The test framework creates the class anew for each test
 * case, so a formatter is not shared between them, while Formats is.
 */
namespace Quarn.Content.QLocalization;

public class LocaleFormatterTests
{
    /// <summary>
    /// Patterns may hold several forms in one string. RELTIME_SHORT_HRS has a singular form alone,
    /// and three hours still use it, giving 3h.
    /// </summary>
    private static readonly Dictionary<string, LocText> Formats = new()
    {
        ["shortNumber"] = "1000000|1000000|{n}M,1000|1000|{n}K",
        ["currency"] = "${n}",
        ["date"] = "{M} {d}, {yyyy}",
        ["numeric"] = "{dd}/{mm}/{yyyy}",
        ["time"] = "{g}:{i} {a}",
        ["RELTIME_AGO"] = "{time} ago",
        ["RELTIME_AGO_DAY"] = "singular:{n} day|plural:{n} days",
        ["RELTIME_AGO_HRS"] = "singular:{n} hour|plural:{n} hours",
        ["RELTIME_SHORT_HRS"] = "singular:{n}h",
        ["RELTIME_SHORT_SEC"] = "singular:{n}s",
    };

    private readonly LocaleFormatter formatter = TestTexts.Load("en_US", "QLocDateTimeFormats", Formats).Formatter;

    [Fact]
    public void NumbersAreGroupedRoundedAndShortened()
    {
        // Plain numbers keep at most three decimals here, and 3.0 loses its zero. Shortened ones
        // drop the fraction, so 2500 gives 2K, and 999 lies below both steps and stays whole.
        Assert.Equal(
            ("12,345", "1.235", "3", "1M", "2K", "999", "$1,500"),
            (formatter.FormatNumber(12345), formatter.FormatNumber(1.23456), formatter.FormatNumber(3.0), formatter.FormatNumber(1234567, "shortNumber"),
                formatter.FormatNumber(2500, "shortNumber"), formatter.FormatNumber(999, "shortNumber"), formatter.FormatCurrency(1500)));
        Assert.Equal("12.345,5", TestTexts.Load("de_DE", "QLocDateTimeFormats", Formats).Formatter.FormatNumber(12345.5));
    }

    [Fact]
    public void DatesFollowThePatterns()
    {
        var date = new DateTime(2031, 3, 9, 14, 5, 0, DateTimeKind.Utc);

        // Without a named pattern FormatDate uses "date". The day 9 is padded in {dd} but not in
        // {d}, and hour 14 becomes 2 PM.
        Assert.Equal(
            ("March 9, 2031", "09/03/2031", "2:05 PM"), (formatter.FormatDate(date), formatter.FormatDate(date, "numeric"), formatter.FormatTime(date)));
    }

    /// <summary>
    /// 90061 seconds are a day, an hour, a minute and a second, of which the two largest units
    /// remain. 86399 rounds up to a full day. With d, 5400 seconds give one whole hour, and the
    /// added point allows 1.5, which takes the plural.
    /// </summary>
    [Theory]
    [InlineData(90061, "-", "1 day 1 hour ago")]
    [InlineData(2 * 86400, "-", "2 days ago")]
    [InlineData(86400 - 1, "-", "1 day ago")]
    [InlineData(5400, "-d", "1 hour ago")]
    [InlineData(5400, "-d.", "1.5 hours ago")]
    [InlineData(3 * 3600, "%", "3h")]
    [InlineData(0, "%", "0s")]
    public void DurationsTakeTheUnitsThatAreAskedFor(int seconds, string flags, string expected) =>
        Assert.Equal(expected, formatter.FormatRelativeTime(seconds, flags));

    [Fact]
    public void AnUnknownFlagThrows() => Assert.Throws<ArgumentException>(() => formatter.FormatRelativeTime(1, "q"));
}
