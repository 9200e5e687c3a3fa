namespace Spirefold.Authoring;

/// <summary>What the player earns and pays with.</summary>
internal static class Currencies
{
    public const string Coin = "Coin";
    public const string Cash = "Cash";
    public const string BattlePassPoint = "BPPoint";

    /// <summary>Points of one kind that chance chooses among those that the player has unlocked.</summary>
    public const string AnyPoint = "EPRandom";
    public const string Visit = "CarVisit";
    public const string Visitors = "CarSend";

    private const string AnyPointTable = "loot_any_point";

    /// <summary>Project points, in the order in which the interface lists them.</summary>
    public static IReadOnlyList<PointKind> Points { get; } =
    [
        new("EPYellow", ProtoFeature.UnlockEPYellow, "F7C948"),
        new("EPGreen", ProtoFeature.UnlockEPGreen, "5CA83F"),
        new("EPViolet", ProtoFeature.UnlockEPViolet, "8F7AC4"),
        new("EPPink", ProtoFeature.UnlockEPPink, "EE6FA0"),
        new("EPWhite", ProtoFeature.UnlockEPWhite, "A9C4D4"),
    ];

    public static IEnumerable<ProtoData> All =>
    [
        Money(Coin, "F5B83D", ProtoFeature.Coins, start: 100, most: Balance.CoinCap(1)),
        CashRecord(),
        Money(BattlePassPoint, "F08A4B", ProtoFeature.BattlePass),

        // Room for the dearest project: the game adjusts a maximum only when a session starts.
        .. Points.Select(static p => Money(p.Id, p.Color, p.Feature, most: Projects.HighestPrice)),
        Money("Rep", "5BB8E8", ProtoFeature.Social),

        Item("CityScore", "3F8FA8"),
        Item(Visit, "3F8FC0"),
        Item(Visitors, "3F8FC0"),
        AnyPointItem(),
        new ProtoCityLootTable
        {
            id = AnyPointTable,
            WeightedDrops = [.. Points.Select(static p => new ProtoCityLootDropWeighted { ItemId = p.Id, Amount = 1, Weight = 1, XorGroup = "point" })],
        },
    ];

    private static ProtoCurrency Money(string id, string color, ProtoFeature feature, int start = 0, int most = 0) => new()
    {
        id = id,
        StartingFreeAmount = start,
        MaxAmount = most,
        UnlockFeature = feature,
        ShouldTrackEconomy = true,
        HexColor = color,
        FontSprite = id.ToLowerInvariant(),
        Icon = $"icon_{id}",
        Icon2 = $"icon_{id}_large",
        BlipPrefab = $"Blip{id}",
        HUDBlipPrefab = $"HudBlip{id}",
        BlipFrequency = 0.6f,
    };

    private static ProtoCurrency CashRecord()
    {
        var cash = Money(Cash, "5BB8E8", ProtoFeature.Cash, start: 20);

        // One rate for all: with a cheaper one for long waits, the price would rise while the player waits.
        cash.TimeConversion = [new() { Time = TimeSpan.FromMinutes(12), Quantity = 1 }];
        return cash;
    }

    private static ProtoCityItem Item(string id, string color) => new()
    {
        id = id,
        HexColor = color,
        FontSprite = id.ToLowerInvariant(),
        Icon = $"icon_{id}",
        Icon2 = $"icon_{id}_large",
        BlipPrefab = $"Blip{id}",
        HUDBlipPrefab = $"HudBlip{id}",
        BlipFrequency = 0.6f,
    };

    private static ProtoCityItem AnyPointItem()
    {
        var item = Item(AnyPoint, "24455E");
        item.LootTable = AnyPointTable;
        return item;
    }
}
