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

    /// <summary>The free crate comes back by itself.</summary>
    [Observe(ObserveFrequency.Minute)]
    public int StoreBadgeCount => NumLootPacks + NumFreeStoreEntriesAvailable;

    [Observe(ObserveFrequency.Minute)]
    public bool StoreBadgeShow => StoreBadgeCount > 0;

    private void FollowStore()
    {
        var features = FeatureMonitoringSystem.Instance;
        subscriptions.Add(() => Blob.LootPacks.CollectionModified += OnLootPacksChanged, () => Blob.LootPacks.CollectionModified -= OnLootPacksChanged);
        subscriptions.Add(() => Blob.StoreEntryCooldowns.CollectionModified += OnLootPacksChanged, () => Blob.StoreEntryCooldowns.CollectionModified -= OnLootPacksChanged);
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
        entry.CostFree && StoreOffers.IsOpen(entry, now) && StoreOffers.GetRest(entry, now) == TimeSpan.Zero;
}
