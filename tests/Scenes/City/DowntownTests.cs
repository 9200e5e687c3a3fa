/*
 * Checks which of two overlapping things a tap reaches, a building or a car. The constructor
 * empties and pauses the traffic, then registers one car that counts its taps. Each test picks a
 * screen point from what the camera sees, uses Under to put the car on the ground along that line
 * of sight, and taps.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Taps where towers stand close, and cars drive behind them and past them.</summary>
public sealed class DowntownTests : TownTests
{
    private const int Towers = 12;

    private readonly Car car;

    public DowntownTests()
        : base(PlayedCity.Day4)
    {
        // No other car than the one of the test.
        Game.CitySim.Reset();
        Game.CitySim.Pause();
        car = new SceneObject("Car").Add<Car>();
        car.SceneObject.Add<BoxCollider>().Size = new Vector3(0.4f);
        CityMembrane.Instance!.AddHandler(car, car.Transform);
    }

    private static GameboardModel Board => Game.GameboardModel;

    [Fact]
    public void ATapOnATowerOpensItWhateverDrivesBehindIt()
    {
        var towers = Board.Buildings.Where(static i => Board.Get(i) is { IsUnderConstruction: false }).Select(static i => new TileCoordinates(i))
            .OrderByDescending(static c => Board.GetBuilding!(c)!.GetBuildingHeight()).ToArray();
        // IsInSight moves the camera, and the query is lazy: when the body runs, the view is still
        // on the tower just tested. Turning the query into an array first would leave the camera
        // at the last one.
        foreach (var tower in towers.Where(IsInSight).Take(Towers))
        {
            var point = Eyes.PointOn(tower, fromRoof: true)!.Value;
            car.Transform.Position = Under(point);
            Host.Player.Tap(point);
            Host.StepSeconds(0.5);
            Assert.Equal((0, tower), (car.Taps, Game.GameboardInputSystem.inspectCoords.Value));
            PlayedGame.Close(() => Host.StepSeconds(1));
        }

        // Others may hide all of it.
        bool IsInSight(TileCoordinates tower)
        {
            Look(tower);
            return Eyes.PointOn(tower, fromRoof: true) is not null;
        }
    }

    [Fact]
    public void AFingerThatSlipsOverTheEdgeOfABuildingStillMeansTheCar()
    {
        PlayedGame.TakeLand(() => Host.StepSeconds(1));
        // With all neighbours empty, no other building stands next to the one placed here.
        var lawn = Board.Empty.First(static c => Game.LandSubdivisionSystem.IsUnlocked(c) && TileCoordinates.AllNeighbors.All(n => Board.Empty.Contains(c + n)));
        Look(lawn);
        var tower = new SceneObject("Tower").Add<BuildingViewModel>();
        tower.SceneObject.Add<BoxCollider>().Size = new Vector3(0.6f, 2, 0.6f);
        tower.Transform.Position = new Vector3(lawn.x + 0.5f, 1, lawn.y + 0.5f);
        var edge = Eyes.At(tower.Transform.Position with { Y = 0.5f });
        // Walks right pixel by pixel until the tower is no longer hit, so edge is the first point
        // beside it.
        while (Eyes.FindBuilding(edge) == tower)
        {
            edge.X++;
        }

        car.Transform.Position = Under(edge + new Vector2(20, 0));
        Host.Player.Tap(edge - new Vector2(3, 0));
        // A tap 3 pixels inside the edge still counts for the car; the next, 12 pixels inside,
        // leaves the count at 1.
        Assert.Equal(1, car.Taps);
        Host.Player.Tap(edge - new Vector2(12, 0));
        Assert.Equal(1, car.Taps);
    }

    private static Vector3 Under(Vector2 point)
    {
        // Follows the view ray down to height zero. From height 10 with a direction of -0.5 per
        // unit, that is 20 units along; a level ray has no such point.
        var ray = UIContext.Instance.CityCamera!.ScreenRay(point);
        return ray.At(-ray.Origin.Y / ray.Direction.Y);
    }

    private void Look(TileCoordinates tile)
    {
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(tile.x, tile.y));
        Host.StepSeconds(0.5);
    }

    private sealed class Car : Component, IPointerClickHandler
    {
        public int Taps { get; private set; }

        public void OnPointerClick(PointerEvent data) => Taps++;
    }
}
