using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Lays roads with the mouse, as a player does.</summary>
public sealed class RoadTests : TownTests
{
    private readonly TileCoordinates road;
    private readonly TileCoordinates[] free;

    public RoadTests()
        : base(PlayedCity.OldCapital)
    {
        (road, free) = RoadHands.FindRoom(2);
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(road.x, road.y));
        Host.Player.Tap(Eyes.Find("RoadButton"));
        Host.StepSeconds(1);
    }

    private static BuildModeModel Plan => Game.BuildModeModel;

    [Fact]
    public void ADragFromARoadLaysOnAndTheSavedCityHasIt()
    {
        Host.Player.Drag(Eyes.At(road), Eyes.At(free[^1]));
        Host.StepSeconds(0.5);
        Assert.Equal(free.Length, Plan.GetPlanningCount(RoadHands.Road));
        Assert.All(free, static tile => Assert.NotEqual(RoadHands.Road, Game.GameboardModel.Get(tile)?.Id));

        Host.Player.Tap(Eyes.Find("RoadAccept"));
        Host.StepSeconds(2);
        Assert.Null(ToDoList.Controller);
        var city = Game.LocalPlayerInfo.Blob.Cities[Game.GameboardModel.CityId.Value!];
        Assert.All(free, tile => Assert.Equal(RoadHands.Road, city.TileDict[tile.index].Id));
        Assert.True(HUDTween.Showing("TopBar"));
    }

    [Fact]
    public void ADragOverAHouseSaysWhatIsInTheWay()
    {
        var (start, house) = Game.GameboardModel.Roads.SelectMany(static r => TileCoordinates.CardinalNeighbors.Select(n => (r, r + n)))
            .Where(static way => Game.GameboardModel.GetBuilding!(way.Item2) is not null).MinBy(way => Vector2.Distance(Eyes.At(way.Item2), Eyes.At(road)));
        Host.Player.Drag(Eyes.At(start), Eyes.At(house));
        Assert.Single(Engine.Scenes.FindComponents<FlyoffTextLocToken>());
        Assert.False(Plan.AnyPlanningChanges());
    }

    [Fact]
    public void ARoadThatJoinsNoOtherSaysSo()
    {
        Plan.Set(free[1], new TileData(RoadHands.Road, 0));
        Assert.True(Plan.HasLooseRoads());
        Plan.Set(free[0], new TileData(RoadHands.Road, 0));
        Assert.False(Plan.HasLooseRoads());
    }

    [Fact]
    public void ATapChangesATileAndEscapeAsksBeforeThePlanIsLost()
    {
        Host.Player.Tap(Eyes.At(free[0]));
        Host.StepSeconds(0.2);
        Assert.True(Plan.AnyPlanning.Value);
        Host.Player.Tap(Eyes.At(free[0]));
        Host.StepSeconds(0.2);
        Assert.False(Plan.AnyPlanning.Value);

        Host.Player.Tap(Eyes.At(free[0]));
        Host.Player.Strike(Key.Escape);
        Host.StepSeconds(1);
        Assert.IsAssignableFrom<GenericDialogController>(ToDoList.Controller);
        Host.Player.Strike(Key.Escape);
        Host.StepSeconds(1);
        Assert.IsType<BuildAllController>(ToDoList.Controller);
        Assert.True(Plan.AnyPlanning.Value);
    }
}
