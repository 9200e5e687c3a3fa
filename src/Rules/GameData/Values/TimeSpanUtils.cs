/*
 * Picks the shorter or the longer of two time spans.
 */
namespace Spirefold;

public static class TimeSpanUtils
{
    public static TimeSpan Min(TimeSpan val1, TimeSpan val2) => val1 < val2 ? val1 : val2;

    public static TimeSpan Max(TimeSpan val1, TimeSpan val2) => val1 > val2 ? val1 : val2;
}
