using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What lies on the ground below a held building: a square for each tile that it would cover, and how far its effect reaches.</summary>
internal sealed class HeldFootprint(Transform anchor, SceneObject template, ProtoBuilding building)
{
    private readonly FollowMotion motion = new();

    // In the order of the footprint's tiles.
    private readonly List<StorageFootprintViewModel> squares = [];
    private StorageFootprintViewModel? reach;

    public void Spawn(Footprint footprint)
    {
        Remove();
        for (var z = 0; z < footprint.Depth; z++)
        {
            for (var x = 0; x < footprint.Width; x++)
            {
                squares.Add(AddSquare(new Vector3(x + 0.5f, 0, z + 0.5f)));
            }
        }

        if (building.AreaOfEffect is { Range: > 0 } effect && MergeHandleViewModel.ShowsPerimeter(effect))
        {
            var helps = effect.Modifier != ProtoEconomyModifierType.ZERO && effect.Amount > 0;
            reach = AddSquare(default);
            reach.SetState(helps ? StorageFootprintViewModel.State.AOE : StorageFootprintViewModel.State.BAD);
        }
    }

    public void Remove()
    {
        squares.Clear();
        reach = null;
        GameHelper.RemoveAllChildren(anchor.SceneObject);
    }

    /// <param name="place">Where the building would stand.</param>
    /// <param name="footprint">As it is turned.</param>
    /// <param name="isFree">By the tile's index.</param>
    /// <param name="merges">A merge shows with whom, and nothing else.</param>
    public void Show(TileCoordinates place, Footprint footprint, Func<int, bool> isFree, bool merges)
    {
        if (reach is not null)
        {
            reach.SceneObject.Active = !merges;
            (reach.Transform.LocalPosition, reach.Transform.LocalScale) = AreaOfEffectHelper.FindReach(place, footprint, building.AreaOfEffect!.Range);
        }

        foreach (var (square, (index, _)) in squares.Zip(footprint.TilesFrom(place.index)))
        {
            square.SetState(isFree(index) ? StorageFootprintViewModel.State.GOOD : StorageFootprintViewModel.State.BAD);
        }
    }

    /// <returns>Whether it has arrived.</returns>
    public bool Follow(Vector3 target, float power)
    {
        var half = new Vector3(0.5f, 0, 0.5f);
        var hasArrived = motion.Step(anchor.Position + half, target, power, out var place);
        anchor.Position = place - half;
        squares.ForEach(static s => s.Refresh());
        reach?.Refresh();
        return hasArrived;
    }

    private StorageFootprintViewModel AddSquare(Vector3 place)
    {
        var square = GameHelper.AddChild<StorageFootprintViewModel>(anchor.SceneObject, template)!;
        GameHelper.SetLayer(square.SceneObject, anchor.SceneObject.Layer);
        square.Transform.LocalPosition = place;
        return square;
    }
}
