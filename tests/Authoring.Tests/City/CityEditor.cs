using Spirefold.Authoring.Play;

namespace Spirefold.Authoring.City;

/// <summary>Changes a city at random, in every way in which a player can.</summary>
internal sealed class CityEditor(IProtoDatabase database, PracticeDevice device, CitySystems city, Random random)
{
    private const int FewBuildings = 40;
    private const int FewRoads = 60;

    private readonly ProtoBuilding[] buildings = [.. database.EnumerateDataByType<ProtoBuilding>().Where(static b => b.Storable)];

    private GameboardModel Board => city.GameboardModel;

    private BuildModeModel Plan => city.BuildModeModel;

    public void Edit()
    {
        device.Now += TimeSpan.FromMinutes(random.Next(5));
        switch (random.Next(8))
        {
            case 0 or 1:
                PlanSomething();
                Plan.ApplyPlanning(null);
                break;
            case 2:
                Merge();
                break;
            case 3 when Board.GetBuildingCount() > FewBuildings:
                Plan.StoreBuilding(Board.GetOriginIndex(Pick(Board.Buildings)), null);
                break;
            case 4:
                if (device.LocalBlob.BuildingStorage.GetEntries() is [.., var stored])
                {
                    Plan.PlaceBuildingFromStorage(PickLand(), new TileData(stored.BuildingId!, 0) { Rotation = random.Next(4) }, null);
                }

                break;
            case 5 when Board.Roads.Count > FewRoads:
                var road = Pick(Board.Roads);
                Plan.Erase(road, doVfx: true);
                Plan.ApplyPlanning(null);
                break;
            case 6:
                device.Do(new UnlockLandSubdivision(Land.HomeCity, Pick(Land.ParcelIds)));
                break;
            case 7:
                foreach (var (index, site) in Board.Data!.Where(static t => t.Value.IsUnderConstruction).ToArray())
                {
                    device.Do(new PopConstruction(Land.HomeCity, index, site.Id, device.Now));
                }

                break;
            default:
                ExtendRoad();
                break;
        }
    }

    /// <summary>A few gestures, as the build and merge modes make them.</summary>
    public void PlanSomething()
    {
        for (var gestures = random.Next(1, 4); gestures > 0; gestures--)
        {
            var place = PickLand();
            switch (random.Next(5))
            {
                case 0:
                    Plan.Erase(place, doVfx: random.Next(2) == 0);
                    break;
                case 1:
                    Plan.Revert(place, doVfx: true);
                    break;
                case 2:
                    SetIfFree(place, new TileData(Buildings.Road, random.Next(100)) { Rotation = -1 });
                    break;
                case 3:
                    Move(new TileCoordinates(Pick(Board.Buildings)), place);
                    break;
                default:
                    SetIfFree(place, new TileData(buildings[random.Next(buildings.Length)].id, random.Next(100))
                    {
                        Rotation = random.Next(-1, 4),
                        ConstructionTime = random.Next(3) == 0 ? device.Now.AddMinutes(1) : default,
                    });
                    break;
            }
        }
    }

    private void ExtendRoad()
    {
        var end = Pick(Board.Roads);
        foreach (var next in TileCoordinates.CardinalNeighbors)
        {
            SetIfFree(end + next, new TileData(Buildings.Road, random.Next(100)) { Rotation = -1 });
        }

        Plan.ApplyPlanning(null);
    }

    private void Move(TileCoordinates from, TileCoordinates to)
    {
        if (Plan.Get(from) is { Offset: TileReference.O, IsEmpty: false } building && building.ZoneType(database) > ZoneType.ROAD && !Plan.AnyChanges(from))
        {
            Plan.Erase(from, doVfx: false);
            if (!SetIfFree(to, building.Clone()))
            {
                Plan.Erase(from, doVfx: false);
            }
        }
    }

    private bool SetIfFree(TileCoordinates place, TileData tile)
    {
        if (tile.Rotation < 0 && !Footprint.Of(ProtoBuilding.Find(database, tile.Id)!, 0).IsSingleTile)
        {
            tile.Rotation = random.Next(4);
        }

        var isFree = Footprint.Of(ProtoBuilding.Find(database, tile.Id)!, Math.Max(0, tile.Rotation)).TilesFrom(place.index)
            .All(t => Plan.Get(t.Index)?.ZoneType(database) is ZoneType.EMPTY or ZoneType.HOLE);
        if (isFree)
        {
            Plan.Set(place, tile);
        }

        return isFree;
    }

    private void Merge()
    {
        if (Board.FindMergeableBuildings(long.MaxValue).ToArray() is { Length: > 0 } tiles)
        {
            var origin = tiles[random.Next(tiles.Length)];
            var target = tiles.FirstOrDefault(t => t != origin && Board.Get(t)!.Id == Board.Get(origin)!.Id, origin);
            var group = new List<int>();
            MergeTiles.FindMergeTargets(database, device.LocalBlob, Land.HomeCity, new(origin), new(target), null, [], group, [], ignoreWallet: false);
            Plan.Merge(origin, target, group, null);
        }
    }

    private TileCoordinates PickLand() => Pick(Board.Roads.Concat(Board.Empty).Where(t => Land.IsLand(t.x, t.y)));

    private T Pick<T>(IEnumerable<T> choices)
    {
        var all = choices.ToArray();
        return all[random.Next(all.Length)];
    }
}
