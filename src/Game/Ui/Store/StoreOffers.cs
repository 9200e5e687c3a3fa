using Plugins.Game.GrantHelpers;
using Spirefold.Engine;
using static Spirefold.ProtoStoreEntry;

namespace Spirefold;

/// <summary>What the store offers at this moment.</summary>
public static class StoreOffers
{
    /// <summary>A new city has earned nothing yet.</summary>
    private const double LeastCoinsPerHour = 100;

    /// <summary>By crate, counted once: offers are asked for often, and tables are long.</summary>
    private static readonly PerHost<Dictionary<ProtoStoreEntry, double>> Scores = new(static () => []);

    private static ModelRoot Game => ModelRoot.Instance;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    /// <summary>Entries of a section in their order, those that rest included.</summary>
    public static IEnumerable<ProtoStoreEntry> Of(SectionType section)
    {
        var now = Game.TimeContext.UtcNow;
        var entries = Game.ProtoDB.EnumerateDataByType<ProtoStoreEntry>().Where(e => e.Section == section && IsOpen(e, now)).OrderBy(static e => e.SortOrder).ThenBy(static e => e.id);
        var coinsPerHour = GameboardModel.Instance.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId).Value;
        return section switch
        {
            SectionType.Coins => ChooseSizes(entries, Blob, coinsPerHour),
            SectionType.LootPacks => ChooseCrates(entries, Blob, coinsPerHour),
            _ => entries,
        };
    }

    /// <summary>Nobody can save for what the purse can't hold. A larger one brings dearer offers.</summary>
    public static bool FitsPurse(ProtoStoreEntry entry, PlayerBlob blob) =>
        entry.CostCurrencyId != PlayerBlob.CurrencyCoinId || entry.CostCurrencyAmount <= (blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetMaxAmount() ?? int.MaxValue);

    /// <summary>Its feature is there, its time has come, and the player can have what it costs.</summary>
    public static bool IsOpen(ProtoStoreEntry entry, DateTimeOffset now) =>
        FeatureMonitoringSystem.Instance.IsFeatureUnlocked(entry.Feature)
        && FitsPurse(entry, Blob)
        && entry.TimeStart < now
        && (entry.TimeEnd == DateTimeOffset.MinValue || now < entry.TimeEnd)
        && (entry.CostCase != CostOneofCase.InAppPurchase || (Game.ProtoDB.GetSetting(Settings.FfIap) && Game.InAppPurchaseManager.FindItem(entry) is not null));

    /// <summary>
    /// A share of the purse is minutes of work in one city and days in another. So sacks of coins come in several sizes, those of one sack at one place in the order,
    /// and each is offered in the one that the city earns in about the time that its gems are worth elsewhere.
    /// </summary>
    internal static IEnumerable<ProtoStoreEntry> ChooseSizes(IEnumerable<ProtoStoreEntry> sacks, PlayerBlob blob, double coinsPerHour)
    {
        var kinds = sacks.GroupBy(static e => e.SortOrder).Select(static kind => kind.OrderBy(static e => e.Grants[0].Amount).ToArray()).ToArray();

        // The same for all, so that who buys more pays less for each.
        var size = kinds is [var smallest, ..] ? Math.Max(0, smallest.Count(s => IsWorth(s, CoinsIn(s), blob, coinsPerHour)) - 1) : 0;
        return kinds.Select(kind => kind[Math.Min(size, kind.Length - 1)]);

        double CoinsIn(ProtoStoreEntry sack) => GrantPreview.FromGrants(sack.Grants, blob).OfType<GrantPreviewDirect>().Sum(static p => p.Quantity);
    }

    /// <summary>
    /// A building that is dear to a village is next to nothing to a grown city. So crates for gems come in sizes too, again at one place in the order, and each is
    /// offered with the best buildings that its gems are worth elsewhere: in the dearest crate for coins.
    /// </summary>
    public static IEnumerable<ProtoStoreEntry> ChooseCrates(IEnumerable<ProtoStoreEntry> crates, PlayerBlob blob, double coinsPerHour)
    {
        var dearest = blob.ProtoDB.EnumerateDataByType<ProtoStoreEntry>().Where(static e => e is { Section: SectionType.LootPacks, CostCurrencyId: PlayerBlob.CurrencyCoinId }).MaxBy(static e => e.CostCurrencyAmount);
        var coinsForScore = dearest is null ? 0 : dearest.CostCurrencyAmount / Math.Max(1, ScoreIn(dearest, blob));

        // Others that share a place are different crates.
        return crates.GroupBy(static e => (e.SortOrder, Crate: e.CostCurrencyId == PlayerBlob.CurrencyCashId ? null : e.id)).Select(kind =>
        {
            var sizes = kind.OrderBy(e => ScoreIn(e, blob)).ToArray();
            return Array.FindLast(sizes, e => IsWorth(e, ScoreIn(e, blob) * coinsForScore, blob, coinsPerHour)) ?? sizes[0];
        });
    }

    /// <summary>What a crate adds to the city's score on average, if each of its heroes counts as much as a building.</summary>
    internal static double ScoreIn(ProtoStoreEntry crate, PlayerBlob blob)
    {
        if (!Scores.Value.TryGetValue(crate, out var score) && blob.ProtoDB.GetDataByTypeAndId<ProtoLootPack>(crate.GetLootPack() ?? "") is { } pack)
        {
            var buildings = LootOdds.Of(pack, blob).FindAll(static d => d.Source.GrantType == ProtoGrantItemType.Building);
            var chance = buildings.Sum(static d => d.Chance.GetValueOrDefault());
            score = chance == 0 ? 0 : LootOdds.CountCards(pack) * buildings.Sum(d => d.Chance.GetValueOrDefault() * ProtoBuilding.Find(blob.ProtoDB, d.Source.Id)!.CityScore) / chance;
            Scores.Value[crate] = score;
        }

        return score;
    }

    /// <summary>How long until an entry that was bought can be bought again.</summary>
    public static TimeSpan GetRest(ProtoStoreEntry entry, DateTimeOffset now) =>
        entry.Cooldown > TimeSpan.Zero && Blob.StoreEntryCooldowns.TryGetValue(entry.id, out var bought) && now < bought + entry.Cooldown
            ? bought + entry.Cooldown - now
            : TimeSpan.Zero;

    /// <summary>The city earns so many coins in no more time than the entry's gems stand for.</summary>
    private static bool IsWorth(ProtoStoreEntry entry, double coins, PlayerBlob blob, double coinsPerHour) =>
        blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).Currency.QuantityForTime(TimeSpan.FromHours(coins / Math.Max(LeastCoinsPerHour, coinsPerHour))) <= entry.CostCurrencyAmount;
}
