using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Brings a 3D model into a rectangle of the canvas.</summary>
internal static class ModelFit
{
    /// <summary>The box around all that is drawn of it, in the world; null when there is nothing.</summary>
    public static Bounds? Measure(SceneObject model)
    {
        Bounds? all = null;
        foreach (var renderer in model.GetAllBelow<Renderer>(includeInactive: true))
        {
            if (IsShownIn(model, renderer.SceneObject))
            {
                all = all?.Including(renderer.Bounds) ?? renderer.Bounds;
            }
        }

        return all;
    }

    /// <summary>As large as fits, or a share of that. False when there is nothing to measure.</summary>
    public static bool Scale(SceneObject model, CanvasRect rect, float share = 1)
    {
        var size = Measure(model) is { } bounds ? bounds.Max - bounds.Min : Vector3.Zero;
        if (size.X == 0 || size.Y == 0)
        {
            return false;
        }

        var (low, high) = Corners(rect);
        model.Transform.LocalScale = new Vector3(share * Math.Min((high.X - low.X) / size.X, (high.Y - low.Y) / size.Y));
        return true;
    }

    /// <summary>Its middle comes to that of the rectangle. The depth stays.</summary>
    public static void Center(SceneObject model, CanvasRect rect)
    {
        var bounds = Measure(model) ?? default;
        var (low, high) = Corners(rect);
        var way = ((low + high) - (bounds.Min + bounds.Max)) / 2;
        model.Transform.Position += way with { Z = 0 };
    }

    // The screen around it may still be hidden.
    private static bool IsShownIn(SceneObject model, SceneObject part) => part.Active && (part == model || IsShownIn(model, part.Transform.Parent!.SceneObject));

    private static (Vector3 Low, Vector3 High) Corners(CanvasRect rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return (corners[0], corners[2]);
    }
}
