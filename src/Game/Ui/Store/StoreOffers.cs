using Plugins.Game.GrantHelpers;

namespace Spirefold;

/// <summary>What the store offers at this moment.</summary>
public static class StoreOffers
{
    private static ModelRoot Game => ModelRoot.Instance;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    /// <summary>Entries of a section in their order, those that rest included.</summary>
    public static IEnumerable<ProtoStoreEntry> Of(ProtoStoreEntry.SectionType section)
    {
        var now = Game.TimeContext.UtcNow;
        var entries = Game.ProtoDB.EnumerateDataByType<ProtoStoreEntry>().Where(e => e.Section == section && IsOpen(e, now)).OrderBy(static e => e.SortOrder).ThenBy(static e => e.id);
        return section == ProtoStoreEntry.SectionType.Coins
            ? ChooseSizes(entries, Blob, GameboardModel.Instance.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId).Value)
            : entries;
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
        && (entry.CostCase != ProtoStoreEntry.CostOneofCase.InAppPurchase || (Game.ProtoDB.GetSetting(Settings.FfIap) && Game.InAppPurchaseManager.FindItem(entry) is not null));

    /// <summary>
    /// A share of the purse is minutes of work in one city and days in another. So sacks of coins come in several sizes, those of one sack at one place in the order,
    /// and each is offered in the one that the city earns in about the time that its gems are worth elsewhere.
    /// </summary>
    internal static IEnumerable<ProtoStoreEntry> ChooseSizes(IEnumerable<ProtoStoreEntry> sacks, PlayerBlob blob, double coinsPerHour)
    {
        var gems = blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).Currency;
        var kinds = sacks.GroupBy(static e => e.SortOrder).Select(static kind => kind.OrderBy(static e => e.Grants[0].Amount).ToArray()).ToArray();

        // The same for all, so that who buys more pays less for each.
        var size = kinds is [var smallest, ..] ? Math.Max(0, smallest.Count(IsPaid) - 1) : 0;
        return kinds.Select(kind => kind[Math.Min(size, kind.Length - 1)]);

        bool IsPaid(ProtoStoreEntry sack) =>
            gems.QuantityForTime(TimeSpan.FromHours(GrantPreview.FromGrants(sack.Grants, blob).OfType<GrantPreviewDirect>().Sum(static p => p.Quantity) / Math.Max(1, coinsPerHour))) <= sack.CostCurrencyAmount;
    }

    /// <summary>How long until an entry that was bought can be bought again.</summary>
    public static TimeSpan GetRest(ProtoStoreEntry entry, DateTimeOffset now) =>
        entry.Cooldown > TimeSpan.Zero && Blob.StoreEntryCooldowns.TryGetValue(entry.id, out var bought) && now < bought + entry.Cooldown
            ? bought + entry.Cooldown - now
            : TimeSpan.Zero;
}
