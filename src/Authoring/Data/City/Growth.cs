namespace Spirefold.Authoring;

/// <summary>What changes as the city grows as a whole: prices, rewards of heroes, titles.</summary>
internal static class Growth
{
    /// <summary>More buildings earn more, so merging them costs more.</summary>
    private static readonly (int Score, float Price)[] Prices =
    [
        (0, 1), (150, 1.3f), (500, 1.7f), (1_500, 2.2f), (5_000, 3), (15_000, 4), (40_000, 5.2f), (100_000, 6.5f), (250_000, 8),
    ];

    private static readonly (int Population, string Title)[] Titles =
    [
        (0, "hamlet"), (40, "village"), (80, "parish"), (150, "borough"), (260, "small_town"), (420, "town"), (650, "market_town"),
        (1_000, "harbour_town"), (1_500, "city"), (2_300, "large_city"), (3_500, "capital"), (5_000, "metropolis"), (8_000, "wonder"),
    ];

    public static IEnumerable<string> TitleIds => Titles.Select(static t => $"population_{t.Title}");

    public static IEnumerable<ProtoData> All =>
    [
        .. Prices.Select(static (band, i) => new ProtoCityScoreThreshold
        {
            id = $"city_score_{i}",
            Score = band.Score,
            MergeCostCoefficient = band.Price,
            HeroRewardCoefficients = Currencies.Points.Select(static p => p.Id).Append(Currencies.Cash).Append(Currencies.BattlePassPoint).ToDictionary(static id => id, id => 1 + (i * 0.5f)),
        }),
        new ProtoPopulationMilestones { id = "city1_population", Milestones = [.. Titles.Select(Milestone)] },
    ];

    private static ProtoPopulationMilestoneData Milestone((int Population, string Title) step, int number) => new()
    {
        Population = step.Population,
        LocId = $"population_{step.Title}",
        Icon = $"icon_population_{number}",

        // The start is never paid.
        RewardGrants = number == 0 ? null : [Grant.Cash(5 + (number * 2)), Grant.Building("BuildingHomeBasic_1", 2 + (number / 3))],
    };
}
