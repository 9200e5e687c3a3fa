namespace Spirefold;

/// <summary>A building that turns where it stands: by a quarter, or by half where something is in the way of that.</summary>
internal sealed class BuildingTurn(IProtoDatabase database, ITileGetter tiles, TileCoordinates coord, TileData tile, ProtoBuilding building)
{
    private readonly Footprint footprint = Footprint.Of(building, tile.Rotation);

    private Footprint Turned => new(footprint.Depth, footprint.Width);

    /// <summary>All tiles that change.</summary>
    public IReadOnlyCollection<ModifyCityAction> GetActions()
    {
        var isQuarter = footprint == Turned || !Turned.TilesFrom(coord.index).Any(t => IsTaken(t.Index));
        var turned = tile.Clone();
        turned.Rotation += isQuarter ? 1 : 2;
        if (footprint == Turned || !isQuarter)
        {
            return [Change(coord.index, turned)];
        }

        var (left, covered) = (footprint.TilesFrom(coord.index), Turned.TilesFrom(coord.index));
        return
        [
            .. left.ExceptBy(covered.Select(static t => t.Index), static t => t.Index).Select(t => Change(t.Index, new TileData(TileData.EmptyId, t.Index))),
            .. covered.Select(t => Change(t.Index, t.Reference == TileReference.O ? turned : new TileData(building.id, t.Reference, 0))),
        ];
    }

    private static ModifyCityAction Change(int index, TileData data) => new() { Coord = new TileCoordinates(index), Data = data };

    private bool IsTaken(int index)
    {
        var origin = tiles.GetOriginIndex(index);
        return origin != coord.index && tiles.Get(origin)?.ZoneType(database) != ZoneType.EMPTY;
    }
}
