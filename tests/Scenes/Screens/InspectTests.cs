using System.Numerics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A look into the simulated player's buildings.</summary>
public sealed class InspectTests
{
    [Fact]
    public void ALookLeavesNoTraceHoweverItEnds()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        Action[] ends =
        [
            () => host.Player.Strike(Key.Escape),
            static () => GameboardInputSystem.Instance.PointerClicked(FindBuildings().Last().Tile),
            static () => GameboardInputSystem.Instance.PointerClicked(GameboardModel.Instance.Empty.First(static t => !LandSubdivisionSystem.Instance.IsUnlocked(t))),
            static () => GameboardInputSystem.Instance.PointerClicked(new TileCoordinates(GameboardModel.Instance.CityDimensions.MinX - 9, 0)),
            static () => Panel.OnCloseButton(),
            static () => ((ModalController)ToDoList.Controller!).Exit(),
        ];
        foreach (var ((_, tile), end) in FindBuildings().Zip(ends))
        {
            GameboardInputSystem.Instance.Inspect(tile);
            host.StepSeconds(1.5);
            Assert.InRange(Panel.GetCards.Count, 1, 3);
            Assert.False(HUDTween.Showing("BuildButton"));
            Assert.Contains(GuitarPick.All, IsMarker);

            end();
            host.StepSeconds(1);
            Assert.Null(ToDoList.Controller);
            Assert.Null(GameboardInputSystem.Instance.inspectCoords.Value);
            Assert.True(HUDTween.Showing("BuildButton"));
            Assert.Equal(0, GameboardCameraSystem.Instance.ExtraZoom.Value);
            Assert.Equal(0, GameboardCameraSystem.Instance.Offset.Value.Length(), 0.001f);
            Assert.DoesNotContain(GuitarPick.All, IsMarker);
            Assert.Empty(UIContext.Instance.BuildingRoot!.Transform.Children);

            // Neither it nor what stood before it keeps another look.
            AssertUsualLooks();
        }
    }

    [Fact]
    public void ABuildingThatTurnsIsStillLookedAt()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        var tile = FindBuildings().First().Tile;
        var before = GameboardModel.Instance.Get(tile.index)!.Rotation;
        GameboardInputSystem.Instance.Inspect(tile);
        host.StepSeconds(1);
        GuitarPick.All.First(IsMarker).SceneObject.GetBelow<InspectBuildingPickViewModel>()!.OnRotateButton();
        host.StepSeconds(1);
        Assert.NotEqual(before, GameboardModel.Instance.Get(tile.index)!.Rotation);
        Assert.IsType<BuildingInspectController>(ToDoList.Controller);
        Assert.Single(GuitarPick.All, IsMarker);

        // It can be taken up from here too.
        host.Player.Tap(HeadlessInput.Find(GameHelper.FindInChildren(GuitarPick.All.First(IsMarker).SceneObject, "move")!));
        host.StepSeconds(1);
        Assert.IsType<MergeController>(ToDoList.Controller);
        Assert.False(HUDTween.Showing("BuildButton"));
    }

    /// <summary>Who taps a box twice finds no card of its neighbour under what was in it.</summary>
    [Fact]
    public void ABoxThatOpensHasThePlayersWholeAttention()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, "BuildingMysteryBox")!.ConstructionData.UpgradeGrants =
            [new ProtoGrantEntry { GrantType = ProtoGrantItemType.Building, Id = "BuildingPlayground", Amount = 1 }];
        PlayedGame.TakeLand(() => host.StepSeconds(1));
        var neighbour = FindBuildings().First().Tile;
        var place = GameboardModel.Instance.Empty.Where(LandSubdivisionSystem.Instance.IsUnlocked).MinBy(t => Math.Abs(t.x - neighbour.x) + Math.Abs(t.y - neighbour.y));
        host.Run(() => Gift.Put(place, new TileData("BuildingMysteryBox", place.index)));
        GameboardCameraSystem.Instance.SetCameraFocus(new Vector2(place.x, place.y));
        host.StepSeconds(1);

        var sign = HeadlessInput.Find(GuitarPick.All.First(p => p.SceneObject.Get<MysteryBoxTimerViewModel>() is not null && p.Owner?.Get<MysteryBoxTimerDataController>()?.Index == place.index).Content!);
        host.Player.Tap(sign);
        host.StepSeconds(0.3);
        host.Player.Tap(sign);
        host.StepUntil(static () => ToDoList.Controller is GrantResultController);
        Assert.False(ToDoList.HasController<BuildingInspectController>());
    }

    /// <summary>Also a building that no road leads to, with all that its panel has to say.</summary>
    [Fact]
    public void WhatAPanelSaysStaysOnIt()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        PlayedGame.TakeLand(() => host.StepSeconds(1));
        var board = GameboardModel.Instance;
        var free = board.Empty.ToHashSet();
        var place = free.First(t => LandSubdivisionSystem.Instance.IsUnlocked(t) && Enumerable.Range(0, 25).All(i => free.Contains(new TileCoordinates(t.x - 2 + (i % 5), t.y - 2 + (i / 5)))));
        foreach (var id in (string[])["BuildingFountain", "BuildingHomeBasic_1", "BuildingPark_1", "BuildingShop_1"])
        {
            host.Run(() => Gift.Put(place, new TileData(id, place.index)));
            host.StepSeconds(1);
            GameboardInputSystem.Instance.Inspect(place);
            host.StepSeconds(1.5);
            Assert.True(Panel.WorksOffRoad || Panel.HasNoRoad);
            Assert.Empty(ScreenCheck.FindMistakes(Panel.SceneObject));
            var earns = Panel.SceneObject.GetAllBelow<Label>().Where(static l => l.Text.StartsWith("It earns", StringComparison.Ordinal)).Select(static l => l.Text);
            Assert.All(earns, static text => Assert.Equal("It earns only while you are away", text));
            Assert.Equal(id != "BuildingFountain", earns.Any());
            PlayedGame.CloseAll(() => host.StepSeconds(1));
        }
    }

    [Fact]
    public void AHeroIsInViewWhileThePlayerLooksAtHimAndOnHisWayToWork()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        var hero = Engine.Scenes.FindComponents<CitizenViewModel>().First(HasWork);
        AssertInView();

        host.Player.Tap(Offer()!.SceneObject);
        host.StepSeconds(0.7);
        Assert.Equal(CitizenState.RUNNING, hero.GetVisualState);
        AssertInView();

        host.StepUntil(static () => GameboardCameraSystem.Instance.ExtraZoomTarget == 0);
        host.StepSeconds(1);
        AssertUsualLooks();

        static BasicButton? Offer() => Engine.Scenes.FindComponents<InspectCitizenActionCell>().Select(static c => c.SceneObject.GetBelow<BasicButton>()).FirstOrDefault(static b => b != null);

        // Some rest at that hour.
        bool HasWork(CitizenViewModel citizen)
        {
            if (citizen.Hero is null)
            {
                return false;
            }

            citizen.Inspect();
            host.StepSeconds(1.5);
            if (Offer() is not null)
            {
                return true;
            }

            PlayedGame.CloseAll(() => host.StepSeconds(1));
            return false;
        }

        void AssertInView()
        {
            var place = UIContext.Instance.CityCamera!.WorldToViewport(hero.Transform.Position);
            Assert.InRange(place.X, 0.3f, 0.7f);
            Assert.InRange(place.Y, 0.3f, 0.8f);
        }
    }

    [Fact]
    public void AHeroWhoRestsLeadsToOneWhoHasTime()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        var resting = ModelRoot.Instance.CitySim.Heroes.First(static h => !h.IsReady && h.View is not null);
        var rested = ModelRoot.Instance.CitySim.Heroes.First(static h => h.IsReady);
        ((CitizenViewModel)resting.View!).Inspect();
        host.StepSeconds(1.5);
        host.Player.Tap(Engine.Scenes.FindComponents<BasicButton>().First(static b => b.SceneObject.GetBelow<Label>()?.Text == "Show").SceneObject);
        host.StepSeconds(1.5);

        Assert.Same(rested, Engine.Scenes.FindComponents<InspectCitizenViewModel>().Single().Hero);
        Assert.True(((CitizenViewModel)rested.View!).IsInspectViewUp);
        Assert.Same(rested.View, GameboardInputSystem.Instance.inspectCitizen.Value);
        Assert.False(HUDTween.Showing("BuildButton"));
        Assert.NotEqual(0, GameboardCameraSystem.Instance.ExtraZoom.Value);
        var place = UIContext.Instance.CityCamera!.WorldToViewport(((CitizenViewModel)rested.View!).Transform.Position);
        Assert.InRange(place.X, 0.3f, 0.7f);
        Assert.InRange(place.Y, 0.3f, 0.8f);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        Assert.True(HUDTween.Showing("BuildButton"));
    }

    /// <summary>Others would be lost with the project, and a player who was promised them would miss them.</summary>
    [Fact]
    public void AHeroPromisesNoMorePointsThanHisProjectTakes()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        var blob = LocalPlayerInfo.Instance.Blob;
        var project = ModelRoot.Instance.ProjectMonitoringSystem.Projects.Values.First(static p => p is { Project: not null, State: ProjectMonitoringSystem.ProjectScheduleState.ACTIVE });
        var points = blob.Wallet.GetCurrency(project.ItemId!);
        host.Run(() => Gift.Give(() =>
        {
            blob.BattlePassSeasonData.DailyTasks.Clear();
            blob.BattlePassSeasonData.SeasonTasks.Clear();
            points.IncrementFreeAmount(project.Project!.Points - 2 - points.GetAmount(), null, ignoreMax: true);
        }));
        Assert.Equal(2, ModelRoot.Instance.CitySim.CountPay(project.ItemId!, 6));
    }

    /// <summary>However long they rest: nobody works for a purse and projects that are full.</summary>
    [Fact]
    public void WhoHasNoRoomIsPromisedNoWork()
    {
        using var folder = new CityFolder(PlayedCity.Day4);
        using var host = new HeadlessHost(dataFolder: folder.Path);
        PlayedGame.Begin(() => host.Step());
        host.StepUntil(static () => ToDoList.Controller is CollectOfflineDialogController);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(10);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        var sim = ModelRoot.Instance.CitySim;
        Assert.DoesNotContain(sim.Heroes, static h => h.IsReady);
        ((CitizenViewModel)sim.Heroes.First(static h => h.View is not null).View!).Inspect();
        host.StepSeconds(1.5);
        var card = Engine.Scenes.FindComponents<InspectCitizenViewModel>().Single();
        Assert.Equal((true, false), (card.IsRoomMissing, card.DoAllRest));
    }

    /// <summary>The first click only ends the scene, wherever it is; a look at him while he still runs ends like any other.</summary>
    [Fact]
    public void WhoClicksWhileAHeroWorksHasHisCityBack()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        var hero = ModelRoot.Instance.CitySim.Heroes.First();
        var figure = (CitizenViewModel)hero.View!;
        var view = GameboardCameraSystem.Instance.FocusPoint.Value;
        hero.SetActiveActions([hero.AllHeroActions[0]]);
        figure.Inspect();
        host.StepSeconds(1.5);
        Assert.NotEqual(view, GameboardCameraSystem.Instance.FocusPoint.Value);
        host.Player.Tap(Engine.Scenes.FindComponents<InspectCitizenActionCell>().First().SceneObject.GetBelow<BasicButton>()!.SceneObject);
        host.StepSeconds(2);
        Assert.True(figure.IsFollowed);
        Assert.False(HUDTween.Showing("BuildButton"));

        var middle = UIContext.Instance.CityCamera!.WorldToScreen((figure.Transform.Position + figure.Head!.Position) / 2);
        host.Player.Tap(new Vector2(middle.X, middle.Y));
        host.StepSeconds(1);
        Assert.Null(ToDoList.Controller);
        AssertCityIsBack();

        Assert.Equal(CitizenState.RUNNING, figure.GetVisualState);
        figure.Inspect();
        host.StepSeconds(1);
        Assert.IsType<CitizenInspectController>(ToDoList.Controller);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        AssertCityIsBack();

        void AssertCityIsBack()
        {
            var camera = GameboardCameraSystem.Instance;
            Assert.Equal(view, camera.FocusPoint.Value);
            Assert.True(HUDTween.Showing("BuildButton"));
            Assert.True(HUDTween.Showing("BattlePassHudContents"));
            Assert.Equal((0, false), (camera.ExtraZoom.Value, camera.ZoomFrozen));
        }
    }

    [Fact]
    public void WhoMovesTheCityWhileHeLooksAtAHeroStaysWhereHeIs()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        var hero = ModelRoot.Instance.CitySim.Heroes.First();
        var figure = (CitizenViewModel)hero.View!;
        hero.SetActiveActions([hero.AllHeroActions[0]]);
        var (camera, place) = (GameboardCameraSystem.Instance, new Vector2(figure.Transform.Position.X, figure.Transform.Position.Z));
        var before = place + new Vector2(place.X > 0 ? -8 : 8, 0);
        camera.SetCameraFocus(before);
        figure.Inspect();
        host.StepSeconds(1.5);
        host.Player.Drag(new Vector2(900, 200), new Vector2(1100, 300));
        host.StepSeconds(2);
        Assert.Null(ToDoList.Controller);
        Assert.True(Vector2.Distance(camera.FocusPoint.Value, before) > 2);
        Assert.True(Vector2.Distance(camera.FocusPoint.Value, place) > 1);
    }

    [Fact]
    public void AHeroWhoHasRisenShowsItAndIsKnownForItFromThenOn()
    {
        using var host = PlayedGame.Open(PlayedCity.Week4);
        var hero = PlayedGame.RisenHero;

        // With an offer the work comes first.
        hero.SetActiveActions([hero.AllHeroActions[0]]);
        Assert.Equal(0, Look());
        Assert.NotEqual(hero.Data.Level, hero.Data.PrevViewedLevel);
        var beginner = Scarf();

        hero.SetActiveActions(null);
        Assert.InRange(Look(), 1, hero.AllHeroActions.Count - 1);
        Assert.Equal((hero.Data.Level, hero.Data.Level), (hero.CurrentLevel, hero.Data.PrevViewedLevel));
        Assert.NotEqual(beginner, Scarf());

        // A card takes no time from the work: it is seen beside an offer.
        hero.SetActiveActions([hero.AllHeroActions[0]]);
        host.Run(() => Gift.Give(() => hero.Data.Xp++));
        Look();
        Assert.Equal(hero.Data.Xp, hero.Data.PrevViewedXp);

        Color Scarf() => ((CitizenViewModel)hero.View!).SceneObject.GetBelow<JointedRenderer>()!.SharedMaterial!.Color;

        // Tells how much the player sees him learn.
        int Look()
        {
            ((CitizenViewModel)hero.View!).Inspect();
            host.StepSeconds(0.5);
            var card = Assert.IsType<CitizenInspectController>(ToDoList.Controller).EnabledUI!.First().SceneObject;
            for (var i = 0; i < 12; i++)
            {
                // The badge comes first, and what is told of a new level agrees with it.
                var words = card.GetAllBelow<Label>().Select(static l => l.Text).ToArray();
                var badge = words.First(static w => int.TryParse(w, out _));
                Assert.All(words.Where(static w => w.StartsWith("Level ", StringComparison.Ordinal)), w => Assert.StartsWith($"Level {badge}!", w, StringComparison.Ordinal));
                host.StepSeconds(0.5);
            }

            Assert.IsType<CitizenInspectController>(ToDoList.Controller);
            var news = Engine.Scenes.FindComponents<InspectCitizenActionCell>().Count(static a => a.IsNew);
            PlayedGame.CloseAll(() => host.StepSeconds(0.5));
            return news;
        }
    }

    /// <summary>In "pictures" beside the test program: front and back of what a building's panel says.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    [Trait("Needs", "Window")]
    public void ABuildingSaysWhatItDoes(int width, int height)
    {
        var pictures = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;
        using var folder = new CityFolder(PlayedCity.Week4);
        DataFolder.Use(folder.Path);
        using var host = new WindowHost("Inspect", width, height);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => host.Run(30));
        foreach (var (kind, tile) in FindBuildings())
        {
            GameboardInputSystem.Instance.Inspect(tile);
            Wait(1.5f);
            Take(kind);
            Panel.ShowInfo();
            Wait(0.6f);
            Take(kind + "-back");
            PlayedGame.CloseAll(() => Wait(0.5f));
        }

        void Take(string name)
        {
            Assert.True(host.Capture(Path.Combine(pictures, $"inspect-{name}-{width}x{height}.png")));
            Assert.Empty(ScreenCheck.FindMistakes(Panel.SceneObject));
        }

        void Wait(float seconds) => host.Skip(seconds);
    }

    private static void AssertUsualLooks() => Assert.DoesNotContain(
        Engine.Scenes.FindComponents<BuildingViewModel>().SelectMany(static b => b.SceneObject.GetAllBelow<MeshRenderer>()).SelectMany(static r => r.SharedMaterials.ToArray()),
        static m => m!.IsKeywordEnabled("_VARIANT_MERGE_SELECTED") || m.IsKeywordEnabled("_VARIANT_FADE"));

    private static InspectBuildingViewModel Panel => UIContext.Instance.PanelRoot!.GetBelow<InspectBuildingViewModel>()!;

    private static bool IsMarker(GuitarPick pick) => pick.SceneObject.GetBelow<InspectBuildingPickViewModel>(includeInactive: true) is not null;

    /// <summary>One of each kind, in the middle of the city if there is one.</summary>
    internal static IEnumerable<(string Kind, TileCoordinates Tile)> FindBuildings()
    {
        var board = GameboardModel.Instance;
        var database = ModelRoot.Instance.ProtoDB;
        return from place in board.All()
               let tile = new TileCoordinates(place.Key)
               where board.Land.IsUnlocked(tile)
                   && place.Value is { Offset: TileReference.O, IsUnderConstruction: false }
                   && place.Value.ZoneType(database) is not (ZoneType.EMPTY or ZoneType.ROAD or ZoneType.HOLE)
               orderby Math.Abs(tile.x + 3) + Math.Abs(tile.y)
               let building = ProtoBuilding.Find(database, place.Value.Id)
               // A tap opens them.
               where building.MysteryBox is null
               group tile by InspectBuildingViewModel.GetBuildingKey(building) into kind
               select (kind.Key, kind.First());
    }
}
