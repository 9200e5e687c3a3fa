using System.Numerics;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Journeys to other cities: whatever happens there or on the way, the player is home afterwards, and nothing is lost.</summary>
public sealed class VisitTests : IDisposable
{
    private const long Friend = 77;

    private CityFolder folder = new(PlayedCity.Day4);
    private HeadlessHost host = null!;

    public VisitTests() => Start();

    private static ModelRoot Game => ModelRoot.Instance;

    private static PlayerBlob Player => LocalPlayerInfo.Instance.Blob;

    private static bool IsGuest => ToDoList.Controller is VisitController { EnabledUI: null };

    private static int Coins => Player.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount();

    /// <summary>On the card that is on top. The main button's are the last.</summary>
    private static IEnumerable<string> Words => PlayedGame.Top!.EnabledUI!.First().SceneObject.GetAllBelow<Label>().Select(static label => label.Text);

    private static ProtoNpcCity Elvary => Game.ProtoDB.GetDataByTypeAndId<ProtoNpcCity>("npc_elvary")!;

    /// <summary>Each part of the HUD that is there, and how high. Sideways they make room for their numbers.</summary>
    // A plate comes whenever a task is complete.
    private static string Hud => string.Join('\n', UIContext.Instance.HUDRoot!.GetAllBelow<HUDTween>()
        .Where(static part => part.SceneObject.Name != "Plate")
        .Select(static part => $"{part.SceneObject.Name} {part.Transform.LocalPosition.Y} {part.SceneObject.Get<CanvasGroup>()?.Alpha}").Order());

    public void Dispose()
    {
        host.Dispose();
        folder.Dispose();
    }

    /// <summary>But for the coins: what the streets have earned right before each of them is in the purse, and what the city earns meanwhile.</summary>
    [Fact]
    public void FiftyVisitsLeaveEverythingAsItWas()
    {
        const int Visits = 50;
        const int Earned = 10;
        VisitElvary();
        var (before, coins, begun, memory) = (Describe(), Coins, Game.TimeContext.UtcNow, 0L);
        for (var visit = 0; visit < Visits; visit++)
        {
            Game.CitySim.GrantCurrency(CollectCityCurrency.CollectReason.NORMAL, PlayerBlob.CurrencyCoinId, Earned);
            VisitElvary();
            if (visit == 9)
            {
                memory = Measure();
            }
        }

        var gain = Coins - coins;
        var meanwhile = Player.Cities["city_0"].AverageCurrencyPerHour[PlayerBlob.CurrencyCoinId] * (Game.TimeContext.UtcNow - begun).TotalHours;
        Assert.InRange(gain, (Visits * Earned) + 1, (Visits * Earned) + meanwhile);
        Assert.Equal(before, Describe(gain));
        Assert.InRange(Measure(), 0, memory * 1.02);

        static long Measure() => GC.GetTotalMemory(forceFullCollection: true);
    }

    /// <summary>Even when the player closes the panel as soon as he has seen the new level.</summary>
    [Fact]
    public void AHeroKeepsTheLevelThatThePlayerHasSeen()
    {
        // There some have risen, and nobody has looked.
        Dispose();
        folder = new(PlayedCity.Week4);
        Start();
        Game.CitySim.Unpause();
        var hero = PlayedGame.RisenHero;
        var (number, level) = (hero.Data.Number, hero.Data.Level);
        hero.SetActiveActions(null);
        ((CitizenViewModel)hero.View!).Inspect();
        host.StepUntil(() => hero.CurrentLevel == level);
        PlayedGame.CloseAll(() => host.StepSeconds(0.5));

        VisitElvary();
        var returned = Game.CitySim.Heroes.Single(h => h.Data.Number == number);
        Assert.Equal((level, level), (returned.Data.Level, returned.CurrentLevel));
    }

    /// <summary>A town that isn't there, one that can't be read, one with a house beyond every board, one without that city, and no network.</summary>
    [Theory]
    [InlineData(null, "city_0", true)]
    [InlineData("{\"Cities\":{\"city_0\":[", "city_0", true)]
    [InlineData("{\"Cities\":{\"city_0\":{\"citytiles\":{\"65536\":{\"n\":\"BuildingHomeBasic_1\"}}}}}", "city_0", true)]
    [InlineData("Elvary", "city_9", true)]
    [InlineData("Elvary", "city_0", false)]
    public void WhereNoWayLeadsThePlayerIsHomeAgain(string? town, string city, bool hasNetwork)
    {
        Found(town);
        var before = Describe();
        LocalHome.Instance.Services.IsReachable = hasNetwork;
        VisitController.Show(Friend, city);
        host.StepUntil(static () => ToDoList.Controller is null);
        host.StepSeconds(1);
        Assert.Equal(before, Describe());
    }

    /// <summary>The friend's stadium has the experience for its next level. A tap would raise what stands there at home.</summary>
    [Fact]
    public void AGuestRaisesNoBuilding()
    {
        Found("""
            {"Cities":{"city_0":{"citytiles":{
            "30332":{"n":"BuildingStadiumSoccer_1","s":30332,"x":20},"30333":{"o":"Z","n":"BuildingStadiumSoccer_1","s":30332},
            "30588":{"o":"X","n":"BuildingStadiumSoccer_1","s":30332},"30589":{"o":"XZ","n":"BuildingStadiumSoccer_1","s":30332}}}}}
            """);
        VisitController.Show(Friend, "city_0");
        host.StepUntil(static () => IsGuest);
        host.StepSeconds(1);
        Assert.False(Assert.Single(Engine.Scenes.FindComponents<TapUpgradeXp>()).IsReady);
    }

    /// <summary>The season's tasks lead there, and it closes behind the player.</summary>
    [Fact]
    public void AScreenThatClosesMeanwhileBringsNothingOfHome()
    {
        Authoring.Screens.Samples.ShowSeason(points: 0);
        host.StepSeconds(1);
        var season = Assert.IsType<BattlePassDialogController>(ToDoList.Controller);
        VisitController.Show(Elvary);
        host.StepUntil(static () => IsGuest);
        season.Close();
        host.StepSeconds(1);
        Assert.False(HUDTween.Showing("TeamButton"));

        // Escape goes one step back here too.
        host.Player.Strike(Key.Escape);
        host.StepUntil(static () => ToDoList.Controller is null);
        host.StepSeconds(1);
        Assert.True(HUDTween.Showing("TeamButton"));
    }

    [Fact]
    public void AGuestSeesAllOfHisHudInEveryWindow()
    {
        VisitController.Show(Elvary);
        host.StepUntil(static () => IsGuest);
        var mistakes = new List<string>();
        foreach (var (width, height) in new[] { (1280, 720), (800, 600), (720, 1280), (3840, 2160), (600, 1300) })
        {
            host.Resize(width, height);
            host.StepSeconds(1);
            mistakes.AddRange(ScreenCheck.FindMistakes(UIContext.Instance.VisitBar!).Select(m => $"{width} x {height}: {m}"));
        }

        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    /// <summary>Or the player would look for that town at every start.</summary>
    [Fact]
    public void WhatWasWonInATownThatIsGoneIsCollectedAtHome()
    {
        const string MinigameId = "PachinkoVisit";
        host.Run(static () => Game.TransactionProcessor.CommitAsync(
            new SetMinigameResult(Friend, GameboardModel.HomeCityId, MinigameId, [new MinigameResult { id = PlayerBlob.CurrencyCoinId, amount = 50 }])));
        VisitController.Show(Friend, GameboardModel.HomeCityId, MinigameId);
        host.StepUntil(static () => PlayedGame.Top is CollectMinigameDialogControllerVisit);
        Assert.False(GameboardModel.Instance.Visiting);
    }

    [Fact]
    public void AFriendsCityIsVisitedAndHearsOfALike()
    {
        Found("Elvary");
        VisitController.Show(Friend, GameboardModel.HomeCityId);
        host.StepUntil(static () => IsGuest);
        host.StepSeconds(1);
        Assert.Equal(GameboardModel.VisitModeType.Neighbor, GameboardModel.Instance.VisitMode);

        var house = new TileCoordinates(GameboardModel.Instance.Buildings.First(static i => Eyes.PointOn(new TileCoordinates(i)) is { Y: > 300 }));
        var heart = HeadlessInput.Find(Eyes.Find("VisitHeart"));
        host.Player.Drag(heart, Eyes.At(GameboardModel.Instance.Roads.First(static r => Eyes.At(r) is { X: > 300 and < 900, Y: > 300 and < 600 } p && Eyes.FindTop(p)?.GetAbove<BuildingViewModel>() is null)));
        Assert.True(HUDTween.Showing("likeError"));
        Assert.Null(ToDoList.Find<VisitController>()!.EmojiHandle!.GetEmojiCoord());
        host.StepSeconds(1);
        host.Player.Drag(heart, Eyes.PointOn(house)!.Value);
        host.StepSeconds(1);
        Assert.Equal(house, ToDoList.Find<VisitController>()!.EmojiHandle!.GetEmojiCoord());
        GoHome();

        var log = host.Run(() => ClientPackages.Instance.Storage.Service.GetBlob(
            VisitCity.GetVisitBlobId(new Pid(Friend), GameboardModel.HomeCityId, Game.TimeContext.UtcNow), BlobType.Append));
        Assert.Contains("like", log.Blob!.Blob!, StringComparison.Ordinal);
        Assert.Contains(Friend, Player.LastVisitTimes.Keys);
    }

    /// <summary>On the tree beside the panel, and on the hall with the game. A click leaves it there, and the game can be played.</summary>
    [Fact]
    public void AHeartGoesOnAnythingThatIsBuiltAndLeavesTheSignsFree()
    {
        host.Run(static () => Authoring.Screens.Gift.Give(static () => Player.PlayerName.Value = "Maple Harbor"));
        VisitController.Show(Elvary);
        host.StepUntil(static () => IsGuest);
        host.StepSeconds(2);
        var handle = ToDoList.Find<VisitController>()!.EmojiHandle!;
        var pin = GuitarPick.All.Single(static pin => pin.SceneObject.GetBelow<MinigameGuitarPickViewModel>() is not null);
        var hall = pin.Owner!.Transform.ToTileCoordinates();
        var tree = new TileCoordinates(GameboardModel.Instance.City.Value!.TileDict.Where(static t => t.Value.Id == "BuildingGiantTree").MinBy(t => Vector2.Distance(Eyes.At(new TileCoordinates(t.Key)), HeadlessInput.Find(handle.SceneObject))).Key);
        foreach (var liked in (TileCoordinates[])[tree, hall])
        {
            host.Player.Drag(HeadlessInput.Find(handle.SceneObject), Eyes.PointOn(liked)!.Value);
            host.StepSeconds(1);
            host.Player.Tap(handle.SceneObject);
            host.StepSeconds(0.5);
            Assert.Equal((EmojiHandleViewModel.State.PLACED, liked), (handle.GetState, handle.GetEmojiCoord()!.Value));
            Assert.False(pin.LiesOver(handle.Signature!));
        }

        host.Player.Tap(pin.Content!);
        host.StepSeconds(1);
        Assert.IsType<MinigameController>(PlayedGame.Top);
    }

    /// <summary>Two ways lead to Elvary: as a friend's city, and as the game's own. She is one person.</summary>
    [Fact]
    public void AHeartStaysWhereItWasGivenAndOneComesBack()
    {
        VisitController.Show(Elvary.PlayerId, GameboardModel.HomeCityId);
        host.StepUntil(static () => IsGuest);
        var house = new TileCoordinates(GameboardModel.Instance.Buildings.First());
        ToDoList.Find<VisitController>()!.SendLike(house, "like");
        GoHome();
        host.StepUntil(static () => GameboardModel.Instance.VisitData.Count > 0);
        Assert.Equal(Elvary.PlayerId, Assert.Single(Assert.Single(GameboardModel.Instance.VisitData).Value).Visitor);

        VisitController.Show(Elvary);
        host.StepUntil(static () => IsGuest);
        host.StepSeconds(1);
        Assert.Equal(EmojiHandleViewModel.State.COOLDOWN, ToDoList.Find<VisitController>()!.EmojiHandle!.GetState);
        Assert.Equal([house.index], new GivenHearts().GetTileIndices());
        Assert.Contains(GuitarPick.All, pin => pin.Owner?.Transform.ToTileCoordinates() == house);
    }

    /// <summary>By a signal, or by a power cut. Until then he may carry it to another building.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AHeartIsGivenOnceEvenWhenTheGameEndsDuringTheVisit(bool isCut)
    {
        VisitController.Show(Elvary);
        host.StepUntil(static () => IsGuest);
        host.StepSeconds(2);
        var handle = ToDoList.Find<VisitController>()!.EmojiHandle!.SceneObject;
        var houses = GameboardModel.Instance.Buildings.Where(static i => Eyes.PointOn(new TileCoordinates(i)) is { X: > 300 and < 900, Y: > 300 and < 600 }).Take(2).ToArray();
        foreach (var house in houses)
        {
            host.Player.Drag(HeadlessInput.Find(handle), Eyes.PointOn(new TileCoordinates(house))!.Value);
            host.StepSeconds(0.5);
        }

        if (isCut)
        {
            host.Run(static () => Game.TransactionProcessor.GetSuspendStateAsync());
            using var cut = folder;
            folder = new(PlayedCity.Day4);
            CityFolder.Copy(cut.Path, folder.Path);
            host.Dispose();
        }

        for (var start = 0; start < 2; start++)
        {
            host.Dispose();
            Start();
            VisitController.Show(Elvary);
            host.StepUntil(static () => IsGuest);
            host.StepSeconds(1);
            Assert.Equal(EmojiHandleViewModel.State.COOLDOWN, ToDoList.Find<VisitController>()!.EmojiHandle!.GetState);
            Assert.Equal([houses[1]], new GivenHearts().GetTileIndices());
            Assert.Equal(1, Player.VisitNum);
            GoHome();
            Assert.Single(GameboardModel.Instance.VisitData);
        }
    }

    [Fact]
    public void AHeartInTheHandOfWhoLeavesIsGivenOnce()
    {
        VisitController.Show(Elvary);
        host.StepUntil(static () => IsGuest);
        host.StepSeconds(2);
        host.Player.Press(HeadlessInput.Find(ToDoList.Find<VisitController>()!.EmojiHandle!.SceneObject));
        host.Player.Move(GameboardModel.Instance.Buildings.Select(static i => Eyes.PointOn(new TileCoordinates(i))).First(static p => p is { X: > 300 and < 900, Y: > 300 and < 600 })!.Value);
        host.Player.Strike(Key.Escape);
        host.Player.Lift();
        host.StepUntil(static () => ToDoList.Controller is not VisitController);
        host.StepSeconds(1);
        Assert.Equal(1, Player.VisitNum);

        host.Dispose();
        Start();
        Assert.Equal(1, Player.VisitNum);
    }

    /// <summary>Also her game is one, from the list of games and from the pin over her hall.</summary>
    [Fact]
    public void TheListNamesWhatElvarysBoardPays()
    {
        var row = new SceneObject("Row").Add<ChatMessageViewModel>();
        row.Initialize(null, ChatMessage.Of(Elvary.PlayerId));
        var named = row.PlayButtonIcons.Order().ToArray();
        VisitController.Show(Elvary);
        host.StepUntil(static () => IsGuest);
        ToDoList.Find<VisitController>()!.PlayMinigame();
        Assert.Equal(named, ReadBoard());
        PlayedGame.Close(() => host.StepSeconds(1));
        GoHome();

        row.PlayTeamGame();
        Assert.Equal(named, ReadBoard());

        IEnumerable<string> ReadBoard()
        {
            host.StepUntil(static () => PlayedGame.Top is MinigameController);
            host.StepSeconds(1);
            return PlayedGame.Top!.EnabledUI!.First().SceneObject.GetAllBelow<MinigameCollisionSphere>().Select(static peg => peg.Shape.Currency)
                .Where(static id => id != PlayerBlob.Inventory_Rep_ID)
                .Select(static id => Game.ProjectMonitoringSystem.CountUseless(id, 1) > 0 ? PlayerBlob.CurrencyCoinId : id).Distinct()
                .Select(static id => Game.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(id)!.FontSprite!).Order().ToArray();
        }
    }

    /// <summary>From the pin over her hall to the purse. The player stops in between, and is brought back to the game.</summary>
    [Fact]
    public void AGameAtTheNeighboursIsPlayedToItsEnd()
    {
        VisitController.Show(Elvary);
        host.StepUntil(static () => IsGuest);
        host.StepSeconds(2);
        host.Player.Tap(GuitarPick.All.Single(static pin => pin.SceneObject.GetBelow<MinigameGuitarPickViewModel>() is not null).Content!);
        host.StepSeconds(1);
        Assert.IsType<MinigameController>(PlayedGame.Top);
        host.Player.Tap(new Vector2(640, 300));
        host.StepSeconds(0.5);

        host.Dispose();
        Start(closesAll: false);
        while (PlayedGame.Top is not MinigameController)
        {
            (PlayedGame.Top as ModalController)?.Close();
            host.StepSeconds(1);
        }

        Assert.True(GameboardModel.Instance.Visiting);
        while (PlayedGame.Top is MinigameController)
        {
            host.Player.Tap(new Vector2(640, 300));
            host.StepSeconds(0.5);
        }

        host.StepUntil(static () => IsGuest);
        GoHome();
        var card = Assert.IsType<CollectMinigameDialogControllerVisit>(PlayedGame.Top).EnabledUI!.First().SceneObject;
        host.StepSeconds(0.5);
        var (won, coins) = (card.GetAllBelow<CollectScore>().FirstOrDefault(static row => row.GetSprite == "icon_Coin")?.GetAmount ?? 0, Coins);
        card.GetBelow<CollectViewModel>()!.OnCollect();
        host.StepSeconds(6);
        Assert.Null(PlayedGame.Top);
        Assert.Empty(Player.Minigames);
        Assert.Empty(Player.Cities[GameboardModel.HomeCityId].MinigameHosts);
        Assert.Equal(coins + won, Coins);
    }

    /// <summary>A project that is completed takes all its stars with it, so a large win may wait until then. One that brings the last stars is taken first.</summary>
    [Fact]
    public void AWinThatAProjectCantUseWaitsForTheNextOne()
    {
        // There one lacks nothing but stars.
        Dispose();
        folder = new(PlayedCity.Hour1);
        Start();
        var project = Game.ProjectMonitoringSystem.Projects.Values.First(static p => p is { MeetsCityScoreRequirement: true, State: not ProjectMonitoringSystem.ProjectScheduleState.LOCKED });
        var (stars, won) = (project.ItemId!, 29);
        host.Run(static () => Authoring.Screens.Gift.Give(Player.BattlePassSeasonData.DailyTasks.Clear));
        Win(project.Project!.Points - 3 - Player.Wallet.GetCurrency(stars).GetAmount());
        host.Run(() => Game.TransactionProcessor.CommitAsync(new AcknowledgeMinigameResult(GameboardModel.HomeCityId, Elvary.MinigameId, Game.TimeContext.UtcNow)));
        Win(won);
        CollectMinigameDialogControllerVisit.Show(1, GameboardModel.HomeCityId, Elvary.MinigameId!);
        host.StepSeconds(1);
        Assert.Contains(Words, static text => text.EndsWith("needs 3. Others become coins", StringComparison.Ordinal));
        Assert.Equal("Collect", Words.Last());
        PlayedGame.Top!.EnabledUI!.First().SceneObject.GetBelow<CollectViewModel>()!.OnCollect();
        host.StepSeconds(6);
        Assert.Equal(ProjectMonitoringSystem.ProjectScheduleState.COMPLETE, project.State);
        Win(won);

        // Also who ends the program finds the card again, at home.
        host.Dispose();
        Start(closesAll: false);
        while (PlayedGame.Top is not CollectMinigameDialogControllerVisit)
        {
            (PlayedGame.Top as ModalController)?.Close();
            host.StepSeconds(1);
        }

        Assert.False(GameboardModel.Instance.Visiting);
        host.StepSeconds(0.5);
        Assert.Empty(ScreenCheck.FindMistakes(PlayedGame.Top!.EnabledUI!.First().SceneObject));
        Assert.Contains(Words, static text => text.EndsWith("is full. They become coins", StringComparison.Ordinal));
        Assert.Equal("Later", Words.Last());
        host.Player.Tap(PlayedGame.Top!.EnabledUI!.First().SceneObject.GetAllBelow<Label>().Single(static l => l.Text == "Later").SceneObject);
        host.StepSeconds(2);
        Assert.Null(PlayedGame.Top);
        Assert.Equal(won, Player.Minigames[Elvary.MinigameId!][stars].Value);

        host.Run(() => Game.TransactionProcessor.CommitAsync(new CompleteProject(project.Schedule.id, project.Project!.id, Game.TimeContext.UtcNow)));
        host.StepUntil(static () => PlayedGame.Top is CollectMinigameDialogControllerVisit);
        host.StepSeconds(0.5);
        PlayedGame.Top!.EnabledUI!.First().SceneObject.GetBelow<CollectViewModel>()!.OnCollect();
        host.StepSeconds(6);
        Assert.Equal(won, Player.Wallet.GetCurrency(stars).GetAmount());

        void Win(int amount) => host.Run(() => Game.TransactionProcessor.CommitAsync(new SetMinigameResult(
            1, GameboardModel.HomeCityId, Elvary.MinigameId, [new MinigameResult { id = stars, amount = amount }, new MinigameResult { id = Minigame.UsedBallsKey, amount = 5 }])));
    }

    [Fact]
    public void AGameCallsBackToTheTownInWhichItWasBegun()
    {
        var mila = Game.ProtoDB.GetDataByTypeAndId<ProtoNpcCity>("npc_mila")!.PlayerId;
        VisitController.Show(mila, GameboardModel.HomeCityId, Elvary.MinigameId);
        host.StepUntil(static () => PlayedGame.Top is MinigameController);
        host.StepSeconds(1);
        host.Player.Tap(new Vector2(640, 300));
        host.StepSeconds(0.5);

        host.Dispose();
        Start(closesAll: false);
        host.StepUntil(static () => PlayedGame.Top is MinigameController);
        Assert.Equal(mila, ToDoList.Find<VisitController>()!.Host);
    }

    /// <summary>While the clouds close, while they are closed, in her town, and on the way home.</summary>
    [Fact]
    public void WhereverTheProgramIsEndedTheNextStartIsAtHome()
    {
        var hud = Hud;
        foreach (var seconds in (double[])[0.2, 1, 3, 3.3, 4.2])
        {
            VisitController.Show(Elvary);
            for (var end = Clock.Game + seconds; Clock.Game < end;)
            {
                host.Step();
                if (Clock.Game >= end - seconds + 3)
                {
                    ToDoList.Find<VisitController>()?.TryExit();
                }
            }

            host.Dispose();
            Start();
            host.StepSeconds(1);
            Assert.False(GameboardModel.Instance.Visiting);
            Assert.Same(Player.Cities[GameboardModel.HomeCityId], GameboardModel.Instance.City.Value);
            Assert.Equal(hud, Hud);
        }
    }

    /// <summary>What the player has and sees.</summary>
    private static string Describe(int coinsSince = 0)
    {
        var board = GameboardModel.Instance;
        var city = Player.Cities[GameboardModel.HomeCityId];
        Assert.Same(city, board.City.Value);
        var purse =
            from money in Player.Wallet.GetAllCurrencies()
            let since = money.Currency.id == PlayerBlob.CurrencyCoinId ? coinsSince : 0
            orderby money.Currency.id
            select $"{money.Currency.id}: {money.GetAmount() - since}, shown as {board.GetWalletCurrency(money.Currency).GetAmount() - since}";
        var tiles = city.TileDict.Select(static t => $"{t.Key} {t.Value.Id} {t.Value.Rotation}").Order();
        return string.Join('\n', [$"{board.VisitMode} {board.CityScore.Value} {board.Population.Value}", GameboardCameraSystem.Instance.FocusPoint.Value.ToString(), Hud, .. purse, .. tiles]);
    }

    private void VisitElvary()
    {
        VisitController.Show(Elvary);
        host.StepUntil(static () => IsGuest);
        GoHome();
    }

    private void GoHome()
    {
        host.StepSeconds(0.5);
        host.Player.Tap(Eyes.Find("VisitHome"));
        host.StepUntil(static () => ToDoList.Controller is not VisitController);
        host.StepSeconds(1);
    }

    /// <summary>A friend's saved game: Elvary's, or any text.</summary>
    private void Found(string? town)
    {
        if (town is not null)
        {
            var text = town == "Elvary" ? Elvary.Blob! : town;
            host.Dispose();
            var storage = new LocalStorage(new LocalStorageFiles(Path.Combine(folder.Path, "services"), new Quarn.Core.Util.FileSystem()));
            storage.CreateBlob(new BlobId(new Pid(Friend), PlayerBlob.GetBlobNameForBlobType(PlayerBlobType.Full)), BlobType.Regular, text);
            storage.Save();
            Start();
        }
    }

    private void Start(bool closesAll = true)
    {
        host = new HeadlessHost(dataFolder: folder.Path) { FrameSeconds = 0.04 };
        PlayedGame.Begin(() => host.Step());
        if (closesAll)
        {
            PlayedGame.CloseAll(() => host.StepSeconds(1));
        }

        // Each look at the own streets would earn something. And who has never banked anything is asked to at each homecoming.
        Game.CitySim.Pause();
        Game.CitySim.GrantCurrency(CollectCityCurrency.CollectReason.NORMAL, PlayerBlob.CurrencyCoinId, 1);
        Game.CitySim.CollectAccumulatedGold();
        host.StepSeconds(0.5);
    }
}
