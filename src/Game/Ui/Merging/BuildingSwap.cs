namespace Spirefold;

/// <summary>The building in the hand and another of its measures change places. As long as it is over that one, the city shows it so.</summary>
/// <param name="held">As it stood.</param>
/// <param name="home">There.</param>
internal sealed class BuildingSwap(TileData held, TileCoordinates home)
{
    private TileCoordinates? shown;

    private static BuildModeModel Plan => BuildModeModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    /// <param name="other">Null where they don't.</param>
    public void Preview(TileCoordinates? other)
    {
        if (other == shown)
        {
            return;
        }

        if (shown is { } before)
        {
            Plan.RestorePlanningMaterials?.Invoke(home.index);
            Plan.Revert(before, doVfx: false);
            Plan.Revert(home, doVfx: false);
            Plan.Erase(home, doVfx: false);
        }

        if (other is { } now)
        {
            Plan.Erase(now, doVfx: false);
            Plan.Set(home, Turn(now).Other, doVfx: false);
            Plan.SwapPlanningMaterials?.Invoke(home.index, MaterialMapper.MaterialMapType.BRIGHT);
        }

        shown = other;
    }

    /// <summary>The plan was given up.</summary>
    public void Forget() => shown = null;

    /// <summary>Each turns as the other one stood, if it covers the same ground so.</summary>
    public (TileData Held, TileData Other) Turn(TileCoordinates place)
    {
        var (mine, other) = (held.Clone(), BuildingPaint.TakeAlong(place, GameboardModel.Instance.Get(place)!));
        var (ground, groundOfOther) = (GameboardHelper.GetFootprint(held), GameboardHelper.GetFootprint(other));
        (mine.Rotation, other.Rotation) = (TurnToFit(mine, other.Rotation, groundOfOther), TurnToFit(other, held.Rotation, ground));
        return (mine, other);
    }

    private static int TurnToFit(TileData tile, int wished, Footprint ground) =>
        Footprint.Of(ProtoBuilding.Find(Database, tile.Id)!, wished) == ground ? wished : (wished + 1) & 3;
}
