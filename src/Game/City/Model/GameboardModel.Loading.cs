namespace Spirefold;

// How a city comes to the board.
public sealed partial class GameboardModel
{
    private static readonly RecordName<ProtoNamedCoordinate> StartingFocus = new("NewCityStartingCameraFocus");

    private bool isCreatingCity;

    /// <summary>Loads the shown city anew, as after another computer has changed it. What the streets have earned here stays earned.</summary>
    public void ResetGameboard()
    {
        host.CollectAccumulatedGold();
        Init(Blob.Value!, CityId.Value!, wasVisiting: false, initialLoad: false);
        host.ResetSimulation();
    }

    /// <summary>Shows a city of that player, and founds it first when the player lacks it.</summary>
    public void Init(PlayerBlob blob, string cityId, bool wasVisiting, bool initialLoad)
    {
        CityProtoDataId = cityId;
        Blob.Value = blob;
        CityId.Value = cityId;
        if (blob.Cities.TryGetValue(cityId, out var city))
        {
            Init(blob, cityId, city, wasVisiting, initialLoad);
        }
        else
        {
            CreateCity(cityId, cityId == HomeCityId).LogExceptions();
        }
    }

    private async Task CreateCity(string cityId, bool initialLoad)
    {
        isCreatingCity = true;
        try
        {
            await host.CommitAsync(new NewCity(cityId, host.Time.UtcNow));
        }
        finally
        {
            isCreatingCity = false;
        }

        Init(Blob.Value!, cityId, Blob.Value!.Cities[cityId], wasVisiting: false, initialLoad);
    }

    // A refused transaction puts the cities back as they were. Their tiles have told so themselves, and life on the streets goes on.
    private void OnCitiesChanged(object? sender, EventArgs args)
    {
        if (!Visiting && !isCreatingCity && host.LocalBlob.Cities.GetValueOrDefault(CityId.Value!) != City.Value)
        {
            ResetGameboard();
        }
    }

    /// <summary>The order matters: each step reads what the ones before it have set.</summary>
    private void Init(PlayerBlob blob, string cityId, CityData city, bool wasVisiting, bool initialLoad)
    {
        ShowCity(blob, cityId);
        randomTable.Fill(city);
        DetachFromShownCity();
        register.Clear();
        FollowTiles(city);
        CritterSystem.ClearAllCritters();
        CritterSystem.ClearAllParks();
        Land.OnGameboardInitialized();
        FileAllTiles();
        City.Value = city;
        wallet.DropHeldBack();
        MirrorIncome(city);
        wallet.Load(blob);
        wallet.LoadTapToCollect(city);
        FollowMoney(blob, city);
        FollowContests(blob);
        FollowVisits(city);
        FollowHeroes(blob);
        FollowDailyTasks(blob);
        FollowLand(city);
        var lastBankTime = city.LastBankTime.Value;
        BankGoldOffline();
        RecalculateEconomy();
        RecalculatePopulation();
        SetMergeableBuildingIndexStale();
        FollowCityScore(blob);
        host.ClearRoutes();
        CritterSystem.OnGameboardInitialized(lastBankTime);
        OnGameboardInitialized?.Invoke();
        host.PlayRegionMusic();
        if (initialLoad)
        {
            host.WelcomePlayer(city);
        }

        if (!wasVisiting && initialLoad && StartingFocus.In(protoDB)?.TileCoordinate is { } focus)
        {
            host.LookAt(focus.ToTileCoordinates(), 0.001f);
        }
    }

    private void ShowCity(PlayerBlob blob, string cityId)
    {
        Blob.Value = blob;
        CityProtoDataId = cityId;
        CityDimensions = protoDB.GetDataByTypeAndId<ProtoCity>(cityId)?.GetDimensions() ?? CityDimensions;
        CityId.Value = cityId;
    }

    /// <summary>
    /// The saved game to be shown is known already; tiles and city are still the old ones. What follows another saved game goes on: the
    /// player's money counts during a visit too.
    /// </summary>
    private void DetachFromShownCity()
    {
        if (Data is not null)
        {
            foreach (var index in Data.Keys)
            {
                OnChanged?.Invoke(new TileCoordinates(index));
            }

            Data.CollectionModified -= OnTileChanged;
        }

        UnfollowBlob(Blob.Value!);
        if (City.Value is { } city)
        {
            UnfollowCity(city);
        }

        cityScoreMonitor.CityScore.Changed -= OnCityScoreChanged;
    }

    private void FollowTiles(CityData city)
    {
        Data = city.TileDict;
        Data.CollectionModified += OnTileChanged;
    }

    private void FileAllTiles()
    {
        foreach (var (index, tile) in Data!)
        {
            tile.Bonus = tile.Merged = tile.Spawned = tile.Discovered = false;
            UpdateCounts(new TileCoordinates(index));
        }
    }
}
