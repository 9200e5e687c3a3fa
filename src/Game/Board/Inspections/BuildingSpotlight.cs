using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The light on a building that is looked at: it shines in a frame, whom it reaches stays bright, and the city around darkens. What stands
/// between it and the player can be seen through.
/// </summary>
internal sealed class BuildingSpotlight : IDisposable
{
    private const float FrameWidth = 0.12f;

    // Who hides no more than that of the lot may stay.
    private const float Margin = 0.15f;

    private static readonly RecordName<ProtoPrefab> GroundPlate = new("StorageFootprintPrefab");

    private readonly TileCoordinates coord;
    private readonly Vector2 middle;
    private readonly Vector2 lit;
    private readonly Vector3[] seen;
    private readonly SceneObject? frame;
    private readonly ClearView view = new();
    private float power;

    /// <param name="coord">The building's origin.</param>
    /// <param name="tile">What stands there.</param>
    /// <param name="roof">The middle of its roof.</param>
    public BuildingSpotlight(TileCoordinates coord, TileData tile, Vector3 roof)
    {
        this.coord = coord;
        var footprint = GameboardHelper.GetFootprint(tile);
        var reach = ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, tile.Id)?.AreaOfEffect?.Range ?? 0;
        middle = new Vector2(roof.X, roof.Z);
        lit = new Vector2(footprint.Width + (2 * reach) + FrameWidth, footprint.Depth + (2 * reach) + FrameWidth);
        var half = new Vector3((footprint.Width / 2f) - Margin, 0, (footprint.Depth / 2f) - Margin);
        var ground = roof with { Y = 0 };
        seen = [roof, ground, ground + half, ground - half, ground + (half with { Z = -half.Z }), ground - (half with { Z = -half.Z })];
        frame = GameHelper.AddChild(UIContext.Instance.BuildingRoot, KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(GroundPlate)?.prefabPath));
        if (frame is not null)
        {
            frame.Transform.Position = roof with { Y = 0 };
            frame.Transform.LocalScale = new Vector3(footprint.Width + FrameWidth, 1, footprint.Depth + FrameWidth);
            frame.Get<StorageFootprintViewModel>()?.SetState(StorageFootprintViewModel.State.GOOD);
        }

        Board.SwapMaterials?.Invoke(coord.index, MaterialMapper.MaterialMapType.MERGE_SELECTED);
        ClearView();
    }

    private static GameboardModel Board => GameboardModel.Instance;

    /// <param name="newPower">From 0 to 1.</param>
    public void Show(float newPower)
    {
        if (power == newPower)
        {
            return;
        }

        power = newPower;
        GlobalShaderManager.Instance?.SetSpotLight(middle, lit, power);
        view.Show(power);
    }

    /// <summary>The camera has turned: others may stand in the way now.</summary>
    public void ClearView() => view.Look(seen, -(UIContext.Instance.CityCamera?.Transform.Forward ?? -Vector3.UnitY), coord.index);

    public void Dispose()
    {
        Show(0);
        frame?.Destroy();
        Board.RestoreAllMaterials?.Invoke();
    }
}
