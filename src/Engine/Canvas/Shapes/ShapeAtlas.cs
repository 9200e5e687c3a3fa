using System.Numerics;

namespace Spirefold.Engine;

/// <summary>The one picture that holds all glyphs and icons in use as distance fields, so that a whole screen is drawn in one go.</summary>
internal static class ShapeAtlas
{
    public const int Size = 2048;

    private static readonly byte[] Texels = new byte[Size * Size];
    private static readonly List<AtlasShape> Waiting = [];
    private static int shelfX;
    private static int shelfY;
    private static int shelfHeight;
    private static int firstStaleRow = Size;
    private static int lastStaleRow = -1;

    /// <summary>Changes when the atlas was full and began anew: places that were noted before are void.</summary>
    public static int Filling { get; private set; } = 1;

    /// <summary>The shape's place in texture coordinates. Its picture is drawn by the next <see cref="Refresh"/>.</summary>
    public static (Vector2 Low, Vector2 High) Place(AtlasShape shape)
    {
        if (shape.Filling != Filling)
        {
            Reserve(shape);
            Waiting.Add(shape);
        }

        return (new Vector2(shape.X, shape.Y) / Size, new Vector2(shape.X + shape.Width, shape.Y + shape.Height) / Size);
    }

    /// <summary>Draws what is new, on all cores, and gives the rows that changed to <paramref name="upload"/>.</summary>
    public static void Refresh(AtlasUpload upload, bool all = false)
    {
        if (Waiting.Count > 0)
        {
            Parallel.ForEach(Waiting, Draw);
            foreach (var shape in Waiting)
            {
                firstStaleRow = Math.Min(firstStaleRow, shape.Y);
                lastStaleRow = Math.Max(lastStaleRow, shape.Y + shape.Height - 1);
            }

            Waiting.Clear();
        }

        if (all)
        {
            (firstStaleRow, lastStaleRow) = (0, Size - 1);
        }

        if (lastStaleRow >= firstStaleRow)
        {
            upload(firstStaleRow, Texels.AsSpan(firstStaleRow * Size, (lastStaleRow - firstStaleRow + 1) * Size));
            (firstStaleRow, lastStaleRow) = (Size, -1);
        }
    }

    private static void Reserve(AtlasShape shape)
    {
        if (shelfX + shape.Width > Size)
        {
            (shelfX, shelfY, shelfHeight) = (0, shelfY + shelfHeight, 0);
        }

        if (shelfY + shape.Height > Size)
        {
            Filling++;
            Waiting.Clear();
            (shelfX, shelfY, shelfHeight) = (0, 0, 0);
        }

        (shape.X, shape.Y, shape.Filling) = (shelfX, shelfY, Filling);
        shelfX += shape.Width;
        shelfHeight = Math.Max(shelfHeight, shape.Height);
    }

    private static void Draw(AtlasShape shape)
    {
        var picture = new byte[shape.Width * shape.Height];
        shape.Draw(picture);
        for (var row = 0; row < shape.Height; row++)
        {
            picture.AsSpan(row * shape.Width, shape.Width).CopyTo(Texels.AsSpan(((shape.Y + row) * Size) + shape.X));
        }
    }
}

internal delegate void AtlasUpload(int firstRow, ReadOnlySpan<byte> rows);
