/*
 * Checks which events the input system makes of presses, moves and keys, and who gets them.
 * Listeners write down the events they receive, and Take returns those since the last call, so the
 * tests also call it just to drop what they don't compare. The board is the input system's
 * CatchAllObject and gets what no button, list or other object keeps for itself. The order of the
 * events matters as much as their number, since the tests compare them as one string.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

/// <summary>Plays with fingers, mouse and keys on a board with a button and a list before it.</summary>
public sealed class GestureTests : IDisposable
{
    private static readonly Vector2 Ground = new(300, 200);

    private readonly HeadlessHost host = new();
    private readonly InputSystem input = new();
    private readonly CanvasRect screen;
    private readonly Listener board;

    public GestureTests()
    {
        screen = Canvas.Create().Rect;
        board = new SceneObject("board").Add<Listener>();
        input.CatchAllObject = board.SceneObject;
        new SceneObject("input").Add<InputModule>().InputSystem = input;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void FingerOnTheBoardDragsHoldsAndClicks()
    {
        host.Player.Press(Ground);
        Assert.Equal("begin-drag begin-hold down drag held drag held", board.Take());
        // A move of 32 still counts as a click; below, 33 makes it an anti-click.
        host.Player.Move(Ground + new Vector2(32, 0));
        host.Player.Lift();
        Assert.Equal("drag held drag held click up end-hold end-drag", board.Take());

        host.Player.Press(Ground);
        host.Player.Move(Ground + new Vector2(33, 0));
        host.Player.Lift();
        Assert.EndsWith("drag end-hold anti-click up drag end-drag", board.Take());
    }

    [Fact]
    public void TwoFingersTurnSpreadAndTiltAndTheOneThatStaysDragsOn()
    {
        host.Player.Press(Ground);
        board.Take();
        // The second finger turns the drag into a tilt and rules out a click for the first.
        host.Player.Press(Ground + new Vector2(0, -100), finger: 1);
        Assert.Equal("end-drag begin-tilt end-hold anti-click up", board.Take());

        // Half a circle and more, beyond the point where the angle itself jumps.
        for (var degrees = 180; degrees <= 400; degrees += 10)
        {
            // Finger 1 starts 100 below the first, at 180 degrees, and now goes round it at a
            // distance of 200.
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            host.Player.Move(Ground + (new Vector2(sin, cos) * 200), finger: 1);
        }

        // From 180 to 400 degrees makes 220. A jump where the angle wraps would show here as a
        // full turn too much or too little. The direction is left open.
        Assert.Equal(220 * MathF.PI / 180, MathF.Abs(board.Twist.X), 0.001f);
        // The distance grew from 100 to 200.
        Assert.Equal(100, board.Twist.Y, 0.01f);
        Assert.True(board.Tilt.Y > 100);

        // Finger 1 stays down and carries on with a drag of its own.
        host.Player.Lift();
        Assert.Equal("end-tilt begin-drag", board.Take());
        host.Player.Lift(finger: 1);
        Assert.Equal("drag end-drag", board.Take());
    }

    [Fact]
    public void MouseTurnsAndTiltsByItsRightButtonAndZoomsByTheWheel()
    {
        host.Player.Turn(Ground, Ground + new Vector2(360, 180));
        Assert.Equal("begin-drag end-drag begin-tilt end-tilt", board.Take());
        // 360 to the side give a quarter turn, and 180 upwards a tilt of 180 with no zoom.
        Assert.Equal(-MathF.PI / 2, board.Twist.X, 0.001f);
        Assert.Equal((0f, 180f), (MathF.Round(board.Twist.Y), board.Tilt.Y));

        host.Player.Scroll(Ground, 2);
        // Each notch of the wheel counts 100; the minus key below takes away 50.
        Assert.Equal(200, board.Scrolled);
        host.Player.Strike(Key.Minus);
        Assert.Equal(150, board.Scrolled);
    }

    [Fact]
    public void InterfaceKeepsItsTouchesFromTheBoardAndListsScrollByTheirButtons()
    {
        var clicks = 0;
        var list = screen.Scroll(600, 300).At(Align.TopLeft, 40, 40);
        // Enough buttons to make the list longer than its 300, so that it can scroll.
        for (var i = 0; i < 9; i++)
        {
            list.Content!.Button("Tap", () => clicks++);
        }

        // The list has to be laid out before the button's place can be read.
        host.Step(2);
        var button = HeadlessInput.Find(list.Content!.Children[1].SceneObject);
        host.Player.Tap(button);
        host.Player.Drag(button, button + new Vector2(0, 90));
        host.Player.Scroll(button, -1);
        // The one click comes from the tap. The drag began on the same button but gave none, and
        // nothing reached the board, not even the wheel.
        Assert.Equal((1, "", 0f), (clicks, board.Take(), board.Scrolled));
        Assert.True(list.NormalizedPosition.Y < 0.9f);

        host.Player.Strike(Key.End);
        host.StepSeconds(2);
        // The End key takes the list to its bottom, where Y is 0.
        Assert.Equal(0, list.NormalizedPosition.Y, 0.01f);
    }

    [Fact]
    public void PressCanBeGivenAwayAndADragCanGoOnElsewhere()
    {
        var membrane = new SceneObject("membrane").Add<Membrane>();
        membrane.SceneObject.Add<BoxCollider>().Size = new Vector3(400, 400, 1);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -200);
        // Passes the press on to the board as soon as it arrives. The membrane still gets its
        // click.
        membrane.PointerDown = data => input.ReleaseTouch(data, markDone: false);
        host.Player.Tap(Ground);
        Assert.Equal(1, membrane.Clicks);
        Assert.StartsWith("begin-drag begin-hold down", board.Take());

        // What a hold lifts off the ground is dragged on as a thing of its own, and nothing counts as clicked.
        var lifted = new SceneObject("lifted").Add<Listener>();
        // Out of the way, so that the next press begins on the board.
        membrane.SceneObject.Destroy();
        host.Player.Press(Ground);
        board.Take();
        // Has to come while the finger is down, as it hands over a drag in progress. The board
        // gets its end-drag and "lifted" a begin-drag, and later moves go to "lifted" alone.
        input.ContinueDrag(lifted.SceneObject);
        input.CancelPotentialClicks();
        input.CancelInput();
        host.Player.Move(Ground + Vector2.One);
        host.Player.Lift();
        Assert.Equal("end-hold anti-click up end-drag", board.Take());
        Assert.Equal("begin-drag drag drag end-drag", lifted.Take());
    }

    private sealed class Membrane : Component, IPointerDownHandler, IPointerClickHandler, IAllowsDragInput
    {
        public Action<PointerEvent>? PointerDown { get; set; }

        public int Clicks { get; private set; }

        public void OnPointerDown(PointerEvent data) => PointerDown?.Invoke(data);

        public void OnPointerClick(PointerEvent data) => Clicks++;
    }
}
