using System.Text;

namespace Spirefold;

/// <summary>A grid of elements. Reads outside it give the default where it was made so; writes there always fail.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class VectorAddressableArray<T>(int width, int height, bool returnDefaultIfOutOfBounds)
{
    private readonly T?[,] array = new T?[width, height];

    public int Width { get; } = width;

    public int Height { get; } = height;

    public Vector2Int32 Center { get; } = new((width + 1) / 2, (height + 1) / 2);

    public T? this[int x, int y]
    {
        get => returnDefaultIfOutOfBounds && !IsInBounds(x, y) ? default : array[x, y];
        set => array[x, y] = value;
    }

    public T? this[Vector2Int32 position]
    {
        get => this[position.X, position.Y];
        set => this[position.X, position.Y] = value;
    }

    public bool IsInBounds(Vector2Int32 position) => IsInBounds(position.X, position.Y);

    public bool IsInBounds(int x, int y) => x >= 0 && x < Width && y >= 0 && y < Height;

    /// <summary>Row by row.</summary>
    public IEnumerable<Vector2Int32> GetPositions()
    {
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                yield return new(x, y);
            }
        }
    }

    /// <summary>Row by row, without those that are null.</summary>
    public IEnumerable<T> GetElements() => GetPositions().Select(p => this[p]).Where(static e => e is not null)!;

    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var row in GetPositions().GroupBy(static p => p.Y))
        {
            text.AppendJoin(", ", row.Select(p => this[p]?.ToString() ?? "null")).AppendLine();
        }

        return text.ToString();
    }
}
