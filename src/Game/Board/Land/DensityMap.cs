using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Levels from 0 up on a square, where neighbours are alike: the corners are dealt, then again and again each point
/// in the middle of others becomes their mean, give or take a spread that halves each time.
/// </summary>
public sealed class DensityMap
{
    private readonly int[,] levels;
    private readonly int highest;

    public DensityMap(int side, int levelCount, int spread, WildernessPrefabSet ranges)
    {
        Side = side;
        levels = new int[side, side];
        highest = Math.Max(0, levelCount - 1);
        levels[0, 0] = Deal(ranges.BottomCornerRange);
        levels[side - 1, 0] = Deal(ranges.RightCornerRange);
        levels[0, side - 1] = Deal(ranges.LeftCornerRange);
        levels[side - 1, side - 1] = Deal(ranges.TopCornerRange);
        int? center = ranges.CenterRange is { Min: >= 0, Max: >= 0 } ? Deal(ranges.CenterRange) : null;
        for (var step = side - 1; step > 1; step /= 2)
        {
            FillSquares(step, spread, center);
            FillEdges(step, spread);
            spread = (int)MathF.Round(spread * 0.5f);
            center = null;
        }
    }

    public int Side { get; }

    /// <summary>Outside it goes on as at its edge.</summary>
    public int this[int x, int z] => levels[Math.Clamp(x, 0, Side - 1), Math.Clamp(z, 0, Side - 1)];

    /// <summary>The least side that holds so many tiles and can be halved down to single ones.</summary>
    public static int SideFor(int tiles)
    {
        var side = 8;
        while (side < tiles - 1)
        {
            side *= 2;
        }

        return side + 1;
    }

    private int Deal(WildernessPrefabSet.LevelRange range)
    {
        var max = Math.Clamp(range.Max, 0, highest + 1);
        var min = Math.Min(max, range.Min);
        return max == min ? Math.Min(highest, max) : SharedRandom.Int(min, max);
    }

    private void FillSquares(int step, int spread, int? center)
    {
        var half = step / 2;
        for (var x = half; x < Side; x += step)
        {
            for (var z = half; z < Side; z += step)
            {
                levels[x, z] = center ?? Between(spread, (x - half, z - half), (x + half, z - half), (x - half, z + half), (x + half, z + half));
            }
        }
    }

    private void FillEdges(int step, int spread)
    {
        var half = step / 2;
        for (var x = 0; x < Side; x += half)
        {
            for (var z = x / half % 2 == 0 ? half : 0; z < Side; z += step)
            {
                levels[x, z] = Between(spread, (x - half, z), (x, z - half), (x + half, z), (x, z + half));
            }
        }
    }

    private int Between(int spread, params ReadOnlySpan<(int X, int Z)> neighbours)
    {
        var (sum, count) = (0, 0);
        foreach (var (x, z) in neighbours)
        {
            if (x >= 0 && x < Side && z >= 0 && z < Side)
            {
                sum += levels[x, z];
                count++;
            }
        }

        return Math.Clamp((sum / count) - spread + (int)MathF.Round(2 * SharedRandom.Float() * spread), 0, highest);
    }
}
