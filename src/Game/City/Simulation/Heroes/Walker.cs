using System.Numerics;

namespace Spirefold;

/// <summary>Somebody on foot. He goes straight to the pavement, and then along it.</summary>
public abstract class Walker(CitySim sim) : ICityAgent
{
    /// <summary>From the middle of the road to that of the pavement.</summary>
    public const float Pavement = 0.4f;

    private const float Corner = 0.43f;

    private const float RestSeconds = 3;

    private readonly Route route = new();
    private readonly RouteEvaluator evaluator = new();

    /// <summary>From where he was to the beginning of a new route, and from its end to where he stays.</summary>
    private StraightWay approach;
    private StraightWay departure;

    /// <summary>For a hero, that of the level that the player has seen last.</summary>
    public ProtoCitizen Record { get; protected set; } = null!;

    public Timeline Timeline { get; } = new();

    public int HomeCoord => route.Tiles[0].index;

    public string? PrefabPath => Record.Prefab;

    public ICityAgentView? View { get; set; }

    public abstract string State { get; }

    public virtual float MaxSpeed => Record.MaxSpeed;

    public virtual bool UpdatePosition => true;

    public virtual bool Done => false;

    public bool IsFaded => false;

    protected CitySim Sim => sim;

    public void Fade(bool shouldFade)
    {
    }

    public abstract void Update(float dt);

    public void Sample(out Vector3 position, out Vector3 heading)
    {
        evaluator.Sample(out position, out heading);
        var way = !approach.IsOver ? approach : evaluator.Done ? departure : default;
        if (way.Seconds > 0)
        {
            (position, heading) = (way.Place, way.Heading);
        }
    }

    public virtual void OnTap()
    {
    }

    public void Kill() => Timeline.Reset();

    protected void StandOn(TileCoordinates tile)
    {
        route.Tiles.Add(tile);
        Follow();
    }

    /// <summary>True when he has come to the end of his way.</summary>
    protected bool Walk(float dt)
    {
        if (!approach.IsOver)
        {
            approach.Update(dt);
            return false;
        }

        evaluator.Update(dt);
        if (!evaluator.Done)
        {
            return false;
        }

        departure.Update(dt);
        return departure.IsOver;
    }

    /// <summary>When there is no way he looks around for a while where he is.</summary>
    protected void GoTo(Vector3 position, int target, bool staysOutside = false)
    {
        var start = position.ToTileCoordinates();
        var routes = sim.Roads.FindAllRoutes(start.index);
        route.Clear();
        if (routes.Contains(target))
        {
            routes.Walk(target, route.Tiles);
        }
        else
        {
            route.Tiles.Add(sim.Roads.IsRoad(start) ? start : new TileCoordinates(target));
        }

        if (staysOutside && route.Tiles.Count > 1)
        {
            route.Tiles.RemoveAt(route.Tiles.Count - 1);
        }

        Follow();
        evaluator.Sample(out var begin, out _);
        (approach, departure) = (new(position, begin, MaxSpeed), default);
        if (staysOutside)
        {
            evaluator.Update(evaluator.Duration);
            evaluator.Sample(out var end, out _);
            evaluator.Restart();
            departure = new(end, FindCorner(route.Tiles[^1], new TileCoordinates(target)), MaxSpeed);
        }
    }

    /// <summary>The corner of that piece of road where its pavements meet, at the side of the target. Nobody drives there, not even into a garage.</summary>
    private static Vector3 FindCorner(TileCoordinates road, TileCoordinates target)
    {
        var (x, z) = (target.x < road.x ? -Corner : Corner, target.y < road.y ? -Corner : Corner);
        return new(road.x + 0.5f + x, 0, road.y + 0.5f + z);
    }

    private void Follow()
    {
        if (route.Tiles.Count == 1)
        {
            route.Stops.Add(new(0, RestSeconds));
        }

        evaluator.Initialize(route, sim.StyleOf(Record, MaxSpeed), sim.Roads);
    }

    /// <summary>A few steps off the routes.</summary>
    private struct StraightWay(Vector3 from, Vector3 to, float speed)
    {
        private float time;

        public float Seconds { get; } = Vector3.Distance(from, to) / speed;

        public readonly bool IsOver => time >= Seconds;

        public readonly Vector3 Place => Vector3.Lerp(from, to, Math.Min(1, time / Seconds));

        public readonly Vector3 Heading => Vector3.Normalize(to - from);

        public void Update(float dt) => time += dt;
    }
}
