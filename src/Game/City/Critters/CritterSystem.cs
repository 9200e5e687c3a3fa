namespace Spirefold;

/// <summary>The animals of the shown city: where they may appear, and which parks have room for them. What is seen of them is the view's.</summary>
public sealed class CritterSystem(IProtoDatabase protoDB, IReadOnlySet<TileCoordinates> validTiles)
{
    private readonly HashSet<TileCoordinates> parks = [];
    private readonly HashSet<TileCoordinates> emptyParks = [];

    /// <summary>A balloon has come.</summary>
    public event Action<Critter>? BalloonSpawned;

    /// <summary>An animal was tapped and takes notice; with its id.</summary>
    public event Action<string>? OnCritterTapped;

    /// <summary>Null while nobody looks at the city.</summary>
    public GameboardViewCritters? View { get; set; }

    public bool HasEmptyPark => emptyParks.Count > 0;

    /// <summary>Whether an animal can walk there.</summary>
    public bool IsEmptyTile(TileCoordinates tile) => validTiles.Contains(tile);

    /// <summary>Some animals are waiting when the player was away for long.</summary>
    public void OnGameboardInitialized(DateTimeOffset lastCityPlayedTime)
    {
    }

    /// <summary>Follows a tile whose building, or whose animal, has changed.</summary>
    public void UpdateFilledParks(TileCoordinates coord, bool isPark, bool isFilled)
    {
        if (isPark && !isFilled)
        {
            emptyParks.Add(coord);
        }
        else
        {
            emptyParks.Remove(coord);
        }

        if (isPark)
        {
            parks.Add(coord);
        }
        else if (parks.Remove(coord))
        {
            CheckForHabitatLoss(coord);
        }
    }

    public void SpawnParkCritter(string id, TileCoordinates coord)
    {
        if (View is { } view && protoDB.GetDataByTypeAndId<ProtoCritter>(id) is { } critter)
        {
            view.SpawnParkCritter(critter, coord);
        }
    }

    public void CheckForHabitatLoss(TileCoordinates coord)
    {
    }

    public void OnEmptyTileFilled(TileCoordinates coord)
    {
    }

    /// <summary>The player looks into a building, or no longer does.</summary>
    public void OnInspect(TileCoordinates? coord)
    {
    }

    public void ClearAllCritters()
    {
    }

    public void ClearAllParks()
    {
        parks.Clear();
        emptyParks.Clear();
    }

    /// <param name="usePresetColors">The colours of a balloon that thanks for a project.</param>
    public void SpawnHotAirBalloon(bool usePresetColors)
    {
    }

    internal void RaiseBalloonSpawned(Critter balloon) => BalloonSpawned?.Invoke(balloon);

    internal void RaiseCritterTapped(string id) => OnCritterTapped?.Invoke(id);
}
