namespace Spirefold.Authoring;

/// <summary>Animals that look for a park to live in, and balloons that carry coins.</summary>
internal static class Critters
{
    public static IEnumerable<ProtoData> All =>
    [
        Animal("critter_fox", weight: 10, taps: 3, xp: 1),
        Animal("critter_rabbit", weight: 10, taps: 2, xp: 1),
        Animal("critter_cat", weight: 8, taps: 3, xp: 1),
        Animal("critter_dove", weight: 8, taps: 3, xp: 1, CritterAbility.CanFly),
        Animal("critter_duck", weight: 8, taps: 3, xp: 1, CritterAbility.CanFly),
        Animal("critter_deer", weight: 5, taps: 4, xp: 2),
        Animal("critter_parrot", weight: 3, taps: 4, xp: 2, CritterAbility.CanFly),
        Animal("critter_horse", weight: 2, taps: 5, xp: 3),
        Animal("critter_bear", weight: 1, taps: 6, xp: 5),
        new ProtoCritter
        {
            id = "critter_balloon",
            Prefab = "HotAirBalloon",
            CritterType = CritterType.Balloon,
            CritterAbilities = (int)CritterAbility.CanFly,
            SpawnWeight = 1,
            NumTaps = 5,
            SpawnSfx = "BalloonArrive",
            TapSfx = Taps("Balloon", 5),
            Rewards = [new() { RewardId = Currencies.Coin, RewardParam1 = 500, RewardParam2 = 1_500 }],
        },
    ];

    private static ProtoCritter Animal(string id, float weight, int taps, int xp, CritterAbility abilities = 0) => new()
    {
        id = id,
        Prefab = id,
        SpawnWeight = weight,
        NumTaps = taps,
        Xp = xp,
        CritterAbilities = (int)abilities,
        SpawnSfx = "CritterAppear",
        TapSfx = Taps("Critter", taps),
    };

    /// <summary>Each tap has its sound; the last one says that it is enough.</summary>
    private static string[] Taps(string who, int count) => [.. Enumerable.Repeat($"{who}Tap", count - 1), $"{who}TapLast"];
}
