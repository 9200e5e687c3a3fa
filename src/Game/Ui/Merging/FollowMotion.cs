using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Goes after a point on the ground, each sixtieth of a second by the same share of the way.</summary>
internal sealed class FollowMotion
{
    private const float Tick = 1 / 60f;

    // In tiles.
    private const float Arrived = 0.01f;

    private float time;

    /// <returns>Whether it has arrived.</returns>
    public bool Step(Vector3 from, Vector3 target, float power, out Vector3 place)
    {
        // The full share of the way is no wait at all.
        var offset = power >= 1 ? default : (from - target) with { Y = 0 };
        time += Clock.Delta;
        for (; time >= Tick; time -= Tick)
        {
            offset *= 1 - power;
        }

        var hasArrived = offset.Length() < Arrived;
        place = (target + (hasArrived ? default : offset)) with { Y = 0 };
        return hasArrived;
    }
}
