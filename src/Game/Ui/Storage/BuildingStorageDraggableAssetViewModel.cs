using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The picture of stored buildings of one kind.</summary>
public sealed class BuildingStorageDraggableAssetViewModel : TrayPictureViewModel
{
    private BuildingStoragePanelViewModel buildingStoragePanel = null!;
    private BuildingStorageModel? entry;

    public string? BuildingId => entry?.Building.id;

    /// <summary>The picture shows the same look as the building will have on the board.</summary>
    public TileData? Tile => entry?.TileData;

    public int RngSeed => Tile?.Seed ?? -1;

    public void Initialize(BuildingStoragePanelViewModel panel, BuildingStorageModel storageEntry)
    {
        (buildingStoragePanel, entry) = (panel, storageEntry);
        base.Initialize(panel, null);
        NotifyAllPropertiesChanged();
    }

    public override void OnPointerClick(PointerEvent data) => buildingStoragePanel.OfferStorageEntry(entry!);

    protected override SceneObject? TakeOut(Vector3 place) => buildingStoragePanel.SelectStorageEntry(entry!, place);
}
