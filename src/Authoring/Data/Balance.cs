namespace Spirefold.Authoring;

/// <summary>
/// The curves that all prices and rewards follow. Levels count from 1, as in the ids of buildings.
/// docs/economy.md says what they are for; a test holds them together.
/// </summary>
internal static class Balance
{
    public const int TopLevel = 10;

    /// <summary>
    /// The city of a player whose best building has the level of that place: how many buildings stand in it,
    /// and how many homes lie within reach of each.
    /// </summary>
    public static IReadOnlyList<(int Buildings, int HomesNearby)> Stages { get; } =
        [(8, 2), (12, 3), (20, 5), (32, 7), (48, 9), (70, 10), (95, 11), (125, 12), (160, 12), (190, 13)];

    /// <summary>Visitors that a home sends in an hour to each building around it.</summary>
    public const float VisitsFromHome = 8;

    /// <summary>Tiles that these visitors walk at most.</summary>
    public const int VisitRange = 3;

    /// <summary>What a visitor leaves. Two buildings never earn more than the one that they become, and the site beside it.</summary>
    public static int VisitCoins(int level) => 6 << (level - 1);

    /// <summary>Two buildings of a level become one of the next. Five become three, for two and a half times as much.</summary>
    public static int MergePrice(int level) => Curve(25, 2.9, level);

    /// <summary>The purse of a player whose best building has that level. A grant of the whole purse must not exceed 21 million.</summary>
    public static int CoinCap(int level) => Curve(4_000, 2.58, level);

    public static int CityScore(int level) => Curve(5, 2.2, level);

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
