using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Moves about the city with the mouse.</summary>
public sealed class CameraTests : IDisposable
{
    private static readonly Vector2 Middle = new(Screen.Width / 2f, Screen.Height / 2f);

    private readonly HeadlessHost host = new();
    private readonly GameboardCameraSystem camera;

    public CameraTests()
    {
        camera = new CityStage().Root.GameboardCameraSystem;
        host.Step(60);

        // There is room to both sides.
        camera.Zoom.Value = 0.5f;
        host.Step(10);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheGroundFollowsTheHandAndGlidesOut()
    {
        var grabbed = Under(Middle);
        host.Player.Press(Middle);
        for (var i = 1; i <= 10; i++)
        {
            host.Player.Move(Middle + new Vector2(i * 20, i * 8));
        }

        AssertClose(grabbed, Under(Middle + new Vector2(200, 80)));

        var thrown = camera.FocusPoint.Value;
        host.Player.Lift();
        host.Step(2);
        var gliding = camera.FocusPoint.Value;
        Assert.True(Vector2.Distance(gliding, thrown) > 0.02f);
        host.Step(60);
        var rest = camera.FocusPoint.Value;
        Assert.True(Vector2.Dot(rest - gliding, gliding - thrown) > 0);
        host.Step(10);
        Assert.Equal(rest, camera.FocusPoint.Value);
    }

    [Fact]
    public void AHandMayMoveSlowly()
    {
        var grabbed = Under(Middle);
        host.Player.Press(Middle);
        for (var i = 1; i <= 60; i++)
        {
            host.Player.Move(Middle + new Vector2(i, 0));
        }

        AssertClose(grabbed, Under(Middle + new Vector2(60, 0)));
    }

    [Fact]
    public void AFingerThatRestsThrowsNothing()
    {
        host.Player.Press(Middle);
        host.Player.Move(Middle + new Vector2(150, 0));
        host.Step(30);
        var held = camera.FocusPoint.Value;
        host.Player.Lift();
        host.Step(60);
        Assert.True(Vector2.Distance(held, camera.FocusPoint.Value) < 0.05f);
    }

    [Fact]
    public void ATapBesideSomethingSmallIsMeantForIt()
    {
        var street = ModelRoot.Instance.GameboardModel.Roads.First(ModelRoot.Instance.LandSubdivisionSystem.IsUnlocked);
        camera.SetCameraFocus(new Vector2(street.x, street.y));
        var small = new SceneObject("Car").Add<Tapped>();
        small.SceneObject.Add<BoxCollider>().Size = new Vector3(0.4f);
        var tiles = new List<TileCoordinates>();
        ModelRoot.Instance.GameboardInputSystem.OnClick += tiles.Add;
        small.Transform.Position = Under(Middle);
        CityMembrane.Instance!.AddHandler(small, small.Transform);

        host.Player.Tap(Middle + new Vector2(Screen.Width * 0.02f, 0));
        Assert.Equal((1, 0), (small.Count, tiles.Count));

        var home = Land.TileOf("village_first_home");
        camera.SetCameraFocus(new Vector2(home.x, home.y));
        small.Transform.Position = Under(Middle + new Vector2(Screen.Width * 0.1f, 0));
        host.Player.Tap(Middle);
        Assert.Equal((1, 1), (small.Count, tiles.Count));
    }

    [Fact]
    public void TheWheelZoomsAtThePointer()
    {
        var pointer = Middle + new Vector2(220, -90);
        var (before, zoom) = (Under(pointer), camera.Zoom.Value);
        host.Player.Scroll(pointer, 2);
        host.Step(40);
        Assert.Equal(zoom + (2 / 9f), camera.Zoom.Value, 0.002f);
        AssertClose(before, Under(pointer));

        host.Player.Scroll(pointer, -40);
        host.Step(60);
        Assert.Equal(0, camera.Zoom.Value, 0.002f);
    }

    [Fact]
    public void TheWheelDisturbsNeitherAHandNorAGlide()
    {
        var grabbed = Under(Middle);
        host.Player.Press(Middle);
        host.Player.Move(Middle + new Vector2(100, 0));
        host.Player.Scroll(Middle + new Vector2(100, 0), 1);
        host.Step(10);
        host.Player.Move(Middle + new Vector2(200, 0));
        AssertClose(grabbed, Under(Middle + new Vector2(200, 0)));
        host.Player.Lift();

        var home = new Vector2(-6, 3);
        host.Player.Scroll(Middle + new Vector2(300, 0), 1);
        camera.LookAtMe(home, 0.5f);
        host.Step(60);
        Assert.True(Vector2.Distance(home, camera.FocusPoint.Value) < 0.01f);
    }

    [Fact]
    public void ACloserLookThatStaysBecomesThePlayersOwn()
    {
        camera.SetExtraZoom(0.2f, 0, freeze: false);
        host.Step(5);
        var (pointer, seen) = (Middle + new Vector2(220, -90), camera.Zoom.Value + 0.2f);
        var before = Under(pointer);
        host.Player.Scroll(pointer, -1);
        host.Step(40);
        Assert.Equal(seen - (1 / 9f), camera.Zoom.Value, 0.002f);
        Assert.Equal(0, camera.ExtraZoom.Value);
        AssertClose(before, Under(pointer));
    }

    [Fact]
    public void ZoomingInAtSeaLeadsBackToTheLand()
    {
        var settings = UIContext.Instance.CityCamera!.SceneObject.Get<GameboardCameraSettings>()!;
        var sea = settings.Max with { Y = settings.Min.Y };
        camera.Zoom.Value = 0;
        camera.SetCameraFocus(sea);
        host.Step(10);
        host.Player.Scroll(Middle, 9);
        host.Step(60);
        Assert.Contains(settings.Land, tile => Vector2.Distance(tile, camera.FocusPoint.Value) < 4);
    }

    [Fact]
    public void TheRightButtonTurnsAndTilts()
    {
        var (yaw, pitch) = (camera.Yaw.Value, camera.Pitch.Value);
        host.Player.Turn(Middle, Middle + new Vector2(150, 120));
        Assert.NotEqual(yaw, camera.Yaw.Value, 1f);
        Assert.NotEqual(pitch, camera.Pitch.Value, 1f);
    }

    [Fact]
    public void HeldKeysMoveTheViewAsFarAsAHandCan()
    {
        var (before, cam) = (Under(Middle), UIContext.Instance.CityCamera!);
        host.Player.Hold(Key.D, 30);
        host.Step(60);
        var after = cam.WorldToScreen(before);
        Assert.True(after.X < Middle.X - (Screen.Width / 8f) && MathF.Abs(after.Y - Middle.Y) < 2, $"The middle has moved to {after}.");

        var rest = camera.FocusPoint.Value;
        host.Step(10);
        Assert.Equal(rest, camera.FocusPoint.Value);
        host.Player.Hold(Key.Up, 600);
        Assert.Equal(camera.ClampFocusPoint!(camera.FocusPoint.Value), camera.FocusPoint.Value);

        // Nor do they hold back what the game shows next.
        host.Player.Hold(Key.A, 10);
        camera.LookAtMe(rest, 0.3f);
        host.Step(30);
        Assert.Equal(rest, camera.FocusPoint.Value);
    }

    [Fact]
    public void TheWorldHasNoEnd()
    {
        for (var i = 0; i < 12; i++)
        {
            host.Player.Drag(Middle + new Vector2(-400, 0), Middle + new Vector2(400, 0));
            Assert.True(camera.FocusPoint.Value.Length() < 30);
        }

        host.Step(60);
        var focus = camera.FocusPoint.Value;
        Assert.Equal(camera.ClampFocusPoint!(focus), focus);
    }

    private static Vector3 Under(Vector2 screen)
    {
        Assert.True(UIContext.Instance.CityCamera!.ScreenRay(screen).MeetsPlane(0, out var point));
        return point;
    }

    private static void AssertClose(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.05f, $"{expected} has become {actual}.");

    private sealed class Tapped : Component, IPointerClickHandler
    {
        public int Count { get; private set; }

        public void OnPointerClick(PointerEvent data) => Count++;
    }
}
