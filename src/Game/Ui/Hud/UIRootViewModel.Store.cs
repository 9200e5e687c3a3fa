namespace Spirefold;

// What waits in the store for nothing.
public sealed partial class UIRootViewModel
{
    public int NumLootPacks => Blob.LootPacks.Values.Sum();

    public int NumFreeStoreEntriesAvailable
    {
        get
        {
            var now = ModelRoot.Instance.TimeContext.Now;
            return ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoStoreEntry>().Count(e => IsFree(e, now));
        }
    }

    public int StoreBadgeCount => NumLootPacks + NumFreeStoreEntriesAvailable;

    public bool StoreBadgeShow => StoreBadgeCount > 0;

    private void FollowStore()
    {
        var features = FeatureMonitoringSystem.Instance;
        subscriptions.Add(() => Blob.LootPacks.CollectionModified += OnLootPacksChanged, () => Blob.LootPacks.CollectionModified -= OnLootPacksChanged);
        subscriptions.Add(() => features.Features.CollectionModified += OnFeaturesChanged, () => features.Features.CollectionModified -= OnFeaturesChanged);
    }

    private void OnFeaturesChanged(object? sender, EventArgs args)
    {
        var features = FeatureMonitoringSystem.Instance;
        if (features.IsFeatureUnlocked(ProtoFeature.Store) || features.IsFeatureUnlocked(ProtoFeature.DailyLootPack))
        {
            OnLootPacksChanged(sender, args);
        }
    }

    private void OnLootPacksChanged(object? sender, EventArgs args) => Notify([nameof(NumLootPacks), nameof(StoreBadgeCount), nameof(StoreBadgeShow)]);

    private static bool IsFree(ProtoStoreEntry entry, DateTimeOffset now) =>
        entry.CostFree
        && FeatureMonitoringSystem.Instance.IsFeatureUnlocked(entry.Feature)
        && entry.TimeStart < now
        && (entry.TimeEnd == DateTimeOffset.MinValue || now < entry.TimeEnd)
        && (entry.Cooldown <= TimeSpan.Zero || !Blob.StoreEntryCooldowns.TryGetValue(entry.id, out var taken) || now >= taken + entry.Cooldown);
}
