using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>What screens show when they are looked at: things of the game that runs.</summary>
internal static class Samples
{
    /// <summary>On land that a sign offers; before the first sign stands, on any closed land. The game itself builds nothing there.</summary>
    public static TileCoordinates HomeOnLockedLand
    {
        get
        {
            var land = ModelRoot.Instance.LandSubdivisionSystem;
            var offered = land.GetActiveSignSubdivisions().SelectMany(static s => s.Tiles!).Select(static t => t.ToTileCoordinates());
            var place = offered.Concat(land.IndexSubdivisionMap.Keys.Where(i => !land.IsUnlocked(i)).Select(static i => new TileCoordinates(i))).First(t => !land.IsActiveSign(t));
            Gift.Put(place, new TileData("BuildingHomeBasic_1", place.index)).LogExceptions();
            return place;
        }
    }

    public static TileCoordinates Home => FindBuilding(ZoneType.HOME);

    public static TileCoordinates Shop => FindBuilding(ZoneType.SHOP);

    /// <summary>A closed box on free land.</summary>
    public static TileCoordinates MysteryBox
    {
        get
        {
            var game = ModelRoot.Instance;
            if (game.GameboardModel.MysteryBoxBuildings.Count > 0)
            {
                return new TileCoordinates(game.GameboardModel.MysteryBoxBuildings.First());
            }

            var place = game.GameboardModel.Empty.First(game.LandSubdivisionSystem.IsUnlocked);
            Gift.Put(place, new TileData(Buildings.MysteryBox, place.index) { CreatedAt = game.TimeContext.UtcNow }).LogExceptions();
            return place;
        }
    }

    public static ProtoSubdivision SpecialParcel =>
        ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoSubdivision>().First(static p => p.LandType == SubdivisionType.Premium);

    public static ProtoProject Project => ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoProject>().First();

    public static ProtoProjectSchedule Schedule => ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoProjectSchedule>().First();

    /// <summary>He has something to offer.</summary>
    public static CitizenViewModel HeroInTheStreet
    {
        get
        {
            var sim = ModelRoot.Instance.CitySim;
            var hero = sim.Heroes.FirstOrDefault() ?? sim.Welcome(new CitizenData { Id = Hero })!;
            hero.View ??= sim.Stage!.Show(hero);
            hero.SetActiveActions([.. hero.AllHeroActions.Take(2)]);
            return (CitizenViewModel)hero.View!;
        }
    }

    public static Dictionary<ProtoCurrency, int> Payment =>
        new[] { Currencies.Coin, Currencies.Cash }.ToDictionary(static id => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(id)!, static _ => 1_000_000);

    public static ProtoQuest Quest => ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoQuest>().First();

    public static string Hero => ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoCitizen>().First(static c => c.Type == CitizenType.HERO).id;

    /// <summary>The lesson about projects brings the points for the first one.</summary>
    public static void ShowReadyProject()
    {
        var game = ModelRoot.Instance;
        game.TransactionProcessor.CommitAsync(new CompleteFTUE("FTUEInitial5", game.TimeContext.UtcNow)).LogExceptions();
        EnhancementDialogController.Show(Schedule);
    }

    /// <summary>Nothing more, while the page waits for another screen.</summary>
    public static void ShowNextProject()
    {
        EnhancementDialogController.Show(Schedule);
        UIContext.Instance.PanelRoot!.GetAllBelow<EnhancementContentViewModel>().Find(static p => p.ProjectScheduleId == Schedule.id)?.StartPreviewProject();
    }

    public static void ShowLevelUp()
    {
        var (database, board) = (ModelRoot.Instance.ProtoDB, ModelRoot.Instance.GameboardModel);
        var from = database.GetDataByTypeAndId<ProtoBuilding>("BuildingPark_2")!;
        BuildingLevelUpDialogController.Show(from, from.GetUpgradeTo(database)!, new TileCoordinates(board.Buildings.First()), null);
    }

    public static void PlanRoads()
    {
        BuildAllController.Show();
        var (plan, board) = (BuildModeModel.Instance, ModelRoot.Instance.GameboardModel);
        foreach (var tile in board.Empty.Where(board.Land.IsUnlocked).Take(4))
        {
            plan.Set(tile, new TileData(Buildings.Road, 0) { Rotation = 0 });
        }

        plan.Erase(new TileCoordinates(board.GetTilesById(Buildings.Road)!.First()), doVfx: false);
    }

    public static void ShowMessageOfTheDay()
    {
        ModelRoot.Instance.ProtoDB.GetSetting(Spirefold.Settings.Motd)!.stringValue = """
            {"HeaderTextID": "Post for you", "BodyTextID": "People from all over the country write that they would love to live in your city.", "ButtonTextID": "Build on"}
            """;
        MotdDialogController.Show();
    }

    public static void ShowNeighbours(SocialPanelViewModel.PanelType tab)
    {
        MeetNeighbours(0, 700);
        SocialButtonViewModel.Instance?.LastPanel = tab;
        SocialPanelController.Show();
    }

    public static void ShowContestResult(bool wins) => ToDoList.Add(new ContestResultsDialogController(MeetNeighbours(-1, wins ? 5_000 : 600)));

    public static ProtoStoreEntry StoreEntry(string id) => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>(id)!;

    public static void GivePacks() => Gift.Give(static () =>
    {
        var packs = LocalPlayerInfo.Instance.Blob.LootPacks;
        (packs["pack_wood"], packs["pack_silver"]) = (1, 2);
    }).LogExceptions();

    /// <summary>What a lucky player finds.</summary>
    public static void OpenCrate(string id)
    {
        var pack = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoLootPack>(id)!;
        ToDoList.Add(new GrantResultController(
            [
                Find(ProtoGrantResult.Type.Building, "BuildingHomeBasic_1", 2),
                Find(ProtoGrantResult.Type.Building, "BuildingGazebo", 1),
                Find(ProtoGrantResult.Type.Building, "BuildingHomeDuck_1", 1),
                Find(ProtoGrantResult.Type.Hero, Hero, 1),
                Find(ProtoGrantResult.Type.Currency, Currencies.Cash, 15),
                Find(ProtoGrantResult.Type.Building, "BuildingShopFood_2", 1),
            ],
            GameHelper.NameOf(pack.Name),
            pack.Icon));

        static ProtoGrantResult Find(ProtoGrantResult.Type type, string id, int amount) => new() { GrantType = type, Id = id, Amount = amount };
    }

    /// <summary>A contest in which the player has so many points, as far as this screen knows.</summary>
    private static int MeetNeighbours(int contestsLater, int points)
    {
        var players = ModelRoot.Instance.PlayerNameCache;
        foreach (var resident in ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoNpcCity>())
        {
            players.AddPlayer(resident.PlayerId);
        }

        var contest = players.GetContest(players.GetContest().contestNum + contestsLater);
        contest.UpdatePlayer(LocalPlayerInfo.Instance.Pid.Value.Value, points);
        return contest.contestNum;
    }

    /// <summary>A season that has gone on for some days, with something to take.</summary>
    public static void ShowSeason(int points, bool showsTasks = false)
    {
        Gift.Give(() => BeginSeason(points)).LogExceptions();
        BattlePassDialogController.Show();
        if (showsTasks)
        {
            Scenes.FindComponents<BattlePassDialogViewModel>().FirstOrDefault()?.ShowTasksTab();
        }
    }

    /// <param name="points">Those of all steps before the last are taken already.</param>
    public static void BeginSeason(int points)
    {
        var game = ModelRoot.Instance;
        var (database, blob) = (game.ProtoDB, LocalPlayerInfo.Instance.Blob);
        var season = database.EnumerateDataByType<ProtoBattlePassSeason>().First();
        var opening = database.GetDataByTypeAndId<ProtoFTUE>("FTUEBattlePass")!;
        foreach (var lesson in database.EnumerateDataByType<ProtoFTUE>().Where(l => l.startLevel <= opening.startLevel))
        {
            blob.CompletedFTUEs.Add(lesson.id);
        }

        BattlePassSeasonHelper.StartSeason(database, blob, game.TimeContext.UtcNow, season);
        blob.Wallet.GetCurrency(Currencies.BattlePassPoint).IncrementFreeAmount(points, null, ignoreMax: true);
        var data = blob.BattlePassSeasonData;
        data.LastSeenProgress.Value = points;
        foreach (var tier in BattlePassSeasonHelper.FindTiersForSeason(database, season).Where(t => t.PointRequirement <= points).SkipLast(1))
        {
            data.SetTierFlag(tier.id, BattlePassSeasonData.TierFlag.FreeCollected);
        }

        // Not one that measures a total: the city would have to have grown too.
        foreach (var task in (BattlePassTaskData[])[data.DailyTasks.First(static t => t.StartAmount == 0), data.SeasonTasks.First(static t => t.StartAmount == 0)])
        {
            task.Progress.Value = task.Requirement;
        }
    }

    private static TileCoordinates FindBuilding(ZoneType type)
    {
        var board = ModelRoot.Instance.GameboardModel;
        return new TileCoordinates(board.GetTilesByType(type).First(i => board.Land.IsUnlocked(i) && board.Get(i) is { Offset: TileReference.O, IsUnderConstruction: false }));
    }
}
