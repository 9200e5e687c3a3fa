using Spirefold.Engine;

namespace Spirefold.Authoring.Play;

/// <summary>
/// Plays the game's own data by the game's own rules, as a friendly player would: an hour at the beginning, three short sessions later on the
/// first day, and four on each other day. What is earned comes from the city's real traffic.
/// </summary>
internal sealed partial class SimulatedPlayer
{
    private const string DailyPack = "store_pack_daily";

    /// <summary>Below it, other buildings have too few visitors.</summary>
    private const float ShareOfHomes = 0.4f;

    private static readonly DateTimeOffset Start = new(2026, 3, 2, 17, 0, 0, TimeSpan.Zero);
    private static readonly TimeSpan Session = TimeSpan.FromMinutes(13);

    /// <summary>How long things take, with looking and thinking.</summary>
    private static readonly TimeSpan Look = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan TapBubble = TimeSpan.FromSeconds(1.5);
    private static readonly TimeSpan BurstBalloon = TimeSpan.FromSeconds(6);
    private static readonly TimeSpan LearnLesson = TimeSpan.FromSeconds(25);
    private static readonly TimeSpan PlaceBuilding = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan DragMerge = TimeSpan.FromSeconds(8);
    private static readonly TimeSpan ReadDialog = TimeSpan.FromSeconds(10);

    private readonly IProtoDatabase database;
    private readonly PracticeDevice device;
    private readonly CitySystems city;
    private readonly TownPlanner planner;
    private readonly Streets streets;
    private readonly Random random;
    private int merges;

    /// <param name="fortune">Cars choose their ways at random, and so do players and crates: always the same for the same number.</param>
    public SimulatedPlayer(IProtoDatabase database, int fortune = 0)
    {
        SharedRandom.Seed(5 + fortune);
        (random, luck) = (new(11 + fortune), new(12 + fortune));
        this.database = database;
        device = new PracticeDevice(database, Start);
        device.Do(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5 + fortune, Start));
        device.Do(new SessionStart(Start));
        city = new CitySystems(database, device);
        Board.Start();
        planner = new TownPlanner(database, Board, Plan);
        streets = new Streets(database, device, city);
    }

    public Diary Diary { get; } = new();

    public PlayerBlob Blob => device.LocalBlob;

    public GameboardModel Board => city.GameboardModel;

    private BuildModeModel Plan => city.BuildModeModel;

    private DateTimeOffset Now => device.Now;

    private TimeSpan Age => Now - Start;

    /// <summary>Plays on until that much time has passed since the first start.</summary>
    public void PlayUntil(TimeSpan age)
    {
        while (Age < age)
        {
            var (begin, end) = FindSession();
            if (Age < begin)
            {
                device.Now = Start + (begin < age ? begin : age);
                if (Age < begin)
                {
                    return;
                }

                Return();
            }

            var session = Diary.Open(begin);
            while (Age < end && Age < age)
            {
                var time = DoNextThing();
                Pass(time);
                Observe(session);
            }
        }
    }

    /// <summary>The session that is going on or comes next.</summary>
    private (TimeSpan Begin, TimeSpan End) FindSession()
    {
        for (var day = Age.Days; ; day++)
        {
            foreach (var begin in day == 0 ? (double[])[0, 2, 3.5, 5] : [-1.5, 0, 2.5, 5])
            {
                var start = TimeSpan.FromDays(day) + TimeSpan.FromHours(begin);
                var end = start + (start == TimeSpan.Zero ? TimeSpan.FromHours(1) : Session);
                if (Age < end)
                {
                    return (start, end);
                }
            }
        }
    }

    private void Return()
    {
        device.Do(new SessionStart(Now));
        Board.BankGoldOffline();
        if (city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.BattlePass) && BattlePassTaskHelper.GetDailyTaskTimeRemaining(Blob, Now) <= TimeSpan.Zero)
        {
            foreach (var task in Blob.BattlePassSeasonData.DailyTasks.Where(BattlePassSeasonHelper.IsCollectable).ToArray())
            {
                device.Do(new CollectBattlePassTask(task.TaskId, Now));
            }

            device.Do(new RefreshDailyTasks(Now));
        }
    }

    private void Pass(TimeSpan time)
    {
        device.Now += time;
        FinishSites();
        city.CityEconomy.RecalculateIfNeeded();
        streets.Earn(time);
        foreach (var home in Blob.DiscoveredIds.Where(static id => id.StartsWith("BuildingHomeBasic_", StringComparison.Ordinal)))
        {
            Note(home);
        }
    }

    private void Note(string what) => Diary.Note(what, () => new DiaryEntry(
        Age, Board.GetBuildingCount(), (int)city.CityEconomy.Rates.GetValueOrDefault(Currencies.Coin), Blob.CityScore.Value, merges));

    private void FinishSites()
    {
        if (Board.AnyConstructing)
        {
            foreach (var (index, site) in Board.Data!.Where(t => t.Value.IsUnderConstruction && t.Value.ConstructionTime <= Now).ToArray())
            {
                device.Do(new PopConstruction(Land.HomeCity, index, site.Id, Now));
            }
        }
    }

    /// <summary>The most pressing thing, and how long it takes.</summary>
    private TimeSpan DoNextThing() =>
        Learn() ? LearnLesson
        : CompleteProject() || BuyLand() || TakeReward() || Grow() || Shop() ? ReadDialog
        : TakeBubble() ? TapBubble
        : TapBalloon() ? BurstBalloon
        : RushProject() || Visit() || SendHero() || MeetAnimal() ? Outing
        : PlayGame() ? DropBalls
        : Place() ? PlaceBuilding
        : Merge() ? DragMerge
        : Look;

    private bool Learn()
    {
        var lesson = database.EnumerateDataByType<ProtoFTUE>().FirstOrDefault(l =>
            !Blob.CompletedFTUEs.Contains(l.id)
            && (l.spawnsFrom is null || Blob.CompletedFTUEs.Contains(l.spawnsFrom))
            && Blob.CityScore.Value >= l.startLevel);
        if (lesson is null)
        {
            return false;
        }

        if (lesson.spawnsFrom is null)
        {
            Merge();
        }

        device.Do(new CompleteFTUE(lesson.id, Now));
        Note(lesson.id);
        return true;
    }

    /// <summary>Project points wait over the buildings that earned them.</summary>
    private bool TakeBubble() =>
        Blob.Cities[Land.HomeCity].TapToCollect.Keys.Select(static i => (int?)i).FirstOrDefault() is { } building
        && device.Do(new CollectTapToCollectCurrency(Land.HomeCity, new TileCoordinates(building), Now));

    private bool CompleteProject()
    {
        foreach (var project in city.ProjectMonitoringSystem.Projects.Values)
        {
            if (project.Schedule.IsUnlocked(Blob) && Blob.NewProjects.ContainsKey(project.Schedule.id))
            {
                device.Do(new ViewProject(Now, project.Schedule.id));
            }

            if (project.State == ProjectMonitoringSystem.ProjectScheduleState.COMPLETE
                && device.Do(new CompleteProject(project.Schedule.id, project.Project!.id, Now)))
            {
                Note($"project {Blob.ProjectScheduleProgress.Values.Sum()}");
                Note($"advisors {Blob.ProjectScheduleProgress.Count}");
                return true;
            }
        }

        return false;
    }

    private bool BuyLand()
    {
        var parcels = Blob.Cities[Land.HomeCity].UnlockedSubdivisions;
        var before = parcels.Count;
        foreach (var sign in Board.Land.ActiveSigns.ToArray())
        {
            Board.Land.TryUnlockSubdivision(new TileCoordinates(sign));
        }

        Note($"parcels {parcels.Count}");
        return parcels.Count > before;
    }

    private bool TakeReward() =>
        (Blob.LootPacks.FirstOrDefault(static p => p.Value > 0) is { Key: { } pack } && device.Do(new OpenLootPack(Now, pack, isPaidPack: false)))
        || (city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.DailyLootPack)
            && Now >= Blob.StoreEntryCooldowns.GetValueOrDefault(DailyPack) + database.GetDataByTypeAndId<ProtoStoreEntry>(DailyPack)!.Cooldown
            && device.Do(new PurchaseStoreEntry(Now, DailyPack, null)))
        || OpenBox()
        || GrowPopulation()
        || TakeSeasonReward();

    private bool OpenBox() => Board.MysteryBoxBuildings
        .Where(i => Board.Get(i)!.CreatedAt + ProtoBuilding.Find(database, Buildings.MysteryBox)!.MysteryBox!.Timer <= Now)
        .Any(i => device.Do(new MysteryBoxOpen(Now, Land.HomeCity, i, Buildings.MysteryBox)));

    private bool GrowPopulation()
    {
        var goals = database.EnumerateDataByType<ProtoPopulationMilestones>().First().Milestones!;
        var next = Blob.PopulationMilestoneIndex.Value + 1;
        return next < goals.Length && Board.Population.Value >= goals[next].Population && device.Do(new AdvancePopulation(Land.HomeCity, Now));
    }

    private bool TakeSeasonReward()
    {
        if (!city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.BattlePass))
        {
            return false;
        }

        if (BattlePassSeasonHelper.FindPlayerActiveSeason(database, Now, Blob) is not { } season)
        {
            return device.Do(new StartBattlePassSeason(Now));
        }

        var data = Blob.BattlePassSeasonData;
        if (data.DailyTasks.Concat(data.SeasonTasks).FirstOrDefault(static t => t.Progress.Value >= t.Requirement && !t.Collected.Value) is { } task)
        {
            if (data.SeasonTasks.Contains(task))
            {
                Note(task.TaskId!);
            }

            return device.Do(new CollectBattlePassTask(task.TaskId, Now));
        }

        var points = Blob.Wallet.GetCurrency(Currencies.BattlePassPoint).GetAmount();
        var reached = database.EnumerateDataByType<ProtoBattlePassTier>().Where(t => t.SeasonId == season.id && t.PointRequirement <= points).ToArray();
        if (reached.FirstOrDefault(t => !data.IsTierFlagSet(t.id, BattlePassSeasonData.TierFlag.FreeCollected)) is { } tier)
        {
            Note(tier.id);
            device.Do(new MarkBattlePassProgressSeen(Now));
            return device.Do(new CollectBattlePassTierReward(tier.id, isPremium: false, Now));
        }

        return BattlePassSeasonHelper.IsPremiumPurchased(Blob)
            && reached.FirstOrDefault(t => !data.IsTierFlagSet(t.id, BattlePassSeasonData.TierFlag.PremiumCollected)) is { } second
            && device.Do(new CollectBattlePassTierReward(second.id, isPremium: true, Now));
    }

    private bool Place()
    {
        if (!city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.Storage) || Blob.BuildingStorage.GetEntryCount() == 0)
        {
            return false;
        }

        device.Do(new SetLastSeenStorage(Now));
        ProtoBuilding[] waiting =
        [
            .. Blob.BuildingStorage.GetEntries().Select(static e => e.BuildingId!).Distinct()
                .Select(id => database.GetDataByTypeAndId<ProtoBuilding>(id)!)
                .OrderByDescending(static b => b.CityScore),
        ];
        return waiting.Any(PlaceOne)
            || (city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.Roads) && planner.ExtendRoads())
            || waiting.Any(b => b.ConstructionData is { X: 1, Z: 1 } ? Replace(b) : MakeRoom(b));
    }

    private bool PlaceOne(ProtoBuilding building)
    {
        if (planner.FindLot(building) is not var (place, rotation))
        {
            return false;
        }

        Plan.PlaceBuildingFromStorage(place, new TileData(building.id, place.index) { Rotation = rotation }, null);
        return true;
    }

    /// <summary>
    /// Where no land is left, something better takes the place of the least there is, of its own kind if it can. That goes into the storage.
    /// Homes send the visitors: where they are few, nothing else takes their place.
    /// </summary>
    private bool Replace(ProtoBuilding building)
    {
        var zone = building.ZoneData!.Type;
        var takesHomes = zone == ZoneType.HOME || Board.GetZoneCount(ZoneType.HOME, shouldIncludePremiumBuilding: true) > ShareOfHomes * Board.GetBuildingCount();
        var least = Board.Buildings
            .Select(i => (Place: i, Tile: Board.Get(i)!, Building: ProtoBuilding.Find(database, Board.Get(i)!.Id)!))
            .Where(b => !b.Tile.IsUnderConstruction && b.Building is { Storable: true, ConstructionData: { X: 1, Z: 1 } } && ProtoBuilding.CakeZones.Contains(b.Building.ZoneData!.Type))
            .Where(b => takesHomes || b.Building.ZoneData!.Type != ZoneType.HOME)
            .OrderBy(static b => b.Building.CityScore)
            .ThenBy(b => planner.HarmAround(new TileCoordinates(b.Place), building))
            .ThenByDescending(b => b.Building.ZoneData!.Type == zone)
            .FirstOrDefault();
        if (least.Tile is null || 2 * least.Building.CityScore > building.CityScore)
        {
            return false;
        }

        var tile = new TileData(building.id, least.Place) { Rotation = least.Tile.Rotation };
        Plan.StoreBuilding(least.Place, null);
        Plan.PlaceBuildingFromStorage(new TileCoordinates(least.Place), tile, null);
        return true;
    }

    /// <summary>The same for a large building: the least that stand side by side go into the storage.</summary>
    private bool MakeRoom(ProtoBuilding building)
    {
        var footprint = Footprint.Of(building, rotation: 0);
        var lot = Board.Buildings
            .Select(i => footprint.TilesFrom(i).Select(static t => t.Index).ToArray())
            .Where(lot => lot.All(CanClear))
            .MinBy(lot => lot.Sum(ScoreAt));
        if (lot is null || 2 * lot.Sum(ScoreAt) > building.CityScore)
        {
            return false;
        }

        foreach (var place in lot.Where(i => !Board.Get(i)!.IsEmpty))
        {
            Plan.StoreBuilding(place, null);
        }

        return PlaceOne(building);

        bool CanClear(int index) => Board.Get(index) is { IsUnderConstruction: false } tile && Board.Land.IsUnlocked(index)
            && (tile.IsEmpty || ProtoBuilding.Find(database, tile.Id) is { Storable: true, ConstructionData: { X: 1, Z: 1 } });

        int ScoreAt(int index) => ProtoBuilding.Find(database, Board.Get(index)!.Id)!.CityScore;
    }

    private string[] FindPayableMerges()
    {
        var coins = Blob.Wallet.GetCurrency(Currencies.Coin).GetAmount();
        return
        [
            .. Board.FindMergeableBuildings(long.MaxValue)
                .Select(i => Board.Get(i)!.Id!)
                .Distinct()
                .Where(id => MergeTiles.GetMergeCost(database, Blob, id, 2) <= coins),
        ];
    }

    /// <summary>The dearest merge that can be paid, or any. What grows stands near the middle.</summary>
    private bool Merge()
    {
        var kinds = FindPayableMerges();
        if (kinds.Length == 0)
        {
            return false;
        }

        Weigh(kinds);
        var kind = random.Next(2) == 0 ? kinds[^1] : kinds[random.Next(kinds.Length)];
        var tiles = Board.GetTilesById(kind)!.Where(i => !Board.Get(i)!.IsUnderConstruction).OrderBy(TownPlanner.DistanceFromMiddle).ToArray();
        var group = new List<int>();
        MergeTiles.FindMergeTargets(database, Blob, Land.HomeCity, new(tiles[^1]), new(tiles[0]), null, [], group, [], ignoreWallet: false);
        if (group.Count == 0)
        {
            return false;
        }

        Plan.Merge(tiles[^1], tiles[0], group, null);
        merges++;
        Note("first merge");
        return true;
    }
}
