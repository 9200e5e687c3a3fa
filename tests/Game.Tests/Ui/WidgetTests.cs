using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui;

public sealed class WidgetTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly CanvasRect screen = Canvas.Create().Rect;
    private readonly List<string> said = [];

    public void Dispose() => host.Dispose();

    [Fact]
    public void PressReachesTheFrontmostHandlerThatCanBeSeen()
    {
        screen.Button("Behind", () => said.Add("behind")).Sized(600, 600);
        var group = screen.Group().Sized(600, 600);
        var front = group.Button("Front", () => said.Add("front")).At(Align.Center);
        host.Step();
        host.Player.Tap(front.SceneObject);
        group.SceneObject.Add<CanvasGroup>().Alpha = 0;
        host.Player.Tap(front.SceneObject);
        group.SceneObject.Get<CanvasGroup>()!.Alpha = 1;
        host.Player.Tap(front.SceneObject);
        group.SceneObject.Add<ClipArea>();
        front.At(Align.Center, 0, 500);
        host.Player.Tap(front.SceneObject);
        Assert.Equal(["front", "behind", "front"], said);
    }

    [Fact]
    public void TemplateIsSeenOnWhateverCanvasItComesTo()
    {
        var card = Template.Author(() => CanvasRect.New("Card").Button("Play").Transform.Parent!.SceneObject).Instantiate(screen.SceneObject);
        var button = card.GetBelow<Button>()!;
        button.Clicked.Raised += () => said.Add("play");
        host.Step();
        host.Player.Tap(button.SceneObject);
        Assert.Equal(["play"], said);
    }

    [Fact]
    public void ElementsShowWhatChangedWhileTheyWereHidden()
    {
        var panel = screen.Group();
        var counter = panel.Counter(Icons.Coin, 5);
        var tabs = panel.Tabs("One", "Two");
        host.Step();
        tabs.Chosen = 1;
        host.Step();
        panel.SceneObject.Active = false;
        counter.Value = 9;
        panel.SceneObject.Active = true;
        Assert.Equal("9", counter.Label!.Text);
        Assert.Equal(Vector2.Zero, tabs.Marker!.AnchoredPosition);
    }

    [Fact]
    public void ListScrollsFromItsButtonsAndStopsAtItsEnds()
    {
        var scroll = screen.Scroll(600, 400);
        for (var i = 0; i < 20; i++)
        {
            scroll.Content!.Button($"Row {i}", () => said.Add("clicked"));
        }

        host.Step();
        Assert.Equal(1, scroll.NormalizedPosition.Y, 0.001f);
        var middle = HeadlessInput.Find(scroll.SceneObject);
        host.Player.Drag(middle, middle + new Vector2(0, 60));
        Assert.InRange(scroll.NormalizedPosition.Y, 0.5f, 0.99f);
        Assert.Empty(said);

        host.Player.Scroll(middle, -100);
        host.StepSeconds(3);
        Assert.Equal(0, scroll.NormalizedPosition.Y, 0.001f);

        scroll.Content!.AnchoredPosition += new Vector2(0, 300);
        scroll.OnScroll(middle, 0);
        Assert.Equal(0, scroll.NormalizedPosition.Y, 0.001f);
        scroll.NormalizedPosition = new Vector2(0, 0.5f);
        Assert.Equal(0.5f, scroll.NormalizedPosition.Y, 0.001f);
    }

    [Fact]
    public void DragCanBeHandedToAnotherObject()
    {
        var (from, to) = (Dragged("from"), Dragged("to").At(Align.Left));
        from.Handed = to.SceneObject;
        host.Step();
        var start = HeadlessInput.Find(from.SceneObject);
        host.Player.Drag(start, start + new Vector2(50, 0), 5);
        Assert.Equal(["begin from", "drag from", "end from", "begin to", "drag to", "drag to", "drag to", "end to"], said);
    }

    [Fact]
    public void SliderKeepsToItsRange()
    {
        var slider = screen.SlideBar(0.5f, v => said.Add(FormattableString.Invariant($"{v:0.0}")));
        foreach (var value in new[] { float.PositiveInfinity, float.NaN, 0.3f, 0.3f, -4 })
        {
            slider.Value = value;
        }

        Assert.Equal(["1.0", "0.0", "0.3", "0.0"], said);
        host.Step();
        host.Player.Tap(slider.SceneObject);
        Assert.Equal(0.5f, slider.Value, 0.01f);
    }

    [Fact]
    public void FieldIsEditedLikeAnyText()
    {
        var field = screen.Field("Name", t => said.Add(t));
        field.MaxLength = 12;
        host.Step();
        host.Player.Tap(field.SceneObject);
        host.Player.Type("Old mill 🏠🏠🏠");
        Assert.Equal("Old mill 🏠", field.Text);
        Assert.False(field.Placeholder!.SceneObject.Active);

        host.Player.Strike(Key.Backspace);
        host.Player.Strike(Key.Left, with: Key.LeftControl);
        host.Player.Strike(Key.End, with: Key.LeftShift);
        host.Player.Strike(Key.X, with: Key.LeftControl);
        Assert.Equal(("Old ", "mill "), (field.Text, Input.Clipboard));
        host.Player.Strike(Key.Home);
        host.Player.Strike(Key.V, with: Key.LeftControl);
        host.Player.Strike(Key.A, with: Key.LeftControl);
        host.Player.Strike(Key.C, with: Key.LeftControl);
        Assert.Equal("mill Old ", Input.Clipboard);

        host.Player.Strike(Key.Escape);
        host.Player.Type("ignored");
        Assert.Equal((false, "mill Old "), (field.IsEditing, field.Text));
        Assert.Equal("mill Old ", said[^1]);
    }

    [Theory]
    [InlineData(96, "a long name that goes on and on and on, and on")]
    [InlineData(300, "one\ntwo\nthree\nfour\nfive\nsix\nseven\neight\nnine")]
    public void FieldKeepsItsCaretInSight(float height, string text)
    {
        const float SmoothEdge = 1.01f;
        var field = screen.Field("", height: height);
        host.Step();
        host.Player.Tap(field.SceneObject);
        field.Text = text;
        foreach (var key in new[] { Key.End, Key.Left, Key.Home })
        {
            host.Player.Strike(key, with: Key.RightControl);
            var caret = Assert.Single(field.Label!.Transform.Children).SceneObject.Get<Graphic>()!;
            caret.RefreshMesh();
            var window = (CanvasRect)field.Label.Transform.Parent!;
            for (var i = 0; i < caret.Mesh.VertexCount; i++)
            {
                var corner = window.ToLocal(caret.Rect.ToWorld(caret.Mesh[i].Position));
                Assert.InRange(MathF.Abs(corner.X) - (window.Width / 2), -window.Width, SmoothEdge);
                Assert.InRange(MathF.Abs(corner.Y) - (window.Height / 2), -window.Height, SmoothEdge);
            }
        }

        host.Player.Strike(Key.Escape);
        Assert.Empty(field.Label!.Transform.Children);
    }

    private DragRecorder Dragged(string name)
    {
        var recorder = screen.Group(name).Sized(200, 200).SceneObject.Add<DragRecorder>();
        recorder.SceneObject.Add<HitArea>();
        recorder.Said = said;
        return recorder;
    }

    private sealed class DragRecorder : Component, IBeginDragHandler, IDragHandler, IEndDragHandler
    {
        public List<string> Said { get; set; } = [];

        public SceneObject? Handed { get; set; }

        public void OnBeginDrag(PointerEvent data) => Said.Add($"begin {Name}");

        public void OnDrag(PointerEvent data)
        {
            Said.Add($"drag {Name}");
            data.DragTarget = Handed ?? data.DragTarget;
        }

        public void OnEndDrag(PointerEvent data) => Said.Add($"end {Name}");
    }
}
