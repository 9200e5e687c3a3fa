namespace Spirefold;

/// <summary>
/// The player's main number of progress, kept current from the events of the saved game. A full count and the steps
/// between two of them follow different rules; the game server has the same ones, so both must stay.
/// </summary>
public sealed class CityScore : IDisposable
{
    private readonly IProtoDatabase protoDB;
    private readonly PlayerBlob blob;
    private readonly List<CityData> followedCities = [];
    private int buildingTotal;
    private int citizensTotal;
    private bool isDisposed;

    public CityScore(IProtoDatabase protoDB, PlayerBlob blob)
    {
        this.protoDB = protoDB;
        this.blob = blob;
        protoDB.IsLoaded.Changed += OnSynchronize;
        blob.Citizens.CollectionModified += OnCitizens;
        blob.Cities.CollectionModified += OnCities;
        blob.ExtraCityScore.Changed += OnExtra;
        FollowCities();
        Synchronize();
    }

    public event Action<ModifiedEventArgs>? Changed;

    public enum CityScoreModificationReason
    {
        Citizen = 0,
        Building = 1,
        Extra = 2,
        Synchronize = 3,
    }

    public int Value { get; private set; }

    /// <summary>All buildings that stand outside locked land.</summary>
    public static int CalculateCityScoreFromBuildings(IProtoDatabase protoDB, PlayerBlob blob)
    {
        var score = 0;
        foreach (var (cityId, city) in blob.Cities)
        {
            if (protoDB.GetDataByTypeAndId<ProtoCity>(cityId) is not { } record)
            {
                continue;
            }

            var locked = record.GetLockedTiles(protoDB, city).ToHashSet();
            foreach (var (index, tile) in city.TileDict)
            {
                if (tile is { Offset: TileReference.O, Id.Length: > 0 } && !locked.Contains(index))
                {
                    score += ProtoBuilding.Find(protoDB, tile.Id)!.CityScore;
                }
            }
        }

        return score;
    }

    public void Dispose()
    {
        if (isDisposed)
        {
            return;
        }

        isDisposed = true;
        protoDB.IsLoaded.Changed -= OnSynchronize;
        blob.Citizens.CollectionModified -= OnCitizens;
        blob.Cities.CollectionModified -= OnCities;
        blob.ExtraCityScore.Changed -= OnExtra;
        UnfollowCities();
    }

    // The citizens count negatively here. Progress towards goals rests on the result, on the server as well.
    private void Synchronize()
    {
        buildingTotal = CalculateCityScoreFromBuildings(protoDB, blob);
        citizensTotal = -blob.Citizens.Sum(ScoreOf);
        var before = Recalculate();
        Changed?.Raise(new ModifiedEventArgs(CityScoreModificationReason.Synchronize, null, before, Value));
    }

    private int Recalculate()
    {
        var before = Value;
        Value = buildingTotal + citizensTotal + blob.ExtraCityScore.Value;
        return before;
    }

    private void RecalculateFor(CityScoreModificationReason reason)
    {
        var before = Recalculate();
        if (Value != before)
        {
            Changed?.Raise(new ModifiedEventArgs(reason, null, before, Value));
        }
    }

    private int ScoreOf(CitizenData? citizen) =>
        citizen?.Id is { } id ? protoDB.GetDataByTypeAndId<ProtoCitizen>(id)?.CityScore ?? 0 : 0;

    private ProtoBuilding? BuildingOf(TileData? tile) =>
        tile is { Offset: TileReference.O, Id: { Length: > 0 } id } ? protoDB.GetDataByTypeAndId<ProtoBuilding>(id) : null;

    private void ChangeTile(TileData? oldTile, TileData? newTile)
    {
        var building = BuildingOf(newTile);
        var delta = (building?.CityScore ?? 0) - (BuildingOf(oldTile)?.CityScore ?? 0);
        if (delta != 0)
        {
            buildingTotal += delta;
            var before = Recalculate();
            Changed?.Raise(new ModifiedEventArgs(
                CityScoreModificationReason.Building, building is null ? null : newTile?.Id, before, Value));
        }
    }

    private void FollowCities()
    {
        UnfollowCities();
        foreach (var city in blob.Cities.Values)
        {
            followedCities.Add(city);
            city.TileDict.CollectionModified += OnTiles;
            city.UnlockedSubdivisions.CollectionModified += OnSubdivisions;
        }
    }

    private void UnfollowCities()
    {
        foreach (var city in followedCities)
        {
            city.TileDict.CollectionModified -= OnTiles;
            city.UnlockedSubdivisions.CollectionModified -= OnSubdivisions;
        }

        followedCities.Clear();
    }

    private void OnSynchronize(object? sender, EventArgs? args) => Synchronize();

    private void OnSubdivisions(object? sender, ObservableHashSet<string>.ModifiedEventArgs args) => Synchronize();

    private void OnExtra(object? sender, EventArgs? args) => RecalculateFor(CityScoreModificationReason.Extra);

    private void OnCities(object? sender, ObservableDictionary<string, CityData>.ModifiedEventArgs args)
    {
        FollowCities();
        Synchronize();
    }

    private void OnTiles(object? sender, ObservableDictionary<int, TileData>.ModifiedEventArgs args)
    {
        switch (args.Modification)
        {
            case DictionaryModification.Set:
                ChangeTile(args.OldValue, args.SingleValue);
                break;
            case DictionaryModification.Add:
                ChangeTile(null, args.SingleValue);
                break;
            case DictionaryModification.Remove:
                ChangeTile(args.SingleValue, null);
                break;
            case DictionaryModification.Clear:
                buildingTotal = 0;
                Recalculate();
                break;
        }
    }

    private void OnCitizens(object? sender, ObservableList<CitizenData>.ModifiedEventArgs args)
    {
        citizensTotal = args.Modification switch
        {
            ListModification.Set => citizensTotal + ScoreOf(args.SingleItem) - ScoreOf(args.OldItem),
            ListModification.Add or ListModification.Insert => citizensTotal + ScoreOf(args.SingleItem),
            ListModification.Remove => citizensTotal - ScoreOf(args.SingleItem),
            ListModification.Clear => 0,
            _ => citizensTotal,
        };
        RecalculateFor(CityScoreModificationReason.Citizen);
    }

    public sealed class ModifiedEventArgs(CityScoreModificationReason reason, string? referenceId, int oldValue, int newValue) : EventArgs
    {
        public CityScoreModificationReason Reason { get; } = reason;

        /// <summary>Id of the building that a tile now has.</summary>
        public string? ReferenceId { get; } = referenceId;

        public int OldValue { get; } = oldValue;

        public int NewValue { get; } = newValue;
    }
}
