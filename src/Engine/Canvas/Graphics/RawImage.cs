namespace Spirefold.Engine;

/// <summary>Shows a texture, or a part of one, as it is.</summary>
public sealed class RawImage : Graphic
{
    [Authored]
    public Texture? Texture
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The part that is shown, 0..1.</summary>
    [Authored]
    public Rect UvRect
    {
        get;
        set => Set(ref field, value);
    }
    = new(0, 0, 1, 1);

    /// <summary>Which of a texture's slices is shown.</summary>
    [Authored]
    public int Slice
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Of the corners; half the size makes a circle.</summary>
    [Authored]
    public float Radius
    {
        get;
        set => Set(ref field, value);
    }

    protected internal override void BuildMesh(CanvasMesh mesh)
    {
        if (Texture == null)
        {
            return;
        }

        var height = UvRect.Height / Texture.Slices;
        var bottom = (Texture.Slices - 1 - Slice + UvRect.Y) / Texture.Slices;
        mesh.AddPicture(Texture, Rect.Rect, UvRect with { Y = bottom, Height = height }, Color, Radius);
    }
}
