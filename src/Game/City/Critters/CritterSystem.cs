using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The animals of the shown city: where they may appear, and which parks have room for them. What is seen of them is the view's.</summary>
public sealed class CritterSystem(IProtoDatabase protoDB, GameboardModel board, ITimeContext time)
{
    private const string TappedBalloon = "has_tapped_balloon";
    private const int CornerDistance = 5;
    private const int StartDistance = 3;

    private static readonly RecordName<ProtoNamedCoordinate> StartingFocus = new("NewCityStartingCameraFocus");

    private readonly HashSet<TileCoordinates> parks = [];
    private readonly HashSet<TileCoordinates> emptyParks = [];

    /// <summary>They came while the player was away, and are yet to be seen.</summary>
    private int waiting;

    /// <summary>A balloon has come.</summary>
    public event Action<Critter>? BalloonSpawned;

    /// <summary>An animal was tapped and takes notice; with its id.</summary>
    public event Action<string>? OnCritterTapped;

    /// <summary>Null while nobody looks at the city.</summary>
    public GameboardViewCritters? View
    {
        get;
        set
        {
            field = value;
            ShowThoseWhoAreThere();
        }
    }

    public bool HasEmptyPark => emptyParks.Count > 0;

    /// <summary>Whether an animal can walk there.</summary>
    public bool IsEmptyTile(TileCoordinates tile) => board.Empty.Contains(tile) && IsLand(tile);

    /// <summary>Some animals are waiting when the player was away for long.</summary>
    public void OnGameboardInitialized(DateTimeOffset lastCityPlayedTime)
    {
        var away = time.UtcNow - lastCityPlayedTime;
        waiting = away.TotalSeconds < (float)protoDB.GetSetting(Settings.CritterReturningMinTime)
            ? 0
            : SharedRandom.Int(protoDB.GetSetting(Settings.CritterReturningMinSpawnAmount), protoDB.GetSetting(Settings.CritterReturningMaxSpawnAmount));
        ShowThoseWhoAreThere();
    }

    /// <summary>Follows a tile whose building, or whose animal, has changed.</summary>
    public void UpdateFilledParks(TileCoordinates coord, bool isPark, bool isFilled)
    {
        emptyParks.Remove(coord);
        if (isPark)
        {
            parks.Add(coord);
            _ = isFilled || emptyParks.Add(coord);
        }
        else if (parks.Remove(coord))
        {
            CheckForHabitatLoss(coord);
        }
    }

    public void SpawnParkCritter(string id, TileCoordinates coord)
    {
        if (protoDB.GetDataByTypeAndId<ProtoCritter>(id) is { } critter)
        {
            View?.SpawnParkCritter(critter, coord);
        }
    }

    public void CheckForHabitatLoss(TileCoordinates coord) => View?.RemoveParkCritter(coord);

    public void OnEmptyTileFilled(TileCoordinates coord) => View?.OnEmptyTileFilled(coord);

    /// <summary>The player looks into a building, or no longer does.</summary>
    public void OnInspect(TileCoordinates? coord) => View?.OnInspect(coord);

    public void ClearAllCritters() => View?.ClearAllCritters();

    public void ClearAllParks()
    {
        parks.Clear();
        emptyParks.Clear();
    }

    /// <summary>Some animal appears on some open land, when there is room for one more.</summary>
    public void TrySpawnWildernessCritter()
    {
        if (View is { CanSpawnWildernessCritters: true } view && board.Empty.Where(IsLand).ToArray() is { Length: > 0 } land && Draw(CritterType.Animal) is { } animal)
        {
            view.SpawnWildernessCritter(animal, land[SharedRandom.Int(0, land.Length)]);
        }
    }

    /// <summary>The best park for an animal from there: one that can still grow, that is empty, and near. Null without parks.</summary>
    public TileCoordinates? FindPark(TileCoordinates from) => parks
        .OrderBy(p => string.IsNullOrEmpty(ProtoBuilding.Find(protoDB, board.Get(p)?.Id)!.ConstructionData.UpgradeTo))
        .ThenBy(p => !emptyParks.Contains(p))
        .ThenBy(p => (p - from).sqrMagnitude)
        .Select(static p => (TileCoordinates?)p)
        .FirstOrDefault();

    /// <param name="usePresetColors">The colours of a balloon that thanks for a project.</param>
    public void SpawnHotAirBalloon(bool usePresetColors)
    {
        if (View is not { } view || Draw(CritterType.Balloon) is not { } balloon)
        {
            return;
        }

        view.SpawnHotAirBalloon(balloon, FindBalloonStart(), usePresetColors);
        if (view.ActiveBalloon is { } active)
        {
            BalloonSpawned?.Invoke(active);
        }
    }

    /// <summary>On the other side of the city.</summary>
    internal Vector3 FindOppositePlace(Vector3 start)
    {
        var city = board.CityDimensions;
        return start.X < city.MinX || start.X > city.MaxX ? start with { X = -start.X } : start with { Z = -start.Z };
    }

    internal void OnZoopComplete(Animal animal) => View?.OnZoopComplete(animal);

    internal void OnBalloonExit(HotAirBalloon balloon) => View?.OnBalloonExit(balloon);

    internal void RaiseCritterTapped(string id) => OnCritterTapped?.Invoke(id);

    /// <summary>The sea is a parcel that no city score opens.</summary>
    private bool IsLand(TileCoordinates tile) => board.Land.IsUnlocked(tile) || board.Land.GetSubdivision(tile) is not { LandType: SubdivisionType.LockedFTUE };

    private void ShowThoseWhoAreThere()
    {
        if (View is null)
        {
            return;
        }

        foreach (var park in parks.Except(emptyParks))
        {
            SpawnParkCritter(board.Get(park)?.CritterId ?? "", park);
        }

        for (; waiting > 0; waiting--)
        {
            TrySpawnWildernessCritter();
        }
    }

    private ProtoCritter? Draw(CritterType type)
    {
        var kinds = protoDB.EnumerateDataByType<ProtoCritter>().Where(c => c.CritterType == type && c.SpawnWeight > 0).ToArray();
        var left = SharedRandom.Float(0, kinds.Sum(static c => c.SpawnWeight));
        return kinds.FirstOrDefault(c => (left -= c.SpawnWeight) <= 0);
    }

    /// <summary>The first balloon comes in from the west, where a new player looks; later ones from anywhere.</summary>
    private TileCoordinates FindBalloonStart()
    {
        var city = board.CityDimensions;
        if (board.Blob.Value!.Flags.GetValueOrDefault(TappedBalloon) < 1)
        {
            return new TileCoordinates(city.MinX - 1, StartingFocus.In(protoDB)?.TileCoordinate?.Z ?? 0);
        }

        var x = SharedRandom.Int(city.MinX + CornerDistance, city.MaxX - CornerDistance);
        var y = SharedRandom.Int(city.MinZ + CornerDistance, city.MaxZ - CornerDistance);
        return SharedRandom.Int(0, 4) switch
        {
            0 => new TileCoordinates(city.MaxX + StartDistance, y),
            1 => new TileCoordinates(city.MinX - StartDistance, y),
            2 => new TileCoordinates(x, city.MaxZ + StartDistance),
            _ => new TileCoordinates(x, city.MinZ - StartDistance),
        };
    }
}
