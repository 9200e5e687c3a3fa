using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>People who are out for a walk. They earn nothing, need nothing, and keep to the pavements, so that no street is ever deserted.</summary>
public sealed class PassersBy : Component
{
    private const int Most = 110;
    private const float TilesPerSecond = 0.3f;
    private const float StepsPerSecond = 3.2f;
    private const float StepHeight = 0.014f;
    private const float TurnPerSecond = 540;

    private readonly List<Walker> walkers = [];
    private readonly Random chance = new(3);
    private bool isStale = true;

    /// <summary>Templates, each of somebody who looks towards +z.</summary>
    [Authored]
    public SceneObject[] Figures { get; set; } = [];

    private static GameboardModel Board => GameboardModel.Instance;

    protected override void OnAwake()
    {
        Board.OnGameboardInitialized += MarkStale;
        Board.TilesChanged += MarkStale;
    }

    protected override void OnUpdate()
    {
        if (isStale)
        {
            isStale = false;
            Settle();
        }

        foreach (var walker in walkers)
        {
            Walk(walker);
        }
    }

    protected override void OnDestroy()
    {
        Board.OnGameboardInitialized -= MarkStale;
        Board.TilesChanged -= MarkStale;
    }

    private void MarkStale() => isStale = true;

    /// <summary>Two for each three tiles of street. Whose street is gone begins again elsewhere.</summary>
    private void Settle()
    {
        var streets = Board.Roads.OrderBy(static t => t.index).ToArray();
        var count = Math.Min(streets.Length * 2 / 3, Most);
        while (walkers.Count > count)
        {
            walkers[^1].Figure.SceneObject.Destroy();
            walkers.RemoveAt(walkers.Count - 1);
        }

        foreach (var walker in walkers)
        {
            if (!walker.Way.IsOnRoad)
            {
                Place(walker, streets);
            }
        }

        while (walkers.Count < count)
        {
            var figure = Figures[walkers.Count % Figures.Length].Instantiate(SceneObject);
            walkers.Add(new(figure.Transform, new PavementWalk(Board.Roads, walkers.Count % 2 == 0 ? 1 : -1), 0.8f + (0.4f * chance.NextSingle())));
            Place(walkers[^1], streets);
        }
    }

    private void Place(Walker walker, TileCoordinates[] streets)
    {
        // A crossing has no pavement of its own.
        for (var tries = 0; tries < 8 && !walker.Way.TryBegin(streets[chance.Next(streets.Length)], chance.Next(4)); tries++)
        {
        }

        var start = walker.Way.Goal;
        walker.Way.GoOn();
        walker.Place = Vector2.Lerp(start, walker.Way.Goal, chance.NextSingle());
    }

    private static void Walk(Walker walker)
    {
        var (way, reach) = (walker.Way.Goal - walker.Place, TilesPerSecond * walker.Pace * Clock.Delta);
        if (way.Length() <= reach)
        {
            walker.Place = walker.Way.Goal;
            walker.Way.GoOn();
        }
        else
        {
            walker.Place += Vector2.Normalize(way) * reach;
            var turn = MathF.IEEERemainder(float.RadiansToDegrees(MathF.Atan2(way.X, way.Y)) - walker.Yaw, 360);
            walker.Yaw += Math.Clamp(turn, -TurnPerSecond * Clock.Delta, TurnPerSecond * Clock.Delta);
        }

        var step = MathF.Sin(Clock.Time * StepsPerSecond * walker.Pace * MathF.PI);
        walker.Figure.LocalPosition = new Vector3(walker.Place.X, MathF.Abs(step) * StepHeight, walker.Place.Y);
        walker.Figure.LocalEulerAngles = new Vector3(0, walker.Yaw, step * 4);
    }

    private sealed class Walker(Transform figure, PavementWalk way, float pace)
    {
        public Transform Figure => figure;

        public PavementWalk Way => way;

        /// <summary>Around 1: some are in a hurry.</summary>
        public float Pace => pace;

        public Vector2 Place { get; set; }

        public float Yaw { get; set; }
    }
}
