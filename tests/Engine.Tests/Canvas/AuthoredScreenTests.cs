/*
 * Builds the same Sheet twice, once straight onto the canvas and once as a template that goes
 * through a bundle. Both are described as lines of text, depth first, and the two lists must be
 * equal. A difference then shows up as the line of the element that has it.
 */
using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>Screens out of a bundle are those that were authored.</summary>
public sealed class AuthoredScreenTests : IDisposable
{
    private readonly HeadlessHost host = new();
    /// <summary>
    /// Initialisers run in the order of the fields, so the host is there before the canvas.
    /// </summary>
    private readonly CanvasRect screen = Canvas.Create().Rect;

    public void Dispose() => host.Dispose();

    [Fact]
    public void EveryElement_ComesOutOfABundleAsItWentIn()
    {
        var writer = new BundleWriter("screens");
        // The template is authored without a parent; its copy gets the screen as parent only when
        // it is instantiated.
        writer.Add(Template.Author(() => Build(null)).SceneObject);
        var loaded = new Bundle("screens", writer.ToBytes()).Load<SceneObject>("Sheet")!.Instantiate(screen.SceneObject);
        var built = Build(screen);
        // Both sheets get the same second of steps before their places and sizes are read.
        host.StepSeconds(1);
        Assert.Equal(Describe(built), Describe((CanvasRect)loaded.Transform));
    }

    private static CanvasRect Build(CanvasRect? parent)
    {
        var rect = CanvasRect.New("Sheet", parent).Over();
        _ = new Sheet(rect);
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
            // The root's name is left out, as only the elements below it are compared by name.
            // Numbers are rounded to whole units so that tiny differences don't count.
            lines.Add($"{indent}{(indent.Length > 0 ? at.Name : "")} {at.SceneObject.Active} {at.Position:0} {size:0} {string.Join(", ", parts)}");
            foreach (var child in at.Children)
            {
                Add(child, indent + "  ");
            }
        }
    }
}
