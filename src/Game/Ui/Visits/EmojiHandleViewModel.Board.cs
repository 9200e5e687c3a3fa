using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// Which building the token is over.
public sealed partial class EmojiHandleViewModel
{
    private readonly List<PointerHit> hits = [];

    private SceneObject? mark;

    /// <summary>Marks the building on the board, with sparks along its sides.</summary>
    [Authored] public SceneObject? FootprintAnchor { get; set; }

    [Authored] public SceneObject? PlacementEffect { get; set; }

    [Authored] public string EmojiSoundId { get; set; } = "BuildingUpgrade";

    private static Footprint FootprintOf(TileCoordinates tile) =>
        GameboardModel.Instance.Get(tile.index) is { } data && ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, data.Id) is { } building
            ? Footprint.Of(building, data.Rotation)
            : new Footprint(1, 1);

    private void UpdateFootprint(PointerEvent data)
    {
        var board = GameboardModel.Instance;
        var tile = new TileCoordinates(board.GetOriginIndex(FindTile(data.Position).index));
        coord = board.Buildings.Contains(tile.index) || board.Get(tile)?.ZoneType(ModelRoot.Instance.ProtoDB) == ZoneType.FROSTING ? tile : null;
        if ((mark ??= GameHelper.AddChild(Ui.BuildingRoot, FootprintAnchor)) is { } anchor)
        {
            anchor.Active = coord is not null;
            var footprint = FootprintOf(tile);
            anchor.Transform.Position = GameboardHelper.GetCenter(tile, footprint);
            anchor.Transform.LocalScale = new Vector3(footprint.Width, 1, footprint.Depth);
            foreach (var sparks in anchor.GetAllBelow<ParticleSystem>(includeInactive: true))
            {
                var side = MathF.Abs(sparks.Transform.LocalPosition.Z) > 0.25f ? footprint.Width : footprint.Depth;
                (sparks.ShapeRadius, sparks.ShapeRadiusSpeed) = (side / 2f, side);
            }

            anchor.Get<StorageFootprintViewModel>()?.SetState(StorageFootprintViewModel.State.GOOD);
        }
    }

    private TileCoordinates FindTile(Vector2 position)
    {
        EventSystem.HitTest(position, hits);
        if (hits.Select(static h => h.SceneObject?.Get<BuildingViewModel>()).FirstOrDefault(static b => b is not null) is { } building)
        {
            return building.Transform.ToTileCoordinates();
        }

        if (!Ui.CityCamera!.ScreenRay(position).MeetsPlane(0, out var point))
        {
            return coord ?? default;
        }

        GameboardModel.Instance.ConstrainTapCoord(ref point);
        return new TileCoordinates((int)MathF.Floor(point.X), (int)MathF.Floor(point.Z));
    }

    private void Celebrate(TileCoordinates tile)
    {
        var footprint = FootprintOf(tile);
        if (GameHelper.AddChild(Ui.BuildingRoot, PlacementEffect) is { } effect)
        {
            effect.Transform.Position = GameboardHelper.GetCenter(tile, footprint);
            effect.Transform.LocalScale = new Vector3(footprint.Width, 1, footprint.Depth);
            _ = effect.Get<SelfDestruct>() ?? effect.Add<SelfDestruct>();
        }

        SoundSystem.RaiseAudio(EmojiSoundId);
    }
}
