using static Spirefold.ProtoGrantItemType;

namespace Spirefold.Authoring;

/// <summary>What a player can be given.</summary>
internal static class Grant
{
    public static ProtoGrantEntry Nothing { get; } = new() { GrantType = None };

    public static ProtoGrantEntry Coins(int amount) => Money(Currencies.Coin, amount);

    public static ProtoGrantEntry Cash(int amount) => Money(Currencies.Cash, amount);

    public static ProtoGrantEntry Money(string currency, int amount) => Of(Currency, currency, amount);

    /// <summary>So many percent of the full purse, which stay worth something in a rich city.</summary>
    public static ProtoGrantEntry PurseOfCoins(int percent) => Of(CurrencyPercentWallet, Currencies.Coin, percent);

    /// <summary>Into the storage, for the player to place.</summary>
    public static ProtoGrantEntry Building(string id, int count = 1) => Of(ProtoGrantItemType.Building, id, count);

    /// <summary>Homes as the reward of that number in a row: two cottages at first, later one grown house, since a grown city has little land left.</summary>
    public static ProtoGrantEntry Homes(int number) =>
        number < 5 ? Building("BuildingHomeBasic_1", 2) : Building($"BuildingHomeBasic_{Math.Min(number - 2, 6)}");

    public static ProtoGrantEntry BuildingXp(string id, int amount) => Of(ProtoGrantItemType.BuildingXp, id, amount);

    /// <summary>Onto the next free tile.</summary>
    public static ProtoGrantEntry OnBoard(string id) => Of(BuildingOnBoard, id, 1);

    public static ProtoGrantEntry Feature(ProtoFeature feature) => Of(ProtoGrantItemType.Feature, feature.ToString(), 1);

    public static ProtoGrantEntry Land(string parcel) => Of(SubDivision, parcel, 1);

    public static ProtoGrantEntry Flag(string name) => Of(ProtoGrantItemType.Flag, name, 1);

    public static ProtoGrantEntry Pack(string id, int count = 1) => Of(LootPack, id, count);

    public static ProtoGrantEntry Draw(string lootTable, int times = 1) => Of(LootTableDrop, lootTable, times);

    public static ProtoGrantEntry Hero(string id, int cards = 1) => Of(HeroCitizen, id, cards);

    private static ProtoGrantEntry Of(ProtoGrantItemType type, string id, int amount) => new() { GrantType = type, Id = id, Amount = amount };
}
