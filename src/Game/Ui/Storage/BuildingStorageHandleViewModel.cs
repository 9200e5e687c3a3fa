using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A single building that leaves the tray as the stored ones do, and is gone from there at once. It doesn't count as one of them.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class BuildingStorageHandleViewModel : TrayPictureViewModel
{
    private BuildingStoragePanelViewModel buildingStoragePanel = null!;
    private ProtoBuilding building = null!;
    private TileData tileData = null!;

    /// <summary>The building's picture, where that isn't a part of the handle.</summary>
    [Authored] public SceneObject? BuildingRoot { get; set; }

    protected override Transform Dragged => BuildingRoot?.Transform ?? Transform;

    public void Initialize(BuildingStoragePanelViewModel panel, TileData tile)
    {
        (buildingStoragePanel, tileData, building) = (panel, tile, ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, tile.Id)!);
        base.Initialize(panel, null);
    }

    public override void OnPointerClick(PointerEvent data) => buildingStoragePanel.Offer(building, TakeOut);

    protected override SceneObject? TakeOut(Vector3 place)
    {
        var handle = buildingStoragePanel.SetupMergeHandle(building, tileData, place, isStored: false);
        if (handle is not null)
        {
            BuildingRoot?.Destroy();
            SceneObject.Destroy();
        }

        return handle;
    }
}
