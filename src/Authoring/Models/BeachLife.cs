using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What lies on the beaches and in the shallow water, each thing where the coast has room for it.</summary>
internal static class BeachLife
{
    /// <summary>Along the coast. Its entrance stays free.</summary>
    private const float Jetty = -4.2f;

    private static readonly Paint[] Cloths = [Paints.Red, Paints.Yellow, Paints.Teal, Paints.Orange, Paints.Blue, Paints.Pink];

    /// <summary>One thing and where it is.</summary>
    public readonly record struct Thing(Mesh Mesh, Vector3 Place, Quaternion Turn, float Size = 1)
    {
        public Matrix4x4 Matrix => Matrix4x4.CreateScale(Size) * Matrix4x4.CreateFromQuaternion(Turn) * Matrix4x4.CreateTranslation(Place);
    }

    public static IEnumerable<Thing> All()
    {
        var grasses = Enumerable.Range(0, 3).Select(ShoreModels.DuneGrass).ToArray();
        var rocks = Enumerable.Range(0, 3).Select(ShoreModels.Rocks).ToArray();
        var shades = Enumerable.Range(0, 6).Select(static i => ShoreModels.Sunshade(Cloths[i], Cloths[(i + 2) % 6], Cloths[(i + 3) % 6])).ToArray();
        var glints = Enumerable.Range(0, 3).Select(ShoreModels.Glints).ToArray();
        var count = 0;
        for (var x = -22; x < 22; x++)
        {
            for (var z = -22; z < 22; z++)
            {
                var pick = Noise.Hash(x + 91, z - 17);
                var place = new Vector2(x + 0.2f + (0.6f * Noise.Hash(x, z + 50)), z + 0.2f + (0.6f * Noise.Hash(x + 50, z)));
                var (shore, beach) = (Coast.Shore(place), Coast.Beach(place));
                count++;
                if (shore > 0.75f * beach && shore < beach + 0.15f && pick < 0.6f)
                {
                    yield return On(place, grasses[count % 3], pick * 900);
                }
                else if (shore > 0.4f && shore < 0.75f * beach && pick < 0.5f && IsSunny(place) && MathF.Abs(place.X - Jetty) > 0.7f)
                {
                    yield return On(place, shades[count % 6], pick * 900);
                }
                else if (shore is > -0.5f and < 0.1f && pick > 0.9f)
                {
                    yield return On(place, rocks[count % 3], pick * 900, 0.5f + (pick * 0.3f));
                }
                else if (shore is < -0.9f && place.Length() < 21 && pick < 0.4f)
                {
                    yield return new Thing(glints[count % 3], new Vector3(place.X, Coast.WaterLevel, place.Y), Yaw(45));
                }
            }
        }

        // The landing stage, straight below the village.
        var end = WaterBelow(Jetty);
        yield return new Thing(ShoreModels.Jetty(2), new Vector3(Jetty, -0.06f, end + 0.35f), Yaw(4));
        yield return new Thing(ShoreModels.RowingBoat(Paints.Red), new Vector3(-3.7f, Coast.WaterLevel, end - 0.9f), Yaw(16));
        var sail = ShoreModels.SailBoat(Paints.Blue);
        foreach (var (x, away, yaw) in ((float, float, float)[])[(-2.7f, 1.6f, -55), (1.4f, 4.2f, 30), (-1.2f, 8.6f, 100)])
        {
            yield return new Thing(sail, new Vector3(x, Coast.WaterLevel, end - away), Yaw(yaw));
        }

        yield return new Thing(ShoreModels.LighthouseRock(), new Vector3(4.5f, Coast.WaterLevel, end - 7), Quaternion.Identity);
        var swimmer = ShoreModels.Swimmer();
        foreach (var (x, away) in ((float, float)[])[(-5.1f, 0.9f), (-1.6f, 0.8f), (0.5f, 1.2f), (-6.2f, 0.8f)])
        {
            yield return new Thing(swimmer, new Vector3(x, Coast.WaterLevel, WaterBelow(x) - away), Yaw(x * 100));
        }

        var walkers = Enumerable.Range(0, 4).Select(ShoreModels.Walker).ToArray();
        foreach (var (i, x) in ((float[])[-1.9f, -3.1f, -5.3f, 0.6f]).Index())
        {
            yield return On(new(x, WaterBelow(x) + 0.45f + (i * 0.1f)), walkers[i], i * 100);
        }

        yield return On(new(0.2f, WaterBelow(0.2f) + 0.6f), ShoreModels.BeachBall(), 0);
    }

    // The side that the sun and the player's eye fall on.
    private static bool IsSunny(Vector2 place) => Coast.Shore(place + new Vector2(0.5f, -0.5f)) < Coast.Shore(place);

    private static float WaterBelow(float x)
    {
        var z = -3f;
        while (Coast.Shore(new(x, z)) > 0)
        {
            z -= 0.05f;
        }

        return z;
    }

    /// <summary>Leaning as the sand does.</summary>
    private static Thing On(Vector2 place, Mesh mesh, float yaw, float size = 1)
    {
        var height = Coast.Height(place);
        var normal = Vector3.Normalize(new((height - Coast.Height(place + new Vector2(0.2f, 0))) / 0.2f, 1, (height - Coast.Height(place + new Vector2(0, 0.2f))) / 0.2f));
        var axis = Vector3.Cross(Vector3.UnitY, normal);
        var lean = axis.LengthSquared() < 1e-6f ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.Acos(Math.Min(normal.Y, 1)));
        return new Thing(mesh, new Vector3(place.X, height, place.Y), lean * Yaw(yaw), size);
    }

    private static Quaternion Yaw(float degrees) => Quaternion.CreateFromYawPitchRoll(degrees * MathF.PI / 180, 0, 0);
}
