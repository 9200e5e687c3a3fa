using System.Numerics;

namespace Spirefold;

/// <summary>The way through one tile, from the edge by which it is entered to the edge by which it is left. All in the ground plane: x, and z as y.</summary>
internal readonly record struct CurveSegment
{
    private const float Parallel = 0.001f;
    private const float RadiusOnFoot = 0.05f;

    // A car that turns back on the road first stops beside it.
    private const float HaltBeforeTurn = 0.25f;

    private readonly Shape shape;
    private readonly Vector2 entry;
    private readonly Vector2 heading;

    /// <summary>Lane change: how far ahead and how far to the right. Turn: where the arc begins and ends, as distances along the way.</summary>
    private readonly Vector2 measures;

    private readonly float radius;
    private readonly UTurn? uTurn;

    /// <param name="entry">Where the segment before this one ended.</param>
    /// <param name="entryHeading">In which direction it ended.</param>
    /// <param name="current">The tile.</param>
    /// <param name="next">The tile after it.</param>
    /// <param name="style">Who moves here.</param>
    /// <param name="roads">Tells streets from lots.</param>
    public CurveSegment(Vector2 entry, Vector2 entryHeading, TileCoordinates current, TileCoordinates next, RouteStyle style, RoutingSystem roads)
    {
        var isRoad = roads.IsRoad(current);
        var staysOnRoad = isRoad && roads.IsRoad(next);
        var step = CenterOf(next) - CenterOf(current);
        (this.entry, heading) = (entry, entryHeading);
        ExitHeading = Vector2.Normalize(step);
        Exit = CenterOf(current) + (step / 2) + (staysOnRoad ? Right(step) * style.Lane : Vector2.Zero);
        TurnRadius = float.PositiveInfinity;
        var way = Exit - entry;
        var right = Right(heading);
        var sine = Vector2.Dot(ExitHeading, right);
        if (MathF.Abs(sine) >= Parallel)
        {
            shape = Shape.Turn;
            var angle = MathF.Acos(Math.Clamp(Vector2.Dot(heading, ExitHeading), -1, 1));

            // The corner where both directions meet: so far ahead of the entry, and so far before the exit.
            var beyond = Vector2.Dot(way, right) / sine;
            var ahead = Vector2.Dot(way, heading) - (beyond * Vector2.Dot(ExitHeading, heading));
            var tangent = MathF.Tan(angle / 2);
            var cut = Math.Min(ahead, beyond);
            cut = staysOnRoad && style.IsOnFoot ? Math.Min(cut, RadiusOnFoot * tangent) : cut;
            TurnRadius = cut / tangent;
            radius = TurnRadius * MathF.Sign(sine);
            measures = new(ahead - cut, ahead - cut + (TurnRadius * angle));
            Length = measures.Y + beyond - cut;
        }
        else if (Vector2.Dot(heading, ExitHeading) < 0)
        {
            shape = Shape.UTurn;
            uTurn = isRoad ? style.Shapes.OnRoadUTurn : style.Shapes.OffRoadUTurn;
            Length = uTurn.Length;
            TurnRadius = style.Lane;
        }
        else
        {
            measures = new(Vector2.Dot(way, heading), Vector2.Dot(way, right));
            shape = MathF.Abs(measures.Y) < Parallel ? Shape.Straight : Shape.LaneChange;
            Length = way.Length();
        }

        Halt = shape == Shape.UTurn && isRoad ? Math.Min(HaltBeforeTurn, Length / 2) : Length / 2;
    }

    private enum Shape : byte
    {
        Straight,
        LaneChange,
        Turn,
        UTurn,
    }

    public Vector2 Exit { get; }

    public Vector2 ExitHeading { get; }

    public float Length { get; }

    /// <summary>Who has something to do here stops so far from the entry.</summary>
    public float Halt { get; }

    /// <summary>Endless where the way is straight.</summary>
    public float TurnRadius { get; }

    public static Vector2 CenterOf(TileCoordinates tile) => new(tile.x + 0.5f, tile.y + 0.5f);

    /// <param name="distance">Along the way. Outside of it, it goes on straight.</param>
    public Vector2 Sample(float distance)
    {
        if (distance <= 0)
        {
            return entry + (heading * distance);
        }

        if (distance >= Length)
        {
            return Exit + (ExitHeading * (distance - Length));
        }

        switch (shape)
        {
            case Shape.LaneChange:
                var t = distance / Length;
                return entry + (heading * measures.X * t) + (Right(heading) * measures.Y * t * t * (3 - (2 * t)));
            case Shape.UTurn:
                var point = uTurn!.Sample(distance);
                return entry + (Right(heading) * point.X) + (heading * point.Z);
            case Shape.Turn when distance > measures.X:
                if (distance >= measures.Y)
                {
                    return Exit - (ExitHeading * (Length - distance));
                }

                var (sin, cos) = MathF.SinCos((distance - measures.X) / TurnRadius);
                return entry + (heading * (measures.X + (TurnRadius * sin))) + (Right(heading) * radius * (1 - cos));
            default:
                return entry + (heading * distance);
        }
    }

    private static Vector2 Right(Vector2 direction) => new(direction.Y, -direction.X);
}
