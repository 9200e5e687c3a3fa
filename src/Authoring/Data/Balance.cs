namespace Spirefold.Authoring;

/// <summary>
/// The curves that all prices and rewards follow. Levels count from 1, as in the ids of buildings.
/// docs/economy.md says what they are for; a test holds them together.
/// </summary>
internal static class Balance
{
    /// <summary>How many times its first price a merge costs in the largest cities.</summary>
    public const int DearestCity = 10;

    /// <summary>A night's income of a city of four weeks.</summary>
    public const int LargestPurse = 200_000_000;

    /// <summary>Visitors that a home sends in an hour to each building around it.</summary>
    public const float VisitsFromHome = 4.5f;

    /// <summary>Tiles that these visitors go at most: so far that all places of a village have nearly the same ones.</summary>
    public const int VisitRange = 6;

    private static readonly float[] CoinsByLevel = [1, 2.6f, 6.6f, 16.5f, 40, 96, 225, 520, 1_170, 2_600];

    /// <summary>
    /// What a visitor leaves. Each level is worth well over two of the one before, so that a merge pays also where the better building has fewer
    /// visitors. Early most of all: places differ less in a dense city.
    /// </summary>
    public static float VisitCoins(int level) => CoinsByLevel[level - 1];

    /// <summary>Two buildings of a level become one of the next. Five become three, for two and a half times as much.</summary>
    public static int MergePrice(int level) => Curve(10, 5.15, level);

    /// <summary>
    /// The purse of a player whose best building has that level. It holds the dearest merge of such buildings in any city.
    /// Bank and city hall make it larger.
    /// </summary>
    public static int CoinCap(int level) => Math.Min(LargestPurse / 4, 4 * DearestCity * MergePrice(level));

    /// <summary>A merge of grown buildings brings many times what cottages bring.</summary>
    public static int CityScore(int level) => Curve(5, 2.6, level);

    /// <summary>The city score that a project of the first days asks for: a third more than the one before it, up to the first goal of a grown city.</summary>
    /// <param name="step">From 0, the five advisors in turns.</param>
    public static int EarlyGoalScore(int step) => Curve(2_000, 1.32, step + 1);

    /// <summary>
    /// The city score that a grown city's next goal asks for. In each round every advisor has a project: one goal after the other, at distances
    /// that a session or two of merging cover. They are even for a month, and grow when single towers bring thousands.
    /// </summary>
    /// <param name="round">From 0, after the first days; the five advisors share it evenly, and new land comes in between.</param>
    public static int GoalScore(double round)
    {
        var thousands = 33 + (38 * round) + Math.Pow(round / 7.5, 5);
        return thousands < 100 ? 100 * (int)Math.Round(10 * thousands) : 1_000 * (int)Math.Round(thousands);
    }

    /// <summary>How long the site stays that a merge leaves behind.</summary>
    public static float ConstructionSeconds(int level) => Curve(5, 1.8, level);

    /// <summary>A number that grows by the same factor with each step, in two digits that a player can read.</summary>
    public static int Curve(double first, double growth, int step) => Readable(first * Math.Pow(growth, step - 1));

    public static int Readable(double value)
    {
        var unit = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(Math.Max(value, 1))) - 1));
        return (int)(Math.Round(value / unit) * unit);
    }
}
