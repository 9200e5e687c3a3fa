using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A named part of a texture, with the point it is placed by.</summary>
public class Sprite : EngineObject
{
    public Sprite(Texture texture, Rect? rect = null, Vector2? pivot = null, string name = "")
    {
        Texture = texture;
        Rect = rect ?? new Rect(0, 0, texture.Width, texture.Height);
        Pivot = pivot ?? new Vector2(0.5f);
        Name = name.Length > 0 ? name : texture.Name;
    }

    private protected Sprite(string name, Vector2 size)
    {
        Name = name;
        Rect = new Rect(0, 0, size.X, size.Y);
        Pivot = new Vector2(0.5f);
    }

    public virtual Texture Texture { get; } = null!;

    /// <summary>The part, in pixels of the texture, from its lower left.</summary>
    public Rect Rect { get; }

    /// <summary>0..1 of the part's size.</summary>
    public Vector2 Pivot { get; }

    /// <summary>Widths of the left, bottom, right and top edge that keep their size when the sprite is stretched.</summary>
    public Vector4 Border { get; init; }

    /// <summary>Only for sprites in the world: pixels to a tile.</summary>
    public float PixelsPerUnit { get; init; } = 100;

    public Vector2 Size => Rect.Size;

    /// <summary>In tiles, around the pivot.</summary>
    public Bounds Bounds
    {
        get
        {
            var size = Rect.Size / PixelsPerUnit;
            return new Bounds(new Vector3((new Vector2(0.5f) - Pivot) * size, 0), new Vector3(size / 2, 0));
        }
    }

    /// <summary>The part in texture coordinates, 0..1.</summary>
    public Rect UvRect => new(
        Rect.X / Texture.Width,
        Rect.Y / Texture.Height,
        Rect.Width / Texture.Width,
        Rect.Height / Texture.Height);

    /// <summary>Adds the whole sprite to what a graphic draws.</summary>
    internal virtual void Draw(CanvasMesh mesh, Rect area, Color color) => mesh.AddPicture(Texture, area, UvRect, color);
}
