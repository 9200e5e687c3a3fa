using System.Numerics;
using System.Runtime.InteropServices;

namespace Spirefold;

/// <summary>Where somebody will be, from the start of the way to its end.</summary>
public sealed class TrafficCapsuleChain
{
    private const float Interval = 0.1f;

    // Two cars that drive towards each other come so much closer in one interval.
    private const float ClosestApproach = 3f * Interval;

    private readonly List<TrafficCapsule> capsules = [];

    /// <summary>Who is on a lot is not in the street, and in nobody's way.</summary>
    private readonly List<bool> isOnRoad = [];

    private float radius;
    private float halfLength;

    public TrafficPriority Priority { get; private set; }

    /// <summary>Its owner has gone.</summary>
    public bool IsDead { get; internal set; }

    /// <summary>Seconds since it started; stands still at 0 while it waits.</summary>
    internal float Age { get; set; }

    internal float Duration => capsules.Count * Interval;

    /// <summary>Lets a search meet each chain once.</summary>
    internal int LastSearch { get; set; }

    internal void Foresee(ITrafficEntity entity, TrafficPriority priority, float length, float newRadius, RoutingSystem roads)
    {
        capsules.Clear();
        isOnRoad.Clear();
        (Priority, Age, radius, halfLength, IsDead) = (priority, 0, newRadius, length / 2, false);

        // The corners of a body lie outside of a round end that is only as long as the body.
        var axis = Math.Max(0, halfLength - (radius / 2));
        entity.Reset();
        while (true)
        {
            entity.Sample(out var position, out var heading);
            capsules.Add(new(new(position.X, position.Z), new Vector2(heading.X, heading.Z) * axis));
            var isRoad = roads.IsRoad(position.ToTileCoordinates());

            // Samples of two cars lie at different moments: who drives out counts one sample early, or who drives in could overlook it.
            if (isRoad && isOnRoad is [.., false])
            {
                isOnRoad[^1] = true;
            }

            isOnRoad.Add(isRoad);
            if (entity.Done)
            {
                break;
            }

            entity.Update(Interval);
        }

        entity.Reset();
    }

    /// <summary>Looks along both ways for the next moment at which the two get into each other's way, or out of it.</summary>
    /// <param name="other">May have started at another time.</param>
    /// <param name="step">Where to begin, in intervals from now; then where it was found.</param>
    /// <param name="isColliding">Whether they are in each other's way before that.</param>
    /// <returns>False when nothing changes any more.</returns>
    internal bool FindChange(TrafficCapsuleChain other, ref int step, bool isColliding)
    {
        var mine = new Cursor(this);
        var others = new Cursor(other);
        var reach = radius + other.radius;
        var farApart = halfLength + other.halfLength + ClosestApproach;
        while (mine.Has(step) && others.Has(step))
        {
            if (mine.IsOnRoad(step) && others.IsOnRoad(step))
            {
                var (a, b) = (mine.At(step), others.At(step));
                var distance = Vector2.Distance(a.Center, b.Center);
                if (distance > farApart + ClosestApproach)
                {
                    if (isColliding)
                    {
                        return true;
                    }

                    step += (int)((distance - farApart) / ClosestApproach);
                    continue;
                }

                if (TrafficCapsule.Collide(a, b, reach) != isColliding)
                {
                    return true;
                }
            }
            else if (isColliding)
            {
                return true;
            }

            step++;
        }

        return false;
    }

    internal bool Collides(TrafficCapsuleChain other)
    {
        var step = 0;
        return FindChange(other, ref step, isColliding: false);
    }

    internal static float SecondsOf(int step) => step * Interval;

    /// <summary>Looks from now on: between two capsules, since nobody starts on the beat.</summary>
    private readonly ref struct Cursor
    {
        private readonly Span<TrafficCapsule> capsules;
        private readonly Span<bool> isOnRoad;
        private readonly int first;
        private readonly float fraction;

        public Cursor(TrafficCapsuleChain chain)
        {
            capsules = CollectionsMarshal.AsSpan(chain.capsules);
            isOnRoad = CollectionsMarshal.AsSpan(chain.isOnRoad);
            first = (int)(chain.Age / Interval);
            fraction = (chain.Age / Interval) - first;
        }

        public bool Has(int step) => first + step + 1 < capsules.Length;

        public bool IsOnRoad(int step) => isOnRoad[first + step] || isOnRoad[first + step + 1];

        public TrafficCapsule At(int step) => TrafficCapsule.Lerp(capsules[first + step], capsules[first + step + 1], fraction);
    }
}
