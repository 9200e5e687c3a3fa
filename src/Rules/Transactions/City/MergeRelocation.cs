using Quarn.RandomNumberGeneration;

namespace TransactionSystem;

/// <summary>
/// Finds free ground for the buildings that a merge starts anew, and leaves every way open that roads could take. The server picks the same
/// places: candidates keep the order of the city's tiles, in a plain set whose freed slots are filled again, and ties are drawn by it.
/// </summary>
internal sealed class MergeRelocation
{
    // Room around the board, so that every tile has neighbours.
    private const int Margin = TileCoordinates.maxSize + 1;

    private readonly CityData city;
    private readonly ProtoBuilding building;
    private readonly IProtoDatabase database;
    private readonly TileCoordinates drop;
    private readonly HashSet<int> empty = [];
    private readonly RoadReach reach;
    private readonly Look[] looks = new Look[(TileCoordinates.maxSize * TileCoordinates.maxSize) + (2 * Margin)];
    private readonly int distanceToOrigin;
    private readonly int distanceToDrop;
    private readonly int sameBuilding;
    private readonly int sameZone;
    private readonly int noRoad;

    private MergeRelocation(IProtoDatabase database, CityData city, ProtoCity cityRecord, ProtoBuilding building, TileCoordinates drop)
    {
        (this.database, this.city, this.building, this.drop) = (database, city, building, drop);
        distanceToOrigin = database.GetSetting(Settings.RBDistanceOriginHS);
        distanceToDrop = database.GetSetting(Settings.RBDistanceTargetHS);
        sameBuilding = database.GetSetting(Settings.RBSameBuildingHS);
        sameZone = database.GetSetting(Settings.RBSameBuildingTypeHS);
        noRoad = database.GetSetting(Settings.RBBlankNoRoadHS);
        reach = new RoadReach(database, cityRecord, city);
        empty.EnsureCapacity(city.TileDict.Count);
        var locked = cityRecord.GetLockedTiles(database, city).ToHashSet();
        foreach (var (index, tile) in city.TileDict)
        {
            if (locked.Contains(index))
            {
                continue;
            }

            looks[Margin + index] = LookOf(tile);
            if (tile.ZoneType(database) is ZoneType.EMPTY or ZoneType.HOLE)
            {
                empty.Add(index);
            }
        }
    }

    /// <summary>What a tile means to a building beside it. Locked land means nothing.</summary>
    [Flags]
    private enum Look : byte
    {
        Nothing = 0,
        Road = 1,
        SameBuilding = 2,
        SameZone = 4,
    }

    /// <summary>Null where buildings are rebuilt on the spot.</summary>
    public static MergeRelocation? TryCreate(
        IProtoDatabase database, PlayerBlob blob, CityData city, ProtoCity cityRecord, ProtoBuilding building, TileCoordinates drop) =>
        cityRecord.Subdivisions is not null && blob.CompletedFTUEs.Contains("FTUEInitial7") && database.GetSetting(Settings.UseMergeTilesHeatmap)
            ? new MergeRelocation(database, city, cityRecord, building, drop)
            : null;

    /// <summary>Puts the new tile where it fits best. Its old place is free ground for this and for the next ones.</summary>
    public void Rebuild(int index, TileData tile)
    {
        empty.Add(index);
        looks[Margin + index] = Look.Nothing;
        var candidates = FindBest(new TileCoordinates(index));
        var place = candidates.Count == 0 ? index : candidates[new Xorshift1024Star((ulong)index).Range(0, candidates.Count)];
        if (place != index)
        {
            city.TileDict[index] = new TileData(TileData.EmptyId, index);
        }

        reach.Move(index, place);
        empty.Remove(place);
        looks[Margin + place] = LookOf(tile);
        city.TileDict[place] = tile;
    }

    private Look LookOf(TileData tile)
    {
        var zone = tile.ZoneType(database);
        return zone switch
        {
            ZoneType.ROAD => Look.Road,
            ZoneType.HOME or ZoneType.SHOP or ZoneType.OFFICE or ZoneType.FACTORY =>
                (tile.Id == building.id ? Look.SameBuilding : Look.Nothing) | (zone == building.ZoneData?.Type ? Look.SameZone : Look.Nothing),
            _ => Look.Nothing,
        };
    }

    /// <summary>All places with the highest score, in order. Its own takes no way that was there.</summary>
    private List<int> FindBest(TileCoordinates own)
    {
        var isSingle = building.ConstructionData is { X: 1, Z: 1 };
        return empty
            .Where(c => isSingle || Fits(c))
            .GroupBy(c => Score(new TileCoordinates(c), own))
            .OrderByDescending(static g => g.Key)
            .Select(g => g.Where(c => c == own.index || reach.IsSpare([c], own.index)).ToList())
            .FirstOrDefault(static g => g.Count > 0) ?? [];
    }

    private int Score(TileCoordinates candidate, TileCoordinates own)
    {
        var score = (distanceToOrigin * (int)(candidate - own).sqrMagnitude) + (distanceToDrop * (int)(candidate - drop).sqrMagnitude);
        var seen = Look.Nothing;
        for (var row = -TileCoordinates.maxSize; row <= TileCoordinates.maxSize; row += TileCoordinates.maxSize)
        {
            // The candidate itself is empty and adds nothing.
            foreach (var look in looks.AsSpan(Margin + candidate.index + row - 1, 3))
            {
                seen |= look;
                score += ((look & Look.SameBuilding) != 0 ? sameBuilding : 0) + ((look & Look.SameZone) != 0 ? sameZone : 0);
            }
        }

        return (seen & Look.Road) != 0 ? score : score + noRoad;
    }

    private bool Fits(int candidate)
    {
        var (x, z) = (building.ConstructionData.X, building.ConstructionData.Z);
        return z <= 0 || IsFree(candidate, z, x) || IsFree(candidate, x, z);
    }

    private bool IsFree(int corner, int width, int depth) => TileCoordinates.Area(corner, width, depth).All(empty.Contains);
}
