namespace Spirefold.Authoring;

/// <summary>What changes as the city grows as a whole: prices, rewards of heroes, titles.</summary>
internal static class Growth
{
    /// <summary>More buildings earn more, so merging them costs more.</summary>
    private static readonly (int Score, float Price)[] Prices =
        [(0, 1), .. Enumerable.Range(1, 14).Select(static i => (Balance.Curve(370, 1.48, i), MathF.Pow(Balance.DearestCity, i / 14f)))];

    private static readonly (int Population, string Title)[] Titles =
    [
        (0, "hamlet"), (50, "village"), (140, "parish"), (350, "borough"), (800, "small_town"), (1_700, "town"), (3_500, "market_town"),
        (7_000, "harbour_town"), (13_000, "city"), (23_000, "large_city"), (40_000, "capital"), (65_000, "metropolis"), (100_000, "wonder"),
    ];

    public static IEnumerable<string> TitleIds => Titles.Select(static t => $"population_{t.Title}");

    public static IEnumerable<ProtoData> All =>
    [
        .. Prices.Select(static (band, i) => new ProtoCityScoreThreshold
        {
            id = $"city_score_{i}",
            Score = band.Score,
            MergeCostCoefficient = band.Price,
            HeroRewardCoefficients = Currencies.Points.Select(static p => p.Id).Append(Currencies.Cash).Append(Currencies.BattlePassPoint).ToDictionary(static id => id, id => 1 + (i * 0.3f)),
        }),
        new ProtoPopulationMilestones { id = "city1_population", Milestones = [.. Titles.Select(Milestone)] },
    ];

    private static ProtoPopulationMilestoneData Milestone((int Population, string Title) step, int number) => new()
    {
        Population = step.Population,
        LocId = $"population_{step.Title}",
        Icon = $"icon_population_{number}",

        // The start is never paid.
        RewardGrants = number == 0 ? null : [Grant.Cash(4 + number), Grant.Homes(number)],
    };
}
