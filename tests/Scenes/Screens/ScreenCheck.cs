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
                if (label.Text.StartsWith('[') || label.Text.AsSpan().ContainsAny('_', '{', '}'))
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

        foreach (var mistake in FindCollisions(screen))
        {
            yield return mistake;
        }
    }

    /// <summary>Words that leave their plate, words or pictures over words, and buttons over buttons.</summary>
    private static IEnumerable<string> FindCollisions(SceneObject screen)
    {
        var seen = screen.GetAllBelow<Graphic>().Where(static g => IsSeen(g)).Index().ToArray();
        var words = seen.Where(static g => g.Item is Label { Text.Length: > 0 }).Select(static g => (g.Index, Label: (Label)g.Item, Place: PlaceOf((Label)g.Item)))
            .Where(static w => w.Place is { Width: > 0, Height: > 0 }).ToArray();
        foreach (var (i, label, place) in words)
        {
            var middle = new Rect((place.X + place.XMax) / 2, (place.Y + place.YMax) / 2, 0, 0);
            if (seen[..i].LastOrDefault(g => IsPlate(g.Item) && Contains(BoundsOf(g.Item), middle)).Item is { } plate && !Contains(BoundsOf(plate), place) && !IsCut(plate) && IsAbove(plate.Transform.Parent!, label))
            {
                yield return $"\"{label.Text}\" leaves {PathOf(plate)}";
            }

            if (label.SceneObject.GetAbove<ClipArea>() is { } clip && !Contains(clip.WorldRect, place))
            {
                yield return $"\"{label.Text}\" is cut by {PathOf(clip)}";
            }

            foreach (var (k, picture) in seen[(i + 1)..])
            {
                if (picture is Image or RawImage && Meet(place, BoundsOf(picture)) && !IsCovered(place, BoundsOf(picture), i, k))
                {
                    yield return $"{PathOf(picture)} lies over \"{label.Text}\"";
                }
            }

            foreach (var (k, other, otherPlace) in words)
            {
                if (i < k && Meet(place, otherPlace) && !IsCovered(place, otherPlace, i, k))
                {
                    yield return $"\"{label.Text}\" and \"{other.Text}\" lie over each other";
                }
            }
        }

        var buttons = screen.GetAllBelow<Button>().Where(static b => b.SceneObject.Get<Graphic>() is { } g && IsSeen(g)).ToArray();
        foreach (var (i, button) in buttons.Index())
        {
            if (button.SceneObject.GetAbove<ScrollView>() is null && IsCut(button.SceneObject.Get<Graphic>()!))
            {
                yield return $"{PathOf(button)} is cut";
            }

            foreach (var other in buttons[(i + 1)..])
            {
                if (!IsAbove(button.Transform, other) && Meet(BoundsOf(button), BoundsOf(other))
                    && !IsCovered(BoundsOf(button), BoundsOf(other), IndexOf(button), IndexOf(other)))
                {
                    yield return $"{PathOf(button)} and {PathOf(other)} lie over each other";
                }
            }
        }

        int IndexOf(Button button) => Array.FindIndex(seen, g => g.Item == button.SceneObject.Get<Graphic>());

        // A plate between them belongs to a card that lies on top.
        bool IsCovered(Rect one, Rect other, int below, int above)
        {
            var common = Common(one, other);
            return seen[(below + 1)..above].Any(g => IsPlate(g.Item) && Contains(BoundsOf(g.Item), common));
        }
    }

    private static bool IsPlate(Graphic graphic) => graphic is Box { IsHollow: false, Color.A: > 0.5f };

    /// <summary>Larger than the window through which it is seen, as scenery is.</summary>
    private static bool IsCut(Graphic plate)
    {
        var (low, high) = CornersOf(plate.RectOf());
        return high.X - low.X > BoundsOf(plate).Width + Slack || high.Y - low.Y > BoundsOf(plate).Height + Slack;
    }

    private static bool IsAbove(Transform part, Component other)
    {
        for (var at = other.Transform; at is not null; at = at.Parent)
        {
            if (at == part)
            {
                return true;
            }
        }

        return false;
    }

    private static bool IsSeen(Graphic graphic)
    {
        for (var at = graphic.Transform; at is not null; at = at.Parent)
        {
            if (at.SceneObject.Get<CanvasGroup>() is { Alpha: < 0.1f })
            {
                return false;
            }
        }

        var bounds = BoundsOf(graphic);
        return graphic.Color.A > 0.1f && bounds is { Width: > 0, Height: > 0 }
            && (graphic.SceneObject.GetAbove<ClipArea>() is not { } clip || Meet(bounds, clip.WorldRect));
    }

    /// <summary>Of its letters, without the air above and below them. What scrolls may be cut.</summary>
    private static Rect PlaceOf(Label label)
    {
        var (bounds, scale, point) = (BoundsOf(label), label.Transform.WorldScale.X, label.Alignment.Point());
        var size = label.TextSize * scale;
        var air = label.FontSize * scale * 0.2f;
        var low = bounds.Position + ((new Vector2(bounds.Width, bounds.Height) - size) * point);
        var place = new Rect(low.X, low.Y + air, size.X, size.Y - (2 * air));
        return label.SceneObject.GetAbove<ScrollView>() is not null && label.SceneObject.GetAbove<ClipArea>() is { } clip ? Common(place, clip.WorldRect) : place;
    }

    /// <summary>Of what is seen of it.</summary>
    private static Rect BoundsOf(Component part)
    {
        var (low, high) = CornersOf(part.RectOf());
        var bounds = Rect.FromCorners(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
        return part.SceneObject.GetAbove<ClipArea>() is { } clip && part is not Label ? Common(bounds, clip.WorldRect) : bounds;
    }

    private static Rect Common(Rect a, Rect b)
    {
        var low = Vector2.Max(a.Position, b.Position);
        return Rect.FromCorners(low, Vector2.Max(low, Vector2.Min(new Vector2(a.XMax, a.YMax), new Vector2(b.XMax, b.YMax))));
    }

    private static bool Contains(Rect outer, Rect inner) =>
        inner.X > outer.X - Slack && inner.Y > outer.Y - Slack && inner.XMax < outer.XMax + Slack && inner.YMax < outer.YMax + Slack;

    private static bool Meet(Rect a, Rect b) =>
        a.X + Slack < b.XMax && b.X + Slack < a.XMax && a.Y + Slack < b.YMax && b.Y + Slack < a.YMax;

    internal static (Vector3 Low, Vector3 High) CornersOf(CanvasRect rect)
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
