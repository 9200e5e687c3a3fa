using System.Globalization;

namespace Spirefold;

/// <summary>A crate that waits to be opened.</summary>
public sealed class LootPackCollectionEntryViewModel : ViewModelBase
{
    private EntryConfig? config;

    public ProtoLootPack? LootPack => config?.LootPack;

    public ProtoLootPackCategory? LootPackCategory => config?.LootPackCategory;

    public string PackId => LootPack?.id ?? "";

    public string Title => GameHelper.NameOf(LootPack?.Name);

    public string Description => LootPack is null ? "" : GameHelper.T(LootPack.Description.Package, LootPack.Description.Key);

    public string Icon => LootPack?.Icon ?? "";

    /// <summary>How many of this kind there are.</summary>
    public string Count => (config?.LootPacks.GetValueOrDefault(PackId) ?? 0).ToString(CultureInfo.InvariantCulture);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        config = models is [EntryConfig given, ..] ? given : null;
        SceneObject.Name = PackId;
        NotifyAllPropertiesChanged();
    }

    public void Open() => config?.Controller.OpenLootPack(PackId, LootPackCollectionController.OpenSource.Inventory);

    public sealed record EntryConfig(LootPackCollectionController Controller, ProtoLootPack LootPack, ProtoLootPackCategory? LootPackCategory, ObservableDictionary<string, int> LootPacks);
}
