using static Spirefold.ProtoStoreEntry;

namespace Spirefold.Authoring;

/// <summary>What the store sells. Prices in real money are those of the app stores; the code names them.</summary>
internal static class Store
{
    /// <summary>The game sells the pass by this very id.</summary>
    private const string BattlePass = "store_entry_none_battle_pass_00499";

    public static IEnumerable<ProtoData> All =>
    [
        CashFor("00099", 80),
        CashFor("00499", 450),
        CashFor("00999", 1_000),
        CashFor("01999", 2_200),
        CashFor("04999", 6_000),
        CashFor("09999", 13_000),

        CoinsFor("handful", 10, 10),
        CoinsFor("bag", 30, 25),
        CoinsFor("purse", 100, 70),

        Entry("store_pack_daily", SectionType.LootPacks, 0, CostOneofCase.Free, Grant.Pack("pack_daily"), static e =>
        {
            e.CostFree = true;
            e.Cooldown = TimeSpan.FromDays(1);
            e.Feature = ProtoFeature.DailyLootPack;
        }),
        PackFor("pack_wood", 1, 30, Rarities.Common),
        PackFor("pack_silver", 2, 90, Rarities.Rare),
        PackFor("pack_gold", 3, 240, Rarities.Epic),

        Entry(BattlePass, SectionType.None, 0, CostOneofCase.InAppPurchase, Grant.Flag("battle_pass_premium"), static e => e.CostIapProductCode = "battle_pass_00499"),
    ];

    private static ProtoStoreEntry CashFor(string price, int amount) =>
        Entry($"store_cash_{price}", SectionType.Cash, amount, CostOneofCase.InAppPurchase, Grant.Cash(amount), e => e.CostIapProductCode = $"cash_{price}");

    /// <summary>A share of the full purse, which is worth as much in a large city as in a small one.</summary>
    private static ProtoStoreEntry CoinsFor(string name, int percent, int cash) =>
        ForCash($"store_coins_{name}", SectionType.Coins, percent, cash, Grant.PurseOfCoins(percent));

    private static ProtoStoreEntry PackFor(string pack, int order, int cash, string rarity) =>
        ForCash($"store_{pack}", SectionType.LootPacks, order, cash, Grant.Pack(pack), rarity);

    private static ProtoStoreEntry ForCash(string id, SectionType section, int order, int cash, ProtoGrantEntry grant, string? rarity = null) =>
        Entry(id, section, order, CostOneofCase.Currency, grant, e =>
        {
            e.CostCurrencyId = Currencies.Cash;
            e.CostCurrencyAmount = cash;
            e.RarityId = rarity;
        });

    private static ProtoStoreEntry Entry(string id, SectionType section, int order, CostOneofCase cost, ProtoGrantEntry grant, Action<ProtoStoreEntry> price)
    {
        var entry = new ProtoStoreEntry { id = id, Icon = $"icon_{id}", Section = section, SortOrder = order, CostCase = cost, Grants = [grant], Feature = ProtoFeature.Store };
        price(entry);
        return entry;
    }
}
