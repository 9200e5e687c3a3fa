using System.Numerics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Taps buildings that have something to give, in the whole game.</summary>
public sealed class BuildingTapTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public BuildingTapTests() => PlayedGame.Begin(() => host.Step());

    private static ModelRoot Game => ModelRoot.Instance;

    private static GameboardModel Board => Game.GameboardModel;

    public void Dispose() => host.Dispose();

    [Fact]
    public void AMysteryBoxOffersToOpenEarlyAndOpensWhenItsTimeHasCome()
    {
        var place = Board.Empty.First(Game.LandSubdivisionSystem.IsUnlocked);
        Put(place, new TileData("BuildingMysteryBox", place.index) { CreatedAt = Game.TimeContext.UtcNow });
        host.Player.Tap(Assert.Single(GuitarPick.All, static p => p.SceneObject.Get<MysteryBoxTimerViewModel>() is { TimeLeftNonZero: true }).Content!);
        host.StepSeconds(1);
        Assert.IsType<MysteryBoxController>(ToDoList.Controller);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        host.Player.Tap(Board.GetBuilding!(place)!.CoinAnchor!.SceneObject);
        host.StepSeconds(1);
        Assert.IsType<MysteryBoxController>(ToDoList.Controller);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);

        Put(place, new TileData("BuildingMysteryBox", place.index) { CreatedAt = Game.TimeContext.UtcNow - TimeSpan.FromDays(1) });
        host.Player.Tap(Assert.Single(GuitarPick.All, static p => p.SceneObject.Get<MysteryBoxTimerViewModel>() is { TimeLeftNonZero: false }).Content!);
        host.StepSeconds(5);
        Assert.NotEqual("BuildingMysteryBox", Board.Get(place)!.Id);
        Assert.DoesNotContain(GuitarPick.All, static p => p.SceneObject.Get<MysteryBoxTimerViewModel>() is not null);
    }

    [Fact]
    public void ALongPressOnAPinTapsItAndLiftsNoBuilding()
    {
        var place = Board.Empty.First(Game.LandSubdivisionSystem.IsUnlocked);
        Put(place, new TileData("BuildingMysteryBox", place.index) { CreatedAt = Game.TimeContext.UtcNow });
        var lifted = new List<TileCoordinates>();
        Game.GameboardInputSystem.OnPickedUp += lifted.Add;
        var pin = Assert.Single(GuitarPick.All, static p => p.SceneObject.Get<MysteryBoxTimerViewModel>() is not null);

        // It lies over a house.
        var house = new TileCoordinates(Board.Buildings.First(static i => Board.Get(i) is { IsUnderConstruction: false, Id: "BuildingHomeBasic_1" }));
        (pin.Follow, pin.FollowOffset) = (Board.GetBuilding!(house)!.SceneObject, new Vector3(-0.7f, 0, -0.7f));
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(house.x, house.y));
        host.StepSeconds(1);
        host.Player.Press(HeadlessInput.Find(pin.SceneObject.GetBelow<TapForwarder>()!.SceneObject));
        host.StepSeconds(0.4);
        host.Player.Lift();
        host.StepSeconds(1);
        Assert.Empty(lifted);
        Assert.IsType<MysteryBoxController>(ToDoList.Controller);
    }

    [Fact]
    public void ALongPressOnABalloonTapsItAndLiftsNoBuilding()
    {
        var lifted = new List<TileCoordinates>();
        Game.GameboardInputSystem.OnPickedUp += lifted.Add;
        var critters = Board.CritterSystem.View!;
        var record = Game.ProtoDB.EnumerateDataByType<ProtoCritter>().First(static c => c.CritterType == CritterType.Balloon);

        // So high in the air it hides a house that is farther away.
        var house = new TileCoordinates(Board.Buildings.First(static i => Board.Get(i) is { IsUnderConstruction: false, Id: "BuildingHomeBasic_1" }));
        critters.SpawnHotAirBalloon(record, house - new TileCoordinates(2, 2), usePresetColors: false);
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(house.x, house.y));
        host.StepSeconds(0.5);
        var point = Eyes.At(critters.ActiveBalloon!.Transform.Position + (Vector3.UnitY / 2));
        Assert.NotNull(Eyes.FindBuilding(point));
        host.Player.Press(point);
        host.StepSeconds(0.4);
        host.Player.Lift();
        host.StepSeconds(0.1);
        Assert.Empty(lifted);

        // It swells when it is tapped.
        Assert.True(critters.ActiveBalloon!.Transform.LocalScale.X > 1);
    }

    [Fact]
    public void WhatWasInAMysteryBoxIsShown()
    {
        ProtoBuilding.Find(Game.ProtoDB, "BuildingMysteryBox")!.ConstructionData.UpgradeGrants =
            [new ProtoGrantEntry { GrantType = ProtoGrantItemType.Building, Id = "BuildingPlayground", Amount = 1 }];
        var place = Board.Empty.First(Game.LandSubdivisionSystem.IsUnlocked);
        Put(place, new TileData("BuildingMysteryBox", place.index));
        MysteryBoxController.Open(place, default, paidThrough: false);
        host.StepUntil(static () => ToDoList.Controller is GrantResultController);
        host.StepSeconds(2);
        Assert.Contains(ToDoList.Controller!.EnabledUI!.First().SceneObject.GetAllBelow<Label>(), static l => l.Text.Contains("Playground", StringComparison.Ordinal));
    }

    [Fact]
    public void ABuildingWithEnoughExperienceTakesItsLevelAndTellsWhatItBrings()
    {
        var house = new TileCoordinates(Board.Buildings.First(static i => Board.Get(i) is { IsUnderConstruction: false, Id: "BuildingHomeBasic_1" }));
        var record = ProtoBuilding.Find(Game.ProtoDB, Board.Get(house)!.Id)!;
        (record.ConstructionData.UpgradeXpProgression, record.ConstructionData.UpgradeXp) = (BuildingXPProgression.GRANT, 5);
        var grown = Board.Get(house)!.Clone();
        (grown.Xp, grown.Seed) = (4, grown.Seed + 1);
        Put(house, grown);
        var action = Board.GetBuilding!(house)!.SceneObject.Get<TapUpgradeXp>()!;
        Assert.False(action.IsReady);

        grown = grown.Clone();
        grown.Xp = 5;
        Put(house, grown);
        Assert.True(action.IsReady);
        host.Player.Tap(GuitarPick.Find(action.SceneObject).Single().Content!);
        host.StepSeconds(1);
        Assert.Equal(record.ConstructionData.UpgradeTo, Board.Get(house)!.Id);
        host.StepSeconds(2);
        Assert.IsType<BuildingLevelUpDialogController>(ToDoList.Controller);
    }

    private void Put(TileCoordinates place, TileData tile)
    {
        host.Run(() => Gift.Put(place, tile));
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(place.x, place.y));
        host.StepSeconds(1);
    }
}
