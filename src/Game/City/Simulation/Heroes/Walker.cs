using System.Numerics;

namespace Spirefold;

/// <summary>Somebody on foot. He goes straight to the pavement, and then along it.</summary>
public abstract class Walker(CitySim sim) : ICityAgent
{
    /// <summary>From the middle of the road to that of the pavement.</summary>
    public const float Pavement = 0.4f;

    private const float RestSeconds = 3;

    private readonly Route route = new();
    private readonly RouteEvaluator evaluator = new();

    /// <summary>From where he was to the beginning of a new route he goes straight.</summary>
    private Vector3 approachStart;
    private float approachTime;
    private float approachDuration;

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
        if (approachTime < approachDuration)
        {
            heading = Vector3.Normalize(position - approachStart);
            position = Vector3.Lerp(approachStart, position, approachTime / approachDuration);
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
        if (approachTime < approachDuration)
        {
            approachTime += dt;
            return false;
        }

        evaluator.Update(dt);
        return evaluator.Done;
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
        (approachStart, approachTime, approachDuration) = (position, 0, Vector3.Distance(position, begin) / MaxSpeed);
    }

    private void Follow()
    {
        if (route.Tiles.Count == 1)
        {
            route.Stops.Add(new(0, RestSeconds));
        }

        evaluator.Initialize(route, sim.StyleOf(Record, MaxSpeed), sim.Roads);
    }
}
