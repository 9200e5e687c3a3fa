using static Spirefold.ProtoStoreEntry;

namespace Spirefold.Authoring;

/// <summary>What the store sells. Prices in real money are those of the app stores; the code names them.</summary>
internal static class Store
{
    /// <summary>For land that waits for houses.</summary>
    public const string SmallHouses = "pack_street";
    public const int SmallHousesInCrate = 5;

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

        CoinsFor("handful", 2, 8),
        CoinsFor("bag", 5, 15),
        CoinsFor("purse", 10, 28),

        Entry("store_pack_daily", SectionType.LootPacks, 0, CostOneofCase.Free, Grant.Pack("pack_daily"), static e =>
        {
            e.CostFree = true;
            e.Cooldown = Daily;
            e.Feature = ProtoFeature.DailyLootPack;
        }),
        PackFor("pack_wood", 4, 25, Rarities.Common),
        PackFor("pack_silver", 5, 75, Rarities.Rare),
        PackFor("pack_gold", 6, 180, Rarities.Epic),

        // For coins, and always there, so that coins always buy something: about as much city score for each coin, whatever the crate.
        BuildingsFor(SmallHouses, 1, 150_000, Rarities.Common, ProtoFeature.UnlockEPGreen),
        BuildingsFor("pack_quarter", 2, 6_000_000, Rarities.Rare, ProtoFeature.UnlockEPViolet),
        BuildingsFor("pack_skyline", 3, 40_000_000, Rarities.Epic, ProtoFeature.UnlockEPWhite),

        Entry(ProtoStoreEntry.BattlePass, SectionType.None, 0, CostOneofCase.InAppPurchase, Pass, static e => e.CostIapProductCode = "battle_pass_00499"),
        ForCash(ProtoStoreEntry.BattlePassForGems, SectionType.None, 0, 200, Pass),
    ];

    private static ProtoGrantEntry Pass => Grant.Flag("battle_pass_premium");

    private static ProtoStoreEntry CashFor(string price, int amount) =>
        Entry($"store_cash_{price}", SectionType.Cash, amount, CostOneofCase.InAppPurchase, Grant.Cash(amount), e => e.CostIapProductCode = $"cash_{price}");

    /// <summary>A share of the full purse, which is worth as much in a large city as in a small one.</summary>
    private static ProtoStoreEntry CoinsFor(string name, int percent, int cash) =>
        ForCash($"store_coins_{name}", SectionType.Coins, percent, cash, Grant.PurseOfCoins(percent));

    private static ProtoStoreEntry PackFor(string pack, int order, int cash, string rarity) =>
        ForCash($"store_{pack}", SectionType.LootPacks, order, cash, Grant.Pack(pack), rarity);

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
}
