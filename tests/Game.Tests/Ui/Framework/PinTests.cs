using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

public sealed class PinTests : IDisposable
{
    private readonly ScreenStage stage = new();
    private readonly SceneObject template;

    public PinTests()
    {
        AddLocator(CanvasRect.New("Pins", stage.Screen).SceneObject, LocatorType.GUITAR_PICK_ROOT);
        var camera = new SceneObject("CityCamera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 10, -10);
        camera.Transform.EulerAngles = new Vector3(45, 0, 0);
        AddLocator(camera.SceneObject, LocatorType.CITY_CAMERA);
        template = Template.Author(static () =>
        {
            var pin = CanvasRect.New("Pin");
            var content = CanvasRect.New("Content", pin).Sized(80, 60);
            content.SceneObject.Add<Box>();
            var pick = pin.SceneObject.Add<GuitarPick>();
            pick.Content = content.SceneObject;
            content.SceneObject.Add<TapForwarder>()._target = pick;
            return pin.SceneObject;
        });
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void PinStaysOverWhatItFollowsAndHandsItsClicksOn()
    {
        var house = AddHouse(new Vector3(1, 0, 2));
        var pin = Spawn(house);
        stage.Host.Step();
        var place = UIContext.Instance.CityCamera!.WorldToScreen(house.Transform.Position);
        Assert.Equal(0, Vector2.Distance(new Vector2(place.X, place.Y), HeadlessInput.Find(pin.Content!)), 0.5f);

        stage.Host.Player.Tap(pin.Content!);
        Assert.Equal("click", house.Get<Listener>()!.Take());

        UIContext.Instance.CityCamera.Transform.Position += Vector3.UnitX;
        stage.Host.Step();
        Assert.True(HeadlessInput.Find(pin.Content!).X < place.X - 10);

        house.Destroy();
        stage.Host.Step(2);
        Assert.Empty(GuitarPick.Find(null));
        Assert.Same(pin, Spawn(AddHouse(default)));
    }

    [Fact]
    public void FartherPinsLieBehindAndOtherScreensHideThem()
    {
        var pins = Enumerable.Range(0, 4).Select(z => Spawn(AddHouse(new Vector3(0, 0, z)))).ToArray();
        stage.Host.Step(4);
        Assert.Equal(pins.Reverse().Select(static p => p.Control!.Transform), UIContext.Instance.GuitarPickRoot!.Transform.Children);

        var (screen, hidden) = (new Screen(), 0);
        pins[0].SetLayer(screen);
        pins[1].OnHidden = () => hidden++;
        pins[2].isVisible = new Observable<bool>(false);
        ToDoList.Add(screen);
        stage.Host.Step();
        Assert.Equal([true, false, false, false], pins.Select(static p => p.Content!.Active));
        Assert.Equal(1, hidden);

        screen.Exit();
        stage.Host.Step();
        Assert.Equal([true, true, false, true], pins.Select(static p => p.Content!.Active));
        GuitarPick.KillLayer(screen);
        GuitarPick.Kill(pins[1].Owner);
        Assert.Equal([false, false, true, true], pins.Select(static p => p.Control is not null));
    }

    [Fact]
    public void AFartherPinRisesOverANearerOneOrHides()
    {
        var pins = new[] { 0, 0.1f, 0.2f }.Select(z => Spawn(AddHouse(new Vector3(0, 0, z)))).ToArray();
        stage.Host.Step(4);
        Assert.Equal([true, true, false], pins.Select(static p => p.Content!.Active));
        Assert.False(pins[1].LiesOver(pins[0].Content!.Get<Box>()!.Rect));

        pins[0].Return();
        stage.Host.Step(2);
        Assert.True(pins[2].Content!.Active);

        // What the player is to use now gives way to none.
        pins[2].Kind = PinKind.Call;
        stage.Host.Step(4);
        Assert.Equal((false, true), (pins[1].Content!.Active, pins[2].Content!.Active));
    }

    [Fact]
    public void FromFartherAwayTheSignIsEnough()
    {
        var pin = Spawn(AddHouse(default));
        pin.Words = new SceneObject("Words", pin.Content!);
        var seen = new[] { 1, 0.5f, 0.1f }.Select(zoom =>
        {
            GameboardCameraSystem.Instance.Zoom.Value = zoom;
            stage.Host.Step();
            return pin.Words.Active;
        });
        Assert.Equal([true, false, false], seen);
        pin.Words = null;
    }

    private static void AddLocator(SceneObject place, LocatorType type)
    {
        place.Active = false;
        place.Add<Locator>().type = type;
        place.Active = true;
    }

    private static SceneObject AddHouse(Vector3 place)
    {
        var house = new SceneObject("house");
        house.Transform.Position = place;
        house.Add<Listener>();
        return house;
    }

    private GuitarPick Spawn(SceneObject house)
    {
        var pin = GuitarPick.Spawn(template);
        (pin.Follow, pin.Owner) = (house, house);
        return pin;
    }

    private sealed class Screen : GameController
    {
        public override string Name => "Screen";

        public override ToDoList.Priority Priority => ToDoList.Priority.MID;

        public override IEnumerable<Transform>? EnabledUI => null;

        public override void Enter()
        {
        }
    }
}
