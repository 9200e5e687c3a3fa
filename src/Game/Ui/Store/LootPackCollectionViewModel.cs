using EntryConfig = Spirefold.LootPackCollectionEntryViewModel.EntryConfig;

namespace Spirefold;

/// <summary>Every crate that the player hasn't opened yet.</summary>
public sealed class LootPackCollectionViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private LootPackCollectionController? controller;

    public IReadOnlyList<EntryConfig> Entries { get; private set; } = [];

    public bool HasEntries => Entries.Count > 0;

    private static ObservableDictionary<string, int> Packs => LocalPlayerInfo.Instance.Blob.LootPacks;

    public void Initialize(LootPackCollectionController controller)
    {
        this.controller = controller;
        base.Initialize(null, null);
        subscriptions.Dispose();
        subscriptions.Add(() => Packs.CollectionModified += OnModified, () => Packs.CollectionModified -= OnModified);
        Refresh();
        StatManager.TrackCount("game_action", "inventory", "pack", "view", null, ModelRoot.Instance.CityScoreText, Entries.Count);
    }

    public void Close() => controller?.OnBackButton();

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void OnModified(object? sender, EventArgs args) => Refresh();

    // Packs of an unknown category come first.
    private void Refresh()
    {
        var database = ModelRoot.Instance.ProtoDB;
        Entries =
        [
            .. from owned in Packs
               where owned.Value > 0
               let pack = database.GetDataByTypeAndId<ProtoLootPack>(owned.Key)
               where pack is not null
               let category = database.GetDataByTypeAndId<ProtoLootPackCategory>(pack.CategoryId ?? "")
               orderby category?.SortOrder
               from entry in Enumerable.Repeat(new EntryConfig(controller!, pack, category, Packs), owned.Value)
               select entry,
        ];
        NotifyAllPropertiesChanged();
    }
}
