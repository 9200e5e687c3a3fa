using System.Numerics;
using Spirefold.Authoring.Models;

namespace Spirefold.Authoring;

/// <summary>
/// The open country in the woods: a wide meadow around the first village, and glades farther out. It is the same for every player,
/// since the game's first picture shows it; the seed of a city only says which woods surround it.
/// </summary>
internal static class Countryside
{
    /// <summary>So far into a clearing there are still bushes and single trees; half as far the woods around it are thin.</summary>
    private const float Edge = 0.16f;

    // As the player looks at them at first: to the right of the village, and up from it.
    private static readonly (float Right, float Up, float Wide, float High)[] Clearings =
        [(0, -3, 10.5f, 8), (-13, 5, 3.2f, 2.2f), (9, 13, 3, 2.4f), (17, 2, 3.4f, 2.2f), (-2, 19, 3, 2), (13, -7, 3.4f, 2.6f)];

    /// <summary>Single groups, each where it leads the eye to the village.</summary>
    private static readonly Dictionary<(int X, int Z), Growing> Groups = new()
    {
        [(-10, -3)] = Growing.Blossom,
        [(-10, -2)] = Growing.Blossom,
        [(-9, -4)] = Growing.Grove,
        [(-8, -4)] = Growing.Flowers,
        [(-10, -4)] = Growing.Flowers,
        [(-11, -1)] = Growing.Grove,
        [(-11, 0)] = Growing.Birches,
        [(-11, -4)] = Growing.Grove,
        [(-7, 4)] = Growing.Flowers,
        [(-10, 4)] = Growing.Birches,
        [(-4, 4)] = Growing.Blossom,
        [(10, 2)] = Growing.Flock,
        [(-11, 12)] = Growing.Flock,
        [(-1, 2)] = Growing.Birches,
        [(0, 2)] = Growing.Birches,
        [(2, -4)] = Growing.Grove,
        [(-14, 3)] = Growing.Birches,
    };

    private static readonly HashSet<int> Covered = [.. CountryLife.All.SelectMany(static s => s.Tiles), .. Tracks.All.SelectMany(static t => t.Tiles)];

    public static IEnumerable<TreeDistSystem.DrawnTile> Drawn =>
        from x in Enumerable.Range(-20, 40)
        from z in Enumerable.Range(-20, 40)
        where Land.IsLand(x, z)
        let growing = GrowingAt(x, z)
        where growing != Growing.Woods
        select new TreeDistSystem.DrawnTile(TileCoordinates.Index(x, z), (int)growing);

    private static Growing GrowingAt(int x, int z)
    {
        if (Covered.Contains(TileCoordinates.Index(x, z)))
        {
            return Growing.Grass;
        }

        var place = new Vector2(x + 0.5f, z + 0.5f);
        var open = Openness(place);
        if (open <= 0)
        {
            return open > -Edge / 2 ? Noise.Hash(x, z) < 0.35f ? Growing.Birches : Growing.Grove : Growing.Woods;
        }

        if (Groups.TryGetValue((x, z), out var group))
        {
            return group;
        }

        // Along the woods stand bushes and birches; flowers come in drifts.
        var chance = Noise.Hash(x + 31, z + 57);
        return open < Edge && chance < 0.45f ? (Growing)((int)Growing.Bushes + (int)(chance * 6.6f))
            : MathF.Abs(Noise.At(place, 5, 12)) < 0.11f ? Growing.Flowers
            : Growing.Meadow;
    }

    /// <summary>Above 0 in a clearing, and higher towards its middle.</summary>
    private static float Openness(Vector2 place)
    {
        var from = place - new Vector2(-5.5f, -0.5f);
        var (right, up) = ((from.X - from.Y) * 0.7071f, (from.X + from.Y) * 0.7071f);
        return Clearings.Max(c => 1 - new Vector2((right - c.Right) / c.Wide, (up - c.Up) / c.High).Length()) + (0.1f * Noise.At(place, 3, 8));
    }
}
