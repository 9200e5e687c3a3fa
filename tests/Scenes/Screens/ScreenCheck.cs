using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>What a player would notice about a screen that isn't right.</summary>
internal static class ScreenCheck
{
    private const float SmallestText = 11;

    // Rounding of a layout, and badges on corners.
    private const float Slack = 2;

    public static IEnumerable<string> FindMistakes(SceneObject screen)
    {
        if (screen.GetBelow<Graphic>() is null)
        {
            yield return "is not to be seen";
        }

        var half = (Canvas.ScreenSize / 2) + new Vector2(Slack);
        foreach (var graphic in screen.GetAllBelow<Graphic>())
        {
            // What is cut may reach beyond.
            var (low, high) = CornersOf((graphic.SceneObject.GetAbove<ClipArea>() ?? (Component)graphic).RectOf());
            if (low.X < -half.X || low.Y < -half.Y || high.X > half.X || high.Y > half.Y)
            {
                yield return $"{PathOf(graphic)} leaves the screen";
            }

            if (graphic is Label { Text.Length: > 0 } label)
            {
                if (label.Text.StartsWith('[') || label.Text.Contains("_", StringComparison.Ordinal))
                {
                    yield return $"\"{label.Text}\" is no text";
                }

                if (label.IsCut)
                {
                    yield return $"\"{label.Text}\" does not fit its place";
                }

                if (label.FontSize / Canvas.UnitsPerPixel < SmallestText - 0.01f)
                {
                    yield return $"\"{label.Text}\" is {label.FontSize / Canvas.UnitsPerPixel:F1} pixels high";
                }
            }

            if (graphic is Image { Sprite: null })
            {
                yield return $"{PathOf(graphic)} has no picture";
            }
        }
    }

    private static (Vector3 Low, Vector3 High) CornersOf(CanvasRect rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var (low, high) = (corners[0], corners[0]);
        foreach (var corner in corners)
        {
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        }

        return (low, high);
    }

    private static string PathOf(Component part) => GameHelper.TraceSource(part.Transform).ToString();
}
