using System.Numerics;

namespace Spirefold;

/// <summary>A movement over the ground as a polynomial of the fourth degree in time, so that it can begin at any speed and end at rest.</summary>
internal struct GroundEase
{
    private Vector2 start;
    private Vector2 velocity;
    private Vector2 acceleration;
    private Vector2 jerk;
    private Vector2 jounce;
    private float elapsed;

    public Vector2 Target { get; private set; }

    /// <summary>Seconds from its beginning to its end.</summary>
    public float Duration { get; private set; }

    public readonly bool IsRunning => elapsed < Duration;

    /// <summary>Starts fast and comes to rest at the target.</summary>
    public static GroundEase Out(Vector2 from, Vector2 to, float duration)
    {
        var velocity = (to - from) * (4f / 3 / duration);
        return new GroundEase
        {
            start = from,
            Target = to,
            Duration = duration,
            velocity = velocity,
            jounce = velocity * (-6 / (duration * duration * duration)),
        };
    }

    /// <summary>Goes on at a speed that it already has, and comes to rest at the target without a jolt.</summary>
    public static GroundEase Coast(Vector2 from, Vector2 to, Vector2 velocity, float duration)
    {
        var acceleration = ((to - from) * (12 / (duration * duration))) - (velocity * (6 / duration));
        var jerk = (velocity * (-6 / (duration * duration))) - (acceleration * (4 / duration));
        return new GroundEase
        {
            start = from,
            Target = to,
            Duration = duration,
            velocity = velocity,
            acceleration = acceleration,
            jerk = jerk,
            jounce = (acceleration * (-2 / (duration * duration))) - (jerk * (2 / duration)),
        };
    }

    public static GroundEase At(Vector2 place) => new() { start = place, Target = place };

    public void Stop() => (elapsed, Duration) = (0, 0);

    public Vector2 Advance(float seconds)
    {
        elapsed = MathF.Min(elapsed + seconds, Duration);
        if (!IsRunning)
        {
            // Exactly: who sent the camera there can tell that it hasn't moved since.
            return Target;
        }

        var t = elapsed;
        return start + (t * (velocity + (t * ((acceleration / 2) + (t * ((jerk / 6) + (t * jounce / 24)))))));
    }
}
