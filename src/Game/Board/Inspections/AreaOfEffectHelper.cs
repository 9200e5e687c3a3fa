using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows on the board whom a building reaches, and how that changes their earnings.</summary>
public static class AreaOfEffectHelper
{
    private static readonly RecordName<ProtoPrefab> FootprintPlate = new("StorageFootprintPrefab");
    private static readonly RecordName<ProtoPrefab> EffectPin = new("AoEGuitarPick");

    /// <summary>In tiles, from the building's side to the pin in front of it. Another one stands on its roof.</summary>
    private const float InFront = 0.4f;

    /// <summary>Null for a building without an effect. The markers over its neighbours stay until somebody removes them.</summary>
    public static SceneObject? ShowAoeVisualization(TileCoordinates tileCoord)
    {
        GameboardModel.Instance.RemoveAllEconomyDeltas?.Invoke(true);
        if (GameboardModel.Instance.Get(tileCoord.index) is not { } tile
            || ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, tile.Id) is not { AreaOfEffect: { } effect } building)
        {
            return null;
        }

        var footprint = GameboardHelper.GetFootprint(tile);
        var preview = GameHelper.AddChild(UIContext.Instance.BuildingRoot);
        preview.Name = "AoeVisualizationContainer";
        preview.Transform.Position = GameboardHelper.GetCenter(tileCoord, footprint);
        SpawnFootprint(preview, effect, tileCoord, footprint);

        var hasAoeBonus = new Observable<bool>();
        var total = AddTotal(preview, footprint, hasAoeBonus);
        new EffectPreview(building, total, hasAoeBonus).Show(footprint, tileCoord.index, tileCoord, merges: false, swaps: false);
        return preview;
    }

    /// <summary>The part of a building's reach where the player can build: forest and sea have nobody to be reached.</summary>
    /// <returns>The middle, seen from the building's first corner, and the size.</returns>
    internal static (Vector3 Middle, Vector3 Size) FindReach(TileCoordinates origin, Footprint footprint, int range)
    {
        var (low, high) = (Vector3.Zero, new Vector3(footprint.Width, 0, footprint.Depth));
        for (var z = -range; z < footprint.Depth + range; z++)
        {
            for (var x = -range; x < footprint.Width + range; x++)
            {
                var tile = new TileCoordinates(origin.x + x, origin.y + z);
                if (GameboardModel.Instance.Get(tile) is not null && LandSubdivisionSystem.Instance.IsUnlocked(tile))
                {
                    (low, high) = (Vector3.Min(low, new Vector3(x, 0, z)), Vector3.Max(high, new Vector3(x + 1, 0, z + 1)));
                }
            }
        }

        return ((low + high) / 2, (high - low) with { Y = 1 });
    }

    private static void SpawnFootprint(SceneObject preview, ProtoAreaOfEffect effect, TileCoordinates origin, Footprint footprint)
    {
        if (effect.Range <= 0 || GameHelper.AddChild<StorageFootprintViewModel>(preview, Load(FootprintPlate)) is not { } plate)
        {
            return;
        }

        var (middle, size) = FindReach(origin, footprint, effect.Range);
        (plate.Transform.LocalPosition, plate.Transform.LocalScale) = (middle - (new Vector3(footprint.Width, 0, footprint.Depth) / 2), size);
        var helps = effect.Modifier != ProtoEconomyModifierType.ZERO && effect.Amount > 0;
        plate.SetState(helps ? StorageFootprintViewModel.State.AOE : StorageFootprintViewModel.State.BAD);
    }

    /// <summary>The pin that sums up what all neighbours get, while there is such a sum.</summary>
    private static BuildingEffectDataController AddTotal(SceneObject preview, Footprint footprint, Observable<bool> hasAoeBonus)
    {
        var target = new SceneObject("AoETarget", preview);
        var towards = UIContext.Instance.CityCamera is { } city ? Vector3.Normalize((city.Transform.Position - preview.Transform.Position) with { Y = 0 }) : default;
        target.Transform.LocalPosition = towards * ((Math.Max(footprint.Width, footprint.Depth) / 2f) + InFront);
        var data = target.Add<BuildingEffectDataController>();
        if (Load(EffectPin) is { } template)
        {
            var pin = GuitarPick.Spawn(template);
            (pin.Owner, pin.Follow, pin.isVisible) = (preview, target, hasAoeBonus);
            pin.SetLayer(ToDoList.Controller);
            pin.Control!.GetBelow<EconomyDeltaViewModel>(includeInactive: true)?.Initialize(data);
        }

        return data;
    }

    private static SceneObject? Load(RecordName<ProtoPrefab> id) => KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(id)?.prefabPath);
}
