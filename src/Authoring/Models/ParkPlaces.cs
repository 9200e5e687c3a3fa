using System.Numerics;

namespace Spirefold.Authoring.Models;

/// <summary>What animals find in each park: ways around what stands there, and perches. Places as in the drawing of the park.</summary>
internal static class ParkPlaces
{
    /// <summary>One for each look of a park, under its name with <see cref="Ending"/>.</summary>
    public const string Ending = "_places";

    private static readonly Places[] Levels =
    [
        new(
            Solid: [(-0.34f, 0.32f, 0.08f), (0.33f, 0.34f, 0.07f)],
            Perches: [new(0.02f, 0.32f, 0.34f), new(-0.34f, 0.46f, 0.32f), new(0.33f, 0.34f, 0.34f), new(0.36f, 0.07f, -0.12f)],
            Shown: new(0, 0, -0.05f)),
        new(
            Solid: [(-0.3f, 0.3f, 0.12f), (0.22f, 0.32f, 0.12f), (-0.34f, -0.34f, 0.06f)],
            Perches: [new(0.22f, 0.25f, 0.32f), new(-0.41f, 0.4f, 0.3f), new(-0.34f, 0.34f, -0.34f), new(0.32f, 0.07f, -0.34f)],
            Shown: new(0, 0, -0.05f)),
        new(
            Solid: [(0.08f, 0.14f, 0.26f)],
            Perches: [new(0.08f, 0.1f, 0.09f), new(-0.36f, 0.5f, 0.34f), new(0.37f, 0.36f, -0.34f), new(-0.22f, 0.07f, -0.36f)],
            Shown: new(0.05f, 0, -0.27f)),
        new(
            Solid: [(0, 0, 0.13f)],
            Perches: [new(0, 0.15f, 0), new(-0.38f, 0.3f, -0.38f), new(0.38f, 0.3f, 0.38f), new(-0.38f, 0.3f, 0.38f), new(0.38f, 0.3f, -0.38f)],
            Shown: new(0, 0, -0.26f)),
        new(
            Solid: [(0, 0.2f, 0.26f), (0, -0.12f, 0.08f)],
            Perches: [new(0, 0.67f, 0.2f), new(-0.2f, 0.38f, 0.2f), new(0.2f, 0.38f, 0.2f), new(-0.39f, 0.22f, -0.38f), new(0.39f, 0.22f, -0.38f)],
            Shown: new(0, 0, -0.32f)),
    ];

    public static IEnumerable<ParkOffset> All =>
        from level in Enumerable.Range(1, Parks.Family.Levels.Length)
        from variation in Enumerable.Range(0, Parks.Family.VariationsOf(level))
        select Make(Levels[level - 1], Parks.Family.NameOf(level, variation) + Ending, variation % 2 == 0 ? -1 : 1);

    /// <param name="side">Drawn parks look towards -z, standing ones towards +z, and every second one is mirrored.</param>
    private static ParkOffset Make(Places places, string name, int side)
    {
        return new()
        {
            Name = name,
            Colliders = [.. places.Solid.Select(s => new ParkOffset.ParkCollider(Stand(new(s.X, 0, s.Z)), new(s.Radius), ParkOffset.Shape.Sphere))],
            FlyToPoints = [.. places.Perches.Select(Stand)],
            InspectOffsetGround = Stand(places.Shown),
            InspectOffsetFly = Stand(places.Perches[0]),
        };

        Vector3 Stand(Vector3 place) => new(place.X * side, place.Y, -place.Z);
    }

    private sealed record Places((float X, float Z, float Radius)[] Solid, Vector3[] Perches, Vector3 Shown);
}
