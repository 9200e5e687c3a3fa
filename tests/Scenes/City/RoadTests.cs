using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Lays roads with the mouse, as a player does.</summary>
public sealed class RoadTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly TileCoordinates road;
    private readonly TileCoordinates[] free;

    public RoadTests()
    {
        PlayedGame.Begin(() => host.Step());
        (road, free) = RoadHands.FindRoom(3);
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(road.x, road.y));
        BuildAllController.Show();
        host.StepSeconds(1);
    }

    private static ModelRoot Game => ModelRoot.Instance;

    private static BuildModeModel Plan => Game.BuildModeModel;

    public void Dispose() => host.Dispose();

    [Fact]
    public void ADragFromARoadLaysOn_AndTheSavedCityHasIt()
    {
        host.Player.Drag(RoadHands.OnScreen(road), RoadHands.OnScreen(free[^1]));
        host.StepSeconds(0.5);
        Assert.Equal(free.Length, Plan.GetPlanningCount(RoadHands.Road));
        Assert.All(free, static tile => Assert.NotEqual(RoadHands.Road, Game.GameboardModel.Get(tile)?.Id));

        host.Player.Tap(RoadHands.Find("RoadAccept"));
        host.StepSeconds(2);
        Assert.Null(ToDoList.Controller);
        var city = Game.LocalPlayerInfo.Blob.Cities[Game.GameboardModel.CityId.Value!];
        Assert.All(free, tile => Assert.Equal(RoadHands.Road, city.TileDict[tile.index].Id));
        Assert.True(HUDTween.Showing("TopBar"));
    }

    [Fact]
    public void ATapChangesATile_AndEscapeAsksBeforeThePlanIsLost()
    {
        host.Player.Tap(RoadHands.OnScreen(free[0]));
        host.StepSeconds(0.2);
        Assert.True(Plan.AnyPlanning.Value);
        host.Player.Tap(RoadHands.OnScreen(free[0]));
        host.StepSeconds(0.2);
        Assert.False(Plan.AnyPlanning.Value);

        host.Player.Tap(RoadHands.OnScreen(free[0]));
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.IsAssignableFrom<GenericDialogController>(ToDoList.Controller);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.IsType<BuildAllController>(ToDoList.Controller);
        Assert.True(Plan.AnyPlanning.Value);
    }
}
