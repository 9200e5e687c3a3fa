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
        return Game.ProtoDB.EnumerateDataByType<ProtoStoreEntry>().Where(e => e.Section == section && IsOpen(e, now)).OrderBy(static e => e.SortOrder).ThenBy(static e => e.id);
    }

    /// <summary>Its feature is there, its time has come, and the device can take the money that it may cost.</summary>
    public static bool IsOpen(ProtoStoreEntry entry, DateTimeOffset now) =>
        FeatureMonitoringSystem.Instance.IsFeatureUnlocked(entry.Feature)
        && entry.TimeStart < now
        && (entry.TimeEnd == DateTimeOffset.MinValue || now < entry.TimeEnd)
        && (entry.CostCase != ProtoStoreEntry.CostOneofCase.InAppPurchase || (Game.ProtoDB.GetSetting(Settings.FfIap) && Game.InAppPurchaseManager.FindItem(entry) is not null));

    /// <summary>How long until an entry that was bought can be bought again.</summary>
    public static TimeSpan GetRest(ProtoStoreEntry entry, DateTimeOffset now) =>
        entry.Cooldown > TimeSpan.Zero && Blob.StoreEntryCooldowns.TryGetValue(entry.id, out var bought) && now < bought + entry.Cooldown
            ? bought + entry.Cooldown - now
            : TimeSpan.Zero;
}
