using System.Numerics;
using System.Runtime.InteropServices;

namespace Spirefold;

/// <summary>
/// Moves an agent along its route. The whole journey is worked out before it begins: where the way leads, how fast it goes in each part of
/// it, and so when it is where. Whoever asks later, in whatever steps, gets the same answer.
/// </summary>
public sealed class RouteEvaluator
{
    /// <summary>What holds in a bend, in tiles a second squared.</summary>
    private const float Grip = 2.2f;

    private const float SmallestBody = 0.04f;

    private readonly List<CurveSegment> segments = [];

    /// <summary>How far it is to the beginning of each segment.</summary>
    private readonly List<float> offsets = [];

    private readonly List<Stretch> stretches = [];
    private readonly List<float> halts = [];
    private RouteStyle style = null!;
    private float time;
    private int stretch;

    /// <summary>Seconds for the whole route.</summary>
    public float Duration { get; private set; }

    public bool Done => time >= Duration;

    /// <summary>Seconds since the start.</summary>
    public float Time => time;

    /// <summary>Begins at the middle of the first tile; ends at that of the last.</summary>
    public void Initialize(Route route, RouteStyle newStyle, RoutingSystem roads)
    {
        style = newStyle;
        LayOut(route.Tiles, roads);
        Divide(route);
        LimitSpeed();
        SetTimes();
        Restart();
    }

    public void Restart() => (time, stretch) = (0, 0);

    public void Update(float dt) => time = Math.Min(time + dt, Duration);

    /// <summary>When it comes to the middle of a tile, by the tile's position in the route.</summary>
    public float TimeAt(int position) => halts[Math.Clamp(position, 0, halts.Count - 1)];

    /// <summary>The front and the back of the body each follow the way, so that it swings through bends.</summary>
    public void Sample(out Vector3 position, out Vector3 heading)
    {
        while (stretch < stretches.Count - 1 && time >= stretches[stretch + 1].Start)
        {
            stretch++;
        }

        ref readonly var current = ref CollectionsMarshal.AsSpan(stretches)[stretch];
        var distance = current.DistanceAt(time - current.Start, style.Acceleration);
        var half = Math.Max(SmallestBody, style.Length) * 0.3f;
        var front = PointAt(distance + half, current.Segment);
        var back = PointAt(distance - half, current.Segment);
        var (middle, way) = ((front + back) / 2, front - back);
        position = new(middle.X, 0, middle.Y);
        heading = Vector3.Normalize(new(way.X, 0, way.Y));
    }

    private void LayOut(List<TileCoordinates> tiles, RoutingSystem roads)
    {
        segments.Clear();
        offsets.Clear();
        var ahead = tiles.Count > 1 ? tiles[1] - tiles[0] : new TileCoordinates(0, 1);
        var step = new Vector2(ahead.x, ahead.y);
        var (entry, heading) = (CurveSegment.CenterOf(tiles[0]) - (step / 2), Vector2.Normalize(step));
        var offset = 0f;
        for (var i = 0; i < tiles.Count; i++)
        {
            var next = i + 1 < tiles.Count ? tiles[i + 1] : tiles[i] + ahead;
            var segment = new CurveSegment(entry, heading, tiles[i], next, style, roads);
            segments.Add(segment);
            offsets.Add(offset);
            offset += segment.Length;
            (entry, heading, ahead) = (segment.Exit, segment.ExitHeading, next - tiles[i]);
        }
    }

    /// <summary>Cuts the way where somebody stops, and where one tile ends.</summary>
    private void Divide(Route route)
    {
        stretches.Clear();
        var stop = 0;
        for (var i = 0; i < segments.Count; i++)
        {
            var (from, halt, end) = (offsets[i], offsets[i] + segments[i].Halt, offsets[i] + segments[i].Length);
            var pause = 0f;
            var hasStop = i == 0 || i == segments.Count - 1;
            for (; stop < route.Stops.Count && route.Stops[stop].Position <= i; stop++)
            {
                (pause, hasStop) = (pause + route.Stops[stop].PauseSeconds, true);
            }

            var limit = Math.Min(style.MaxSpeed, MathF.Sqrt(Grip * segments[i].TurnRadius));
            // Who waits before the start stands on a piece of way without length.
            stretches.Add(new(i, i == 0 ? halt : from, hasStop ? halt : end, limit) { Pause = pause, EndsInStop = hasStop });
            if (hasStop && i < segments.Count - 1)
            {
                stretches.Add(new(i, halt, end, limit));
            }
        }
    }

    /// <summary>Nobody enters a part of the way faster than he could have become, nor faster than he can brake for what comes.</summary>
    private void LimitSpeed()
    {
        var parts = CollectionsMarshal.AsSpan(stretches);
        var speed = 0f;
        for (var i = parts.Length - 1; i >= 0; i--)
        {
            ref var part = ref parts[i];
            part.ExitSpeed = part.EndsInStop ? 0 : Math.Min(speed, part.Limit);
            speed = part.EntrySpeed = part.Reach(part.ExitSpeed, style.Acceleration);
        }

        speed = 0;
        foreach (ref var part in parts)
        {
            part.EntrySpeed = Math.Min(part.EntrySpeed, speed);
            speed = part.ExitSpeed = Math.Min(part.ExitSpeed, part.Reach(part.EntrySpeed, style.Acceleration));
        }
    }

    private void SetTimes()
    {
        halts.Clear();
        var start = 0f;
        foreach (ref var part in CollectionsMarshal.AsSpan(stretches))
        {
            part.Start = start;
            start += part.GetDuration(style.Acceleration);
            if (part.Segment == halts.Count)
            {
                halts.Add(start);
            }

            start += part.Pause;
        }

        Duration = start;
    }

    private Vector2 PointAt(float distance, int segment)
    {
        while (segment > 0 && distance < offsets[segment])
        {
            segment--;
        }

        while (segment < segments.Count - 1 && distance > offsets[segment + 1])
        {
            segment++;
        }

        return CollectionsMarshal.AsSpan(segments)[segment].Sample(distance - offsets[segment]);
    }

    /// <summary>A part of the way with one speed limit: one speeds up, keeps the speed, and slows down.</summary>
    private struct Stretch(int segment, float from, float to, float limit)
    {
        public readonly int Segment = segment;
        public readonly float Limit = limit;
        public float EntrySpeed;
        public float ExitSpeed;

        /// <summary>Seconds from the beginning of the journey.</summary>
        public float Start;

        public bool EndsInStop { get; init; }

        public float Pause { get; init; }

        private readonly float Length => to - from;

        /// <summary>The highest speed at one end that fits the speed at the other.</summary>
        public readonly float Reach(float speed, float acceleration) => Math.Min(Limit, MathF.Sqrt((speed * speed) + (2 * acceleration * Length)));

        public readonly float GetDuration(float acceleration)
        {
            var (gain, cruise, brake) = GetPhases(acceleration, out _);
            return gain + cruise + brake;
        }

        public readonly float DistanceAt(float time, float acceleration)
        {
            var (gain, cruise, brake) = GetPhases(acceleration, out var peak);
            if (time >= gain + cruise + brake)
            {
                return to;
            }

            if (time > gain + cruise)
            {
                var left = gain + cruise + brake - time;
                return to - (left * (ExitSpeed + (acceleration * left / 2)));
            }

            var gained = Math.Min(time, gain);
            return from + (gained * (EntrySpeed + (acceleration * gained / 2))) + ((time - gained) * peak);
        }

        private readonly (float Gain, float Cruise, float Brake) GetPhases(float acceleration, out float peak)
        {
            var squares = (EntrySpeed * EntrySpeed) + (ExitSpeed * ExitSpeed);
            peak = Math.Min(Limit, MathF.Sqrt((acceleration * Length) + (squares / 2)));
            peak = Math.Max(peak, Math.Max(EntrySpeed, ExitSpeed));
            var rest = Length - (((2 * peak * peak) - squares) / (2 * acceleration));
            return ((peak - EntrySpeed) / acceleration, peak > 0 ? Math.Max(0, rest / peak) : 0, (peak - ExitSpeed) / acceleration);
        }
    }
}
