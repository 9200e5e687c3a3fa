using System.Numerics;
using MinigamePhysics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>One ball on a board, without pictures: play shows it, and the sweep counts it.</summary>
public sealed class PachinkoDrop : IMinigame
{
    private const float Momentum = 0.5f;
    private const float LandingSpeed = 30;

    private readonly PachinkoBoard board;
    private readonly PachinkoPhysics physics;
    private readonly PachinkoPeg[] pegs;
    private readonly List<TriggerCylinder> zones;
    private CollisionShape? trigger;
    private float timeAcc;

    public PachinkoDrop(PachinkoBoard board, Func<string, int, (string Angle, int Seed)>? patch = null)
    {
        this.board = board;
        Ball = BallShell.Create(board);
        Ball.OnTrigger = OnTrigger;
        physics = new(board.DropPosition, board.Gravity, PachinkoPhysics.UsualFrequency)
        {
            Patch = patch,
            UpdateBall = (previous, position, step) => BallShell.Update(Ball, previous, position, Momentum, step),
        };
        pegs = [.. board.Pegs.Select(peg => new PachinkoPeg(peg, this))];
        for (var i = 0; i < pegs.Length; i++)
        {
            var place = i;
            pegs[i].OnPaid += _ =>
            {
                Hits.Add(place);
                PegPaid?.Invoke(place);
            };
        }

        zones = physics.Sim.triggers;
        Register();
    }

    /// <summary>Names the peg by its place on the board.</summary>
    public event Action<int>? PegPaid;

    public Sphere Ball { get; }
    /// <summary>The pegs that paid, in order, by their place on the board.</summary>
    public List<int> Hits { get; } = [];

    public Dictionary<string, int> Winnings { get; } = [];

    /// <summary>How often each currency was paid.</summary>
    public Dictionary<string, int> Bounces { get; } = [];

    public bool IsDone { get; private set; }
    public float ElapsedTime { get; private set; }
    public float NormalizedTime => ElapsedTime / board.DurationSeconds;
    public SceneObject? FlyoffPrefab => null;
    public SceneObject? FlyoffAnchor => null;

    /// <summary>Where it landed; null before, and outside of all zones.</summary>
    public BoardZone? Zone => trigger is TriggerCylinder zone ? board.Zones[zones.IndexOf(zone)] : null;

    /// <summary>Every frame of the swing. The last one is the release.</summary>
    public void Swing(float startTime, int seed)
    {
        physics.Starting(startTime, seed, Simulation.Step);
        SetElastic();
    }

    public void Release(string angle, int seed)
    {
        physics.Release(angle, seed, Simulation.Step);
        SetElastic();
    }

    /// <summary>Lets it fall in whole steps, however long the frame was.</summary>
    public void Advance(float seconds)
    {
        timeAcc += seconds;
        while (!IsDone && timeAcc >= Simulation.Step)
        {
            ElapsedTime += Simulation.Step;
            physics.Update(Simulation.Step);
            timeAcc -= Simulation.Step;
        }
    }

    public void AddWinnings(string id, int delta)
    {
        Winnings[id] = Winnings.GetValueOrDefault(id) + delta;
        Bounces[id] = Bounces.GetValueOrDefault(id) + 1;
    }

    public void SetTrigger(CollisionShape zone) => trigger = zone;

    public void End() => IsDone = true;

    /// <summary>The order of all shapes is part of the result.</summary>
    private void Register()
    {
        var sim = physics.Sim;
        sim.worldPlanes.AddRange(board.Planes.Select(static plane => new WorldPlane
        {
            normal = new(plane.Normal, 0),
            w = Vector2.Dot(plane.Position, plane.Normal),
            elastic = plane.Bounce,
        }));
        sim.worldLineSweptSpheres.AddRange(board.Rails.Select(static rail => new WorldLineSweptSphere
        {
            a = new(rail.A, 0),
            b = new(rail.B, 0),
            radius = rail.Radius,
            elastic = rail.Bounce,
            friction = rail.Friction,
        }));
        sim.worldSpheres.AddRange(pegs.Select(static peg => peg.Sphere));
        sim.triggers.AddRange(board.Zones.Select(static zone => new TriggerCylinder
        {
            id = zone.Id,
            a = new(zone.Position.X, zone.Position.Y - (zone.Height / 2), 0),
            b = new(zone.Position.X, zone.Position.Y + (zone.Height / 2), 0),
            radius = zone.Width / 2,
        }));
        sim.points.Add(Ball);
    }

    private void SetElastic()
    {
        foreach (var peg in pegs)
        {
            peg.SetElastic(physics.NormalizedSeed);
        }
    }

    private void OnTrigger(CollisionShape zone)
    {
        SetTrigger(zone);
        if (MathF.Abs(Ball.velocity.Y) < LandingSpeed)
        {
            End();
        }

        Ball.avel = Ball.avel with { X = 0, Y = 0 };
    }
}
