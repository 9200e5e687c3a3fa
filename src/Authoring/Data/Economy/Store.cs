using static Spirefold.ProtoStoreEntry;

namespace Spirefold.Authoring;

/// <summary>What the store sells. Prices in real money are those of the app stores; the code names them.</summary>
internal static class Store
{
    /// <summary>For land that waits for houses.</summary>
    public const string SmallHouses = "pack_street";
    public const int SmallHousesInCrate = 5;

    /// <summary>Percents of the full purse that the smallest sack can hold.</summary>
    private static readonly int[] Shares = [1, 2, 4, 8, 16, 25];

    /// <summary>
    /// Sacks of coins. The store offers each in the size that the city earns in about the time that its gems are worth (<see cref="StoreOffers"/>).
    /// </summary>
    public static IReadOnlyList<Sack> Sacks { get; } = [new("handful", 1, 8), new("bag", 2, 15), new("purse", 4, 28)];

    /// <summary>Less than a day, or who plays in the evening would find it later each time.</summary>
    private static readonly TimeSpan Daily = TimeSpan.FromHours(20);

    public static IEnumerable<ProtoData> All =>
    [
        CashFor("00099", 80),
        CashFor("00499", 450),
        CashFor("00999", 1_000),
        CashFor("01999", 2_200),
        CashFor("04999", 6_000),
        CashFor("09999", 13_000),

        .. Sacks.SelectMany(static (sack, i) => Shares.Zip(sack.Ids, (share, id) => CoinsFor(id, sack, i, share))),

        Entry("store_pack_daily", SectionType.LootPacks, 0, CostOneofCase.Free, Grant.Pack("pack_daily"), static e =>
        {
            e.CostFree = true;
            e.Cooldown = Daily;
            e.Feature = ProtoFeature.DailyLootPack;
        }),
        .. PacksFor("pack_wood", 4, 25, Rarities.Common),
        .. PacksFor("pack_silver", 5, 75, Rarities.Rare),
        .. PacksFor("pack_gold", 6, 180, Rarities.Epic),

        // For coins, and without a rest, so that coins always buy something.
        BuildingsFor(SmallHouses, 1, 150_000, Rarities.Common, ProtoFeature.UnlockEPGreen),
        BuildingsFor("pack_quarter", 2, 25_000_000, Rarities.Rare, ProtoFeature.UnlockEPViolet),
        BuildingsFor("pack_skyline", 3, 90_000_000, Rarities.Epic, ProtoFeature.UnlockEPWhite),

        Entry(ProtoStoreEntry.BattlePass, SectionType.None, 0, CostOneofCase.InAppPurchase, Pass, static e => e.CostIapProductCode = "battle_pass_00499"),
        ForCash(ProtoStoreEntry.BattlePassForGems, SectionType.None, 0, 200, Pass),
    ];

    private static ProtoGrantEntry Pass => Grant.Flag("battle_pass_premium");

    private static ProtoStoreEntry CashFor(string price, int amount) =>
        Entry($"store_cash_{price}", SectionType.Cash, amount, CostOneofCase.InAppPurchase, Grant.Cash(amount), e => e.CostIapProductCode = $"cash_{price}");

    private static ProtoStoreEntry CoinsFor(string id, Sack sack, int order, int share)
    {
        var entry = ForCash(id, SectionType.Coins, order, sack.Gems, Grant.PurseOfCoins(share * sack.Times));
        entry.Icon = $"icon_{sack.Ids[0]}";
        return entry;
    }

    /// <summary>All sizes of a crate.</summary>
    private static IEnumerable<ProtoStoreEntry> PacksFor(string name, int order, int cash, string rarity) => Loot.SizesOf(name).Select(pack =>
    {
        var entry = ForCash($"store_{pack}", SectionType.LootPacks, order, cash, Grant.Pack(pack), rarity);
        entry.Icon = $"icon_store_{name}";
        return entry;
    });

    private static ProtoStoreEntry BuildingsFor(string pack, int order, int coins, string rarity, ProtoFeature feature)
    {
        var entry = For(Currencies.Coin, coins, $"store_{pack}", SectionType.LootPacks, order, Grant.Pack(pack), rarity);
        entry.Feature = feature;
        return entry;
    }

    private static ProtoStoreEntry ForCash(string id, SectionType section, int order, int cash, ProtoGrantEntry grant, string? rarity = null) =>
        For(Currencies.Cash, cash, id, section, order, grant, rarity);

    private static ProtoStoreEntry For(string currency, int price, string id, SectionType section, int order, ProtoGrantEntry grant, string? rarity) =>
        Entry(id, section, order, CostOneofCase.Currency, grant, e =>
        {
            e.CostCurrencyId = currency;
            e.CostCurrencyAmount = price;
            e.RarityId = rarity;
        });

    private static ProtoStoreEntry Entry(string id, SectionType section, int order, CostOneofCase cost, ProtoGrantEntry grant, Action<ProtoStoreEntry> price)
    {
        var entry = new ProtoStoreEntry { id = id, Icon = $"icon_{id}", Section = section, SortOrder = order, CostCase = cost, Grants = [grant], Feature = ProtoFeature.Store };
        price(entry);
        return entry;
    }

    /// <param name="Name">As its picture is called.</param>
    /// <param name="Times">How much more it holds than the smallest.</param>
    /// <param name="Gems">Its price.</param>
    internal sealed record Sack(string Name, int Times, int Gems)
    {
        /// <summary>One for each size, from the smallest.</summary>
        public string[] Ids { get; } = [.. Shares.Select((_, i) => i == 0 ? $"store_coins_{Name}" : $"store_coins_{Name}_{i + 1}")];
    }
}
