using System.Globalization;

namespace Spirefold;

/// <summary>
/// A cell of a city board: x and y in -128..127, and their packed index, which keys everything that is stored by tile.
/// </summary>
public readonly struct TileCoordinates : IEquatable<TileCoordinates>
{
    public const int bitsPerDimension = 8;
    public const int maxSize = 1 << bitsPerDimension;
    public const int halfSize = maxSize / 2;

    /// <summary>The index of (0, 0).</summary>
    public const int offset = (halfSize * maxSize) + halfSize;

    public readonly int x;

    /// <summary>Depth: the z axis of the world.</summary>
    public readonly int y;

    public readonly int index;

    public TileCoordinates(int x, int y)
    {
        this.x = x;
        this.y = y;
        index = Index(x, y);
    }

    public TileCoordinates(int index)
    {
        x = (index / maxSize) - halfSize;
        y = (index % maxSize) - halfSize;
        this.index = index;
    }

    /// <summary>What a decoration's random look depends on.</summary>
    public enum RandomType
    {
        RANDOM = 0,
        TILE_COORD = 1,
        WORLD_COORD = 2,
    }

    public static TileCoordinates zero { get; } = new(0, 0);

    public static IReadOnlyList<TileCoordinates> CardinalNeighbors { get; } = [new(-1, 0), new(0, 1), new(1, 0), new(0, -1)];

    public static IReadOnlyList<TileCoordinates> CornerNeighbors { get; } = [new(-1, -1), new(-1, 1), new(1, -1), new(1, 1)];

    public static IReadOnlyList<TileCoordinates> AllNeighbors { get; } = [.. CardinalNeighbors, .. CornerNeighbors];

    /// <summary>Steps between indices; they know nothing of the board's edge.</summary>
    public static IReadOnlyList<int> CardinalNeighborIndices { get; } = [.. CardinalNeighbors.Select(static n => Delta(n.x, n.y))];

    public static IReadOnlyList<int> CornerNeighborIndices { get; } = [.. CornerNeighbors.Select(static n => Delta(n.x, n.y))];

    public static IReadOnlyList<int> AllNeighborIndices { get; } = [.. CardinalNeighborIndices, .. CornerNeighborIndices];

    /// <summary>False for an index that no board has.</summary>
    public bool IsOnBoard => index is >= 0 and < maxSize * maxSize;

    public float magnitude => (float)Math.Sqrt((x * x) + (y * y));

    public float sqrMagnitude => (x * x) + (y * y);

    public static bool operator ==(TileCoordinates a, TileCoordinates b) => a.Equals(b);

    public static bool operator !=(TileCoordinates a, TileCoordinates b) => !a.Equals(b);

    public static TileCoordinates operator +(TileCoordinates a, TileCoordinates b) => new(a.x + b.x, a.y + b.y);

    public static TileCoordinates operator -(TileCoordinates a, TileCoordinates b) => new(a.x - b.x, a.y - b.y);

    public static TileCoordinates operator -(TileCoordinates a) => new(-a.x, -a.y);

    public static int Index(int x, int y) => Delta(x, y) + offset;

    public static int Delta(int dx, int dy) => (dx * maxSize) + dy;

    public static TileCoordinates Min(TileCoordinates a, TileCoordinates b) => new(Math.Min(a.x, b.x), Math.Min(a.y, b.y));

    public static TileCoordinates Max(TileCoordinates a, TileCoordinates b) => new(Math.Max(a.x, b.x), Math.Max(a.y, b.y));

    /// <summary>The indices of a rectangle, w along x and h along y.</summary>
    public static IEnumerable<int> Area(int origin, int w, int h)
    {
        for (var row = 0; row < h; row++)
        {
            for (var column = 0; column < w; column++)
            {
                yield return origin + Delta(column, row);
            }
        }
    }

    /// <summary>This tile, whether inside or not, then rings of growing distance, until one lies wholly outside.</summary>
    public IEnumerable<TileCoordinates> Spiral(ProtoCity.CityDimensions dimensions)
    {
        yield return this;
        var isInside = true;
        for (var distance = 1; isInside; distance++)
        {
            isInside = false;
            foreach (var tile in Ring(distance))
            {
                if (dimensions.Contains(tile))
                {
                    isInside = true;
                    yield return tile;
                }
            }
        }
    }

    public bool Equals(TileCoordinates other) => x == other.x && y == other.y;

    public override bool Equals(object? other) => other is TileCoordinates tile && Equals(tile);

    public override int GetHashCode() => index;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{x},{y}");

    // From the upper left corner along the top, down the right, back along the bottom, and up the left.
    private IEnumerable<TileCoordinates> Ring(int distance)
    {
        for (var along = -distance; along < distance; along++)
        {
            yield return new(x + along, y + distance);
        }

        for (var along = distance; along > -distance; along--)
        {
            yield return new(x + distance, y + along);
        }

        for (var along = distance; along > -distance; along--)
        {
            yield return new(x + along, y - distance);
        }

        for (var along = -distance; along < distance; along++)
        {
            yield return new(x - distance, y + along);
        }
    }
}
