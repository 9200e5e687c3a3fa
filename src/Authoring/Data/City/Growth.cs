namespace Spirefold.Authoring;

/// <summary>What changes as the city grows as a whole: prices, rewards of heroes, titles.</summary>
internal static class Growth
{
    /// <summary>More buildings earn more, so merging them costs more.</summary>
    private static readonly (int Score, float Price)[] Prices =
        [(0, 1), .. Enumerable.Range(1, 14).Select(static i => (Balance.Curve(370, 1.55, i), MathF.Pow(Balance.DearestCity, i / 14f)))];

    /// <summary>People come with each merge: there is a new title every day.</summary>
    private static readonly (int Population, string Title)[] Titles =
    [
        (0, "hamlet"), (50, "village"), (140, "parish"), (350, "borough"), (800, "small_town"), (1_700, "town"), (3_500, "market_town"), (4_500, "spa_town"),
        (5_700, "mill_town"), (7_000, "harbour_town"), (8_300, "bridge_town"), (9_500, "garden_town"), (10_700, "lantern_town"), (12_000, "city"),
        (13_200, "trading_city"), (14_400, "island_city"), (15_600, "festival_city"), (16_800, "museum_city"), (18_000, "concert_city"),
        (19_200, "fountain_city"), (20_400, "large_city"), (21_600, "garden_city"), (22_800, "bell_city"), (24_000, "lighthouse_city"),
        (25_200, "tower_city"), (26_400, "royal_city"), (27_600, "capital"), (28_800, "grand_capital"), (30_000, "golden_capital"), (31_500, "metropolis"),
        (33_000, "bright_metropolis"), (34_200, "world_city"), (35_500, "silver_metropolis"), (36_900, "amber_metropolis"), (38_300, "coral_metropolis"),
        (39_700, "golden_metropolis"), (41_100, "city_of_sails"), (42_500, "city_of_clocks"), (43_900, "city_of_music"), (45_300, "city_of_lights"),
        (46_700, "city_of_wings"), (48_100, "city_of_dreams"), (49_500, "friend_of_the_coast"), (50_900, "garden_of_the_coast"),
        (52_300, "jewel_of_the_coast"), (53_700, "queen_of_the_coast"), (55_100, "harbour_of_the_sea"), (56_500, "lantern_of_the_sea"),
        (57_900, "song_of_the_sea"), (59_300, "crown_of_the_sea"), (60_700, "pearl"), (62_100, "star"), (63_500, "wonder"),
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
        RewardGrants = number switch
        {
            0 => null,
            < 7 => [Grant.Cash(4 + number), Grant.Homes(number)],
            _ => [Grant.Cash(3), number < 20 && number % 3 == 0 ? Grant.Homes(number) : Grant.PurseOfCoins(2)],
        },
    };
}
