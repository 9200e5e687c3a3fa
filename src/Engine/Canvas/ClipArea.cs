using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Shows what lies below it in the hierarchy only inside its rectangle, and lets pointers reach it only there.</summary>
[NeedsRect]
public sealed class ClipArea : Component
{
    /// <summary>Of the corners.</summary>
    [Authored]
    public float Radius { get; set; }

    /// <summary>Its rectangle in the world, within those of all clip areas above it.</summary>
    public Rect WorldRect
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            ((CanvasRect)Transform).GetWorldCorners(corners);
            var low = Vector3.Min(Vector3.Min(corners[0], corners[1]), Vector3.Min(corners[2], corners[3]));
            var high = Vector3.Max(Vector3.Max(corners[0], corners[1]), Vector3.Max(corners[2], corners[3]));
            var own = Engine.Rect.FromCorners(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
            return Outer is { } outer ? Within(own, outer.WorldRect) : own;
        }
    }

    private ClipArea? Outer
    {
        get
        {
            for (var at = Transform.Parent; at is not null; at = at.Parent)
            {
                if (at is CanvasRect { OwnClip: { } clip })
                {
                    return clip;
                }
            }

            return null;
        }
    }

    protected override void OnEnable() => SetOwner(this);

    protected override void OnDisable() => SetOwner(null);

    private static Rect Within(Rect a, Rect b)
    {
        var low = Vector2.Max(a.Position, b.Position);
        var high = Vector2.Min(new Vector2(a.XMax, a.YMax), new Vector2(b.XMax, b.YMax));
        return Engine.Rect.FromCorners(low, Vector2.Max(low, high));
    }

    private void SetOwner(ClipArea? clip)
    {
        var rect = (CanvasRect)Transform;
        rect.OwnClip = clip;
        rect.Canvas?.NoteTree();
    }
}
