using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui;

public sealed class ScreenTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly CanvasRect screen = Canvas.Create().Rect;

    public void Dispose() => host.Dispose();

    [Fact]
    public void EveryElementComesOutOfABundleAsItWentIn()
    {
        var writer = new BundleWriter("screens");
        writer.Add(Template.Author(() => Build(null)).SceneObject);
        var loaded = new Bundle("screens", writer.ToBytes()).Load<SceneObject>("Sheet")!.Instantiate(screen.SceneObject);
        var built = Build(screen);
        host.StepSeconds(1);
        Assert.Equal(Describe(built), Describe((CanvasRect)loaded.Transform));
    }

    [Theory]
    [InlineData(800, 600)]
    [InlineData(1280, 720)]
    [InlineData(3840, 2160)]
    [InlineData(800, 1200)]
    public void EveryElementFitsTheWindow(int width, int height)
    {
        host.Resize(width, height);
        var sheet = Build(screen);
        host.Step();
        var corners = new Vector3[4];
        foreach (var graphic in sheet.SceneObject.GetAllBelow<Graphic>().Where(g => g.Place.Clip is null))
        {
            graphic.Rect.GetWorldCorners(corners);
            Assert.All(corners, c => Assert.True(MathF.Abs(c.X) <= screen.Width / 2 && MathF.Abs(c.Y) <= screen.Height / 2, $"{graphic} at {c}"));
            Assert.False(graphic is Label { Text.Length: > 0 } label && label.TextSize.X > label.Rect.Width + 1, $"{graphic} is cut");
        }
    }

    private static CanvasRect Build(CanvasRect? parent)
    {
        var rect = CanvasRect.New("Sheet", parent).Over();
        new Sheet(rect).Days.Chosen = 1;
        return rect;
    }

    private static List<string> Describe(CanvasRect root)
    {
        var lines = new List<string>();
        Add(root, "");
        return lines;

        void Add(Transform at, string indent)
        {
            var size = (at as CanvasRect)?.Size ?? Vector2.Zero;
            var parts = at.SceneObject.Components.Select(c => c is Graphic g ? $"{g.GetType().Name} {g.Color} {(g as Label)?.Text}" : c.GetType().Name);
            lines.Add($"{indent}{(indent.Length > 0 ? at.Name : "")} {at.SceneObject.Active} {at.Position:0} {size:0} {string.Join(", ", parts)}");
            foreach (var child in at.Children)
            {
                Add(child, indent + "  ");
            }
        }
    }
}
