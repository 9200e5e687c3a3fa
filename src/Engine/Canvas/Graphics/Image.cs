/*
 * Turns a sprite into canvas geometry inside the object's rectangle. BuildMesh picks one route: a
 * plain box without a sprite, up to nine pieces for a sliced sprite that has borders, or the
 * sprite's own drawing, which ImageFill then cuts down for a partly filled image. Aspect fitting
 * comes before these last two, so slices and fill work on the fitted area. The layout asks
 * separately for the sprite's size through ILayoutContent.
 */
using System.Numerics;

namespace Spirefold.Engine;

public enum ImageType
{
    Simple,

    /// <summary>The sprite's border keeps its size; what lies between stretches.</summary>
    Sliced,

    /// <summary>Shows the part that <see cref="Image.FillAmount"/> says.</summary>
    Filled,
}

public enum FillDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,

    /// <summary>Like a clock's hand, from the top.</summary>
    Clockwise,
}

/// <summary>Shows a sprite, or without one a plain box in its colour.</summary>
public sealed class Image : Graphic, ILayoutContent
{
    [Authored]
    public Sprite? Sprite
    {
        get;
        set
        {
            // Another sprite can have another size, so the layout is told as well as the mesh.
            // Setting the same instance again causes neither.
            if (!ReferenceEquals(field, value))
            {
                field = value;
                NoteMesh();
                NoteContent();
            }
        }
    }

    [Authored]
    public ImageType Type
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>0..1.</summary>
    [Authored]
    public float FillAmount
    {
        get;
        // Clamp would let NaN through, so a value that isn't finite becomes 0, even positive
        // infinity.
        set => Set(ref field, float.IsFinite(value) ? Math.Clamp(value, 0, 1) : 0);
    }
    = 1;

    [Authored]
    public FillDirection FillDirection
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether a sliced image has a middle.</summary>
    [Authored]
    public bool FillsCenter
    {
        get;
        set => Set(ref field, value);
    }
    = true;

    /// <summary>Fits into the rectangle instead of filling it.</summary>
    [Authored]
    public bool KeepsAspect
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// The least is 0, so a layout short of space may shrink the image to nothing; the sprite's
    /// size is only what it prefers. A missing or destroyed sprite asks for 0.
    /// </summary>
    LayoutLength ILayoutContent.Measure(Axis axis)
    {
        var size = Sprite is { IsDestroyed: false } sprite ? sprite.Size : Vector2.Zero;
        return new LayoutLength(0, axis == Axis.Horizontal ? size.X : size.Y);
    }

    protected internal override void BuildMesh(CanvasMesh mesh)
    {
        var area = Rect.Rect;
        if (Sprite == null)
        {
            mesh.AddBox(area, 0, Color);
            return;
        }

        if (KeepsAspect)
        {
            area = FitAspect(area, Sprite.Size);
        }

        // A sliced image whose sprite has no border falls through to the plain drawing below.
        if (Type == ImageType.Sliced && Sprite.Border != Vector4.Zero)
        {
            AddSlices(mesh, area, Sprite);
            return;
        }

        Sprite.Draw(mesh, area, Color);
        // The cut works on triangles that are already in the mesh, so it must follow the drawing.
        // At 1 all of it stays and the work is skipped.
        if (Type == ImageType.Filled && FillAmount < 1)
        {
            new ImageFill(area, FillDirection, FillAmount).Apply(mesh);
        }
    }

    /// <summary>
    /// The smaller of the two scales keeps both sides inside. A 50 by 50 sprite in a 200 by 100
    /// area gets min(4, 2) = 2, so it becomes 100 by 100 and starts 50 from the left.
    /// </summary>
    private static Rect FitAspect(Rect area, Vector2 size)
    {
        var fitted = size * Math.Min(area.Width / size.X, area.Height / size.Y);
        return new Rect(area.Center.X - (fitted.X / 2), area.Center.Y - (fitted.Y / 2), fitted.X, fitted.Y);
    }

    // Column by column from the left, each from the bottom.
    private void AddSlices(CanvasMesh mesh, Rect area, Sprite sprite)
    {
        var border = sprite.Border;
        // Where the rectangle is smaller than both borders, they share it.
        var shrink = Math.Min(1, Math.Min(area.Width / (border.X + border.Z + 1e-3f), area.Height / (border.Y + border.W + 1e-3f)));
        var uv = sprite.UvRect;
        var perPixel = uv.Size / sprite.Size;
        // Four edges bound three columns. Borders of 30 and 30 in a width of 40 shrink by about
        // 2/3 to 20 each, which leaves no middle. One factor serves both axes, so corners keep
        // their proportions, and the 1e-3 avoids a division by zero where an axis has no border.
        ReadOnlySpan<float> x = [area.X, area.X + (border.X * shrink), area.XMax - (border.Z * shrink), area.XMax];
        ReadOnlySpan<float> y = [area.Y, area.Y + (border.Y * shrink), area.YMax - (border.W * shrink), area.YMax];
        // Texture edges are not shrunk: a squeezed border still shows its whole picture.
        ReadOnlySpan<float> u = [uv.X, uv.X + (border.X * perPixel.X), uv.XMax - (border.Z * perPixel.X), uv.XMax];
        ReadOnlySpan<float> v = [uv.Y, uv.Y + (border.Y * perPixel.Y), uv.YMax - (border.W * perPixel.Y), uv.YMax];
        for (var column = 0; column < 3; column++)
        {
            for (var row = 0; row < 3; row++)
            {
                if (column == 1 && row == 1 && !FillsCenter)
                {
                    continue;
                }

                var part = new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
                var partUv = new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]);
                mesh.AddPicture(sprite.Texture, part, partUv, Color, area, 0);
            }
        }
    }
}
