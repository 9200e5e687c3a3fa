using System.Numerics;

namespace Spirefold.Authoring.Models;

/// <summary>Where the island ends. The shore follows the land's map, some way out and round, so that whoever redraws the map gets a new coast.</summary>
internal static class Coast
{
    /// <summary>Level with pavements and lots, so that none of them looks like a plate on the grass.</summary>
    public const float Ground = 0.0175f;

    /// <summary>What lies flat on the grass, below the surface of lots.</summary>
    public const float OnGrass = Ground + 0.0036f;

    public const float WaterLevel = -0.17f;

    // How much neighbouring tiles melt into one outline.
    private const float Roundness = 0.4f;
    private const int Reach = 4;

    /// <summary>All land, by the corners of its tiles.</summary>
    public static IReadOnlyList<Vector2> Tiles { get; } =
        [.. from x in Enumerable.Range(-20, 40) from z in Enumerable.Range(-20, 40) where Land.IsLand(x, z) select new Vector2(x, z)];

    /// <summary>Tiles from the water's edge, above 0 on the beach and on land.</summary>
    public static float Shore(Vector2 place) => 1.55f + (0.3f * Noise.At(place, 3.4f, 3)) + (0.06f * Noise.At(place, 0.9f, 4)) - FromLand(place);

    /// <summary>How wide the sand is there.</summary>
    public static float Beach(Vector2 place) => 1.2f + (0.22f * Noise.At(place, 2.2f, 5));

    public static float Height(Vector2 place)
    {
        var (shore, beach) = (Shore(place), Beach(place));
        return shore >= beach ? Ground : MathF.Max(float.Lerp(WaterLevel, Ground, shore / beach), -0.6f);
    }

    /// <summary>Straight to the next tile of land, however far out.</summary>
    public static float ToLand(Vector2 place) => MathF.Sqrt(Tiles.Min(tile => Away(tile, place).LengthSquared()));

    private static Vector2 Away(Vector2 tile, Vector2 place) => Vector2.Max(Vector2.Max(tile - place, place - tile - Vector2.One), Vector2.Zero);

    /// <summary>Tiles from the next land that can be built on, at most 0 there.</summary>
    private static float FromLand(Vector2 place)
    {
        var (x, z) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
        var sum = 0f;
        for (var i = x - Reach; i <= x + Reach; i++)
        {
            for (var j = z - Reach; j <= z + Reach; j++)
            {
                if (Land.IsLand(i, j))
                {
                    sum += MathF.Exp(-Away(new(i, j), place).Length() / Roundness);
                }
            }
        }

        return sum == 0 ? Reach : MathF.Min(-Roundness * MathF.Log(sum), Reach);
    }
}
