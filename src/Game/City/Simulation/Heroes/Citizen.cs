using System.Numerics;

namespace Spirefold;

/// <summary>
/// A hero in the streets. He wanders about until he has something to offer; then he waits for the player, runs to where he is sent, does his
/// work there, and wanders on.
/// </summary>
public sealed partial class Citizen : ICityAgent
{
    /// <summary>From the middle of the road to that of the pavement.</summary>
    public const float Pavement = 0.4f;

    private const int RunFactor = 8;
    private const float RestSeconds = 3;

    private readonly CitySim sim;
    private readonly Route route = new();
    private readonly RouteEvaluator evaluator = new();

    /// <summary>From where he was to the beginning of a new route he goes straight.</summary>
    private Vector3 approachStart;
    private float approachTime;
    private float approachDuration;

    internal Citizen(CitySim sim, CitizenData data, TileCoordinates start)
    {
        this.sim = sim;
        Learn(data);
        route.Tiles.Add(start);
        Follow();
    }

    public Timeline Timeline { get; } = new();

    public int HomeCoord => route.Tiles[0].index;

    public string? PrefabPath => Record.Prefab;

    public ICityAgentView? View { get; set; }

    public float MaxSpeed => Record.MaxSpeed * (VisualState == CitizenState.RUNNING ? RunFactor : 1);

    /// <summary>He waits for the player, who has something to see.</summary>
    public bool UpdatePosition => !IsReady && !CanLevelUp;

    public bool Done => false;

    public bool IsFaded => false;

    public void Fade(bool shouldFade)
    {
    }

    public void Update(float dt)
    {
        Timeline.Update(dt);
        if (IsPerformingAction)
        {
            return;
        }

        if (approachTime < approachDuration)
        {
            approachTime += dt;
            return;
        }

        evaluator.Update(dt);
        if (!evaluator.Done)
        {
            return;
        }

        if (VisualState == CitizenState.RUNNING)
        {
            Perform();
        }
        else
        {
            Wander();
        }
    }

    public void Sample(out Vector3 position, out Vector3 heading)
    {
        evaluator.Sample(out position, out heading);
        if (approachTime < approachDuration)
        {
            heading = Vector3.Normalize(position - approachStart);
            position = Vector3.Lerp(approachStart, position, approachTime / approachDuration);
        }
    }

    public void OnTap() => (View as CitizenViewModel)?.Inspect();

    public void Kill() => Timeline.Reset();

    /// <summary>On to any other street.</summary>
    private void Wander()
    {
        if (sim.DrawStreet() is { } street)
        {
            GoTo(street, staysOutside: false);
        }
    }

    /// <summary>When there is no way he looks around for a while where he is.</summary>
    private void GoTo(int target, bool staysOutside)
    {
        Sample(out var position, out _);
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
