namespace Spirefold;

// What follows each tile.
public sealed partial class GameboardModel
{
    private static readonly RecordName<ProtoPopulationMilestones> PopulationGoals = new("city1_population");
    private static readonly RecordName<ProtoSound> MilestoneReady = new("PopulationMilestoneReady");

    /// <summary>The minigame of a building, by its origin.</summary>
    public ObservableDictionary<int, string> MinigameBuildings { get; } = [];

    public ObservableHashSet<int> MysteryBoxBuildings { get; } = [];

    /// <summary>Buildings that an open task of the day asks to merge.</summary>
    public ObservableHashSet<int> BattlePassBuildings { get; } = [];

    public CritterSystem CritterSystem => field ??= new CritterSystem(protoDB, this, host.Time);

    /// <summary>At the end of the frame, however often it is asked for.</summary>
    public void RecalculateEconomy() => economy.Recalculate(this, doItLater: true);

    public void RecalculatePopulation()
    {
        var before = Population.Value;
        var population = 0;
        foreach (var tile in Data!.Values)
        {
            population += tile.IsUnderConstruction ? 0 : tile.Population;
        }

        Population.Value = population;
        var goals = PopulationGoals.In(protoDB)?.Milestones ?? [];
        var next = host.LocalBlob.PopulationMilestoneIndex.Value + 1;
        if (next < goals.Length && before < goals[next].Population && population >= goals[next].Population)
        {
            host.PlaySound(MilestoneReady);
        }
    }

    private void OnTileChanged(object? sender, ObservableDictionary<int, TileData>.ModifiedEventArgs args)
    {
        switch (args.Modification)
        {
            case DictionaryModification.Set:
                OnTileChanged(new TileCoordinates(args.Key), args.OldValue, args.SingleValue);
                break;
            case DictionaryModification.Add:
                OnTileChanged(new TileCoordinates(args.Key), null, args.SingleValue);
                break;
            case DictionaryModification.Remove:
                OnTileChanged(new TileCoordinates(args.Key), args.SingleValue, null);
                break;
        }

        TilesChanged?.Invoke();
    }

    private void OnTileChanged(TileCoordinates coord, TileData? oldTile, TileData? newTile)
    {
        var oldZone = oldTile?.ZoneType(protoDB);
        var newZone = newTile?.ZoneType(protoDB);
        var isRoadChanged = oldZone == ZoneType.ROAD || newZone == ZoneType.ROAD;
        NotifyNeighborhoodChanged(coord, isRoadChanged || oldZone == ZoneType.EMPTY || newZone == ZoneType.EMPTY ? 2 : 1);
        UpdateCounts(coord);
        RefileFootprint(coord.index, oldTile);
        RefileFootprint(coord.index, newTile);
        if (isRoadChanged)
        {
            host.ClearRoutes();
        }

        // A site changes nothing until it is finished.
        if (isRoadChanged || newTile is not { IsUnderConstruction: true })
        {
            RecalculateEconomy();
            RecalculatePopulation();
        }

        SetMergeableBuildingIndexStale();
    }

    private void NotifyNeighborhoodChanged(TileCoordinates coord, int distance)
    {
        if (OnChanged is not { } onChanged)
        {
            return;
        }

        for (var x = coord.x - distance; x <= coord.x + distance; x++)
        {
            for (var y = coord.y - distance; y <= coord.y + distance; y++)
            {
                onChanged(new TileCoordinates(x, y));
            }
        }
    }

    private void UpdateCounts(TileCoordinates coord)
    {
        if (register.File(coord))
        {
            CritterSystem.OnEmptyTileFilled(coord);
        }

        var tile = Get(coord.index);
        var building = ProtoBuilding.Find(protoDB, tile?.Id)!;
        var origin = tile is { Offset: TileReference.O } ? tile : null;
        CritterSystem.UpdateFilledParks(
            coord, building.ConstructionData.UpgradeXpProgression == BuildingXPProgression.CRITTER, !string.IsNullOrEmpty(tile?.CritterId));
        if (origin is not null && building.MinigameData is { } minigame)
        {
            MinigameBuildings[coord.index] = (Visiting ? minigame.Visiting : minigame.Home)!;
        }
        else
        {
            MinigameBuildings.Remove(coord.index);
        }

        Mark(MysteryBoxBuildings, coord.index, origin is not null && building.MysteryBox is not null);
        RefreshBattlePassBuilding(coord.index);
        if (origin is not null)
        {
            OnTilePlaced?.Invoke(origin.Id!);
        }
    }

    // People go to the whole of a building once its origin is finished.
    private void RefileFootprint(int index, TileData? tile)
    {
        if (tile is not { Offset: TileReference.O } || Footprint.Of(ProtoBuilding.Find(protoDB, tile.Id)!, tile.Rotation) is not { IsSingleTile: false } footprint)
        {
            return;
        }

        foreach (var (part, _) in footprint.TilesFrom(index))
        {
            register.FileOuting(part);
        }
    }

    private static void Mark(ObservableHashSet<int> buildings, int index, bool isMarked)
    {
        if (isMarked)
        {
            buildings.Add(index);
        }
        else
        {
            buildings.Remove(index);
        }
    }
}
