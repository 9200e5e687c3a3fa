using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>How cars and people turn back: across the road to the other lane, or in front of a house.</summary>
internal static class Turns
{
    public const string OfCars = "RouteShapesCar";
    public const string OfWalkers = "RouteShapesWalker";

    // Cars drive so far from the middle of the road, people walk so far from it.
    private const float Lane = 0.1f;
    private const float Pavement = 0.4f;

    public static IEnumerable<RouteShapesAsset> All =>
    [
        new() { Name = OfCars, OnRoadUTurn = Across(Lane, 0.4f, Lane), OffRoadUTurn = Loop(0.3f, 0.1f) },
        new() { Name = OfWalkers, OnRoadUTurn = Across(Pavement, 0.5f, 0.08f), OffRoadUTurn = Loop(0.2f, 0.05f) },
    ];

    /// <summary>Ahead on the right side, over the road, and back on the other side.</summary>
    private static UTurn Across(float side, float depth, float corner)
    {
        var (ahead, over, bend) = (depth - corner, 2 * (side - corner), corner * MathF.PI / 2);
        return Draw(2 * (ahead + bend) + over, walked =>
        {
            var middle = ahead + bend + (over / 2);
            var isBack = walked > middle;
            var s = isBack ? (2 * middle) - walked : walked;
            Vector2 point;
            if (s < ahead)
            {
                point = new(0, s);
            }
            else if (s < ahead + bend)
            {
                var (sin, cos) = MathF.SinCos((s - ahead) / corner);
                point = new(corner * (cos - 1), ahead + (corner * sin));
            }
            else
            {
                point = new(-corner - (s - ahead - bend), depth);
            }

            return isBack ? point with { X = (-2 * side) - point.X } : point;
        });
    }

    /// <summary>A drop that begins and ends at the street.</summary>
    private static UTurn Loop(float depth, float width) => Draw(2 * depth, walked =>
    {
        var angle = walked / (2 * depth) * MathF.PI;
        var rise = MathF.Pow(MathF.Sin(angle), 2);
        return new(width * MathF.Sin(2 * angle) * rise, depth * rise);
    });

    private static UTurn Draw(float length, Func<float, Vector2> at)
    {
        const int Steps = 32;
        var times = Enumerable.Range(0, Steps + 1).Select(i => length * i / Steps).ToArray();

        // Half the pace, so that no step is longer than the distance at which the line is kept.
        return new()
        {
            X = Curve.Through([.. times.Select(t => (t * 2, at(t).X))]),
            Z = Curve.Through([.. times.Select(t => (t * 2, at(t).Y))]),
        };
    }
}
