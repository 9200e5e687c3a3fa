using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A plain box with round corners, an edge and a soft shadow.</summary>
public sealed class Box : Graphic
{
    [Authored]
    public float Radius
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Width of a line along the inside of its edge; 0 for none.</summary>
    [Authored]
    public float LineWidth
    {
        get;
        set => Set(ref field, value);
    }

    [Authored]
    public Color LineColor
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Nothing but the line.</summary>
    [Authored]
    public bool IsHollow
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>0..1: how much light falls on its upper edge, and none on the lower one.</summary>
    [Authored]
    public float Sheen
    {
        get;
        set => Set(ref field, value);
    }

    [Authored]
    public Color ShadowColor
    {
        get;
        set => Set(ref field, value);
    }
    = Color.Clear;

    [Authored]
    public Vector2 ShadowOffset
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How far the shadow fades, on both sides of its edge.</summary>
    [Authored]
    public float ShadowSoftness
    {
        get;
        set => Set(ref field, value);
    }

    protected internal override void BuildMesh(CanvasMesh mesh)
    {
        var area = Rect.Rect;
        var middle = IsHollow || Sheen > 0 ? default : Middle(area);
        if (ShadowColor.A > 0)
        {
            var shadow = area with { X = area.X + ShadowOffset.X, Y = area.Y + ShadowOffset.Y };
            mesh.AddBox(shadow, Radius, ShadowColor, ShadowSoftness, Color.A == 1 ? middle : default);
        }

        if (!IsHollow)
        {
            var first = mesh.VertexCount;
            mesh.AddBox(area, Radius, Color, hole: middle);
            if (middle.Width > 0)
            {
                mesh.AddFlat(middle, Color);
            }

            if (Sheen > 0)
            {
                mesh[first + 1].Color = mesh[first + 2].Color = Color.Lerp(Color, Color.White.WithAlpha(Color.A), Sheen);
            }
        }

        if (LineWidth > 0)
        {
            mesh.AddBox(area, Radius, LineColor, -LineWidth);
        }
    }

    // Large plates are most of a screen's pixels. Away from their edges these are all alike, and nothing below them shows.
    private Rect Middle(Rect area)
    {
        const float Large = 240;
        // The square in the corner's circle begins here; a little more keeps clear of the smooth edge.
        var inset = (Radius * 0.3f) + 4;
        var middle = new Rect(area.X + inset, area.Y + inset, area.Width - (2 * inset), area.Height - (2 * inset));
        return Math.Min(middle.Width, middle.Height) >= Large ? middle : default;
    }
}
