using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class ParkOffset
{
    private const int Attempts = 4;

    /// <summary>Finds a place in the park that an animal can walk to. False when it had better stay where it is.</summary>
    /// <param name="start">Where it is, in the world.</param>
    /// <param name="rotation">How the park stands.</param>
    public bool GetValidWalkTarget(Vector3 start, int rotation, out Vector3 target) =>
        Search(start, out target, () =>
        {
            var place = PickPlace(start.Y);
            return !IsTaken(place, rotation) && IsWayClear(start, place, rotation) ? place : null;
        });

    /// <summary>The same for one that hops, or flies to a perch.</summary>
    public bool GetValidHopTarget(Vector3 start, int rotation, bool canFly, out Vector3 target)
    {
        Vector3? perch = null;
        return Search(start, out target, () =>
        {
            // The more perches, the sooner it takes one; from then on it flies.
            if (canFly && FlyToPoints.Length * 5 > SharedRandom.Int(1, 100))
            {
                var found = RotatePoint(FlyToPoints[SharedRandom.Int(0, FlyToPoints.Length)], rotation);
                perch = Vector3.DistanceSquared(ToWorld(start, found), start) > 0.01f ? found : perch;
            }

            var place = perch ?? PickPlace(0);
            return (perch is not null || !IsTaken(place, rotation)) && (start.Y > place.Y || IsWayClear(start, place, rotation)) ? place : null;
        });
    }

    private static bool Search(Vector3 start, out Vector3 target, Func<Vector3?> attempt)
    {
        for (var i = 0; i < Attempts; i++)
        {
            if (attempt() is { } place)
            {
                target = ToWorld(start, place);
                return true;
            }
        }

        target = start;
        return false;
    }

    private static Vector3 PickPlace(float height) => new(SharedRandom.Float(-0.5f, 0.4999f), height, SharedRandom.Float(-0.5f, 0.4999f));

    private static Vector3 MiddleOf(Vector3 start) => new(MathF.Floor(start.X) + 0.5f, 0, MathF.Floor(start.Z) + 0.5f);

    private static Vector3 ToWorld(Vector3 start, Vector3 place) => MiddleOf(start) + place;

    private bool IsTaken(Vector3 place, int rotation) => Array.Exists(Colliders, c => c.Contains(place, rotation));

    /// <summary>Whether the line through both places passes all that is round.</summary>
    private bool IsWayClear(Vector3 start, Vector3 place, int rotation)
    {
        var from = start - MiddleOf(start);
        var way = place - from;
        return !Array.Exists(Colliders, c =>
        {
            var aside = from - c.RotatedPosition(rotation);
            var along = Vector3.Dot(way, aside);
            return c.Shape == Shape.Sphere
                && (along * along) - (way.LengthSquared() * (aside.LengthSquared() - (c.Dimensions.X * c.Dimensions.X))) >= 0;
        });
    }
}
