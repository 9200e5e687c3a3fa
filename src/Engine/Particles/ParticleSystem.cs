using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Emits many small things that live for a moment: smoke, sparkles, confetti, coins that fly to a counter.</summary>
/// <remarks>
/// Sizes, speeds and distances are in the object's own units, so an effect can be scaled as a whole.
/// Every particle lives exactly as long as its start lifetime says. Other systems below the object play, stop and clear along with it.
/// </remarks>
public sealed class ParticleSystem : Component
{
    private static int lastSeed;

    private readonly List<ParticleSystem> family = [];
    private Particle[] particles = [];
    private RandomState random;
    private double clock;
    private float due;
    private Vector3? lastPlace;
    private bool isEnding;
    private Transform? foundTarget;

    /// <summary>How long it emits, in seconds, unless it loops.</summary>
    [Authored]
    public float Duration { get; set; } = 5;

    [Authored]
    public bool Loops { get; set; } = true;

    [Authored]
    public bool PlaysWhenEnabled { get; set; } = true;

    /// <summary>Seconds before the first particle.</summary>
    [Authored]
    public float StartDelay { get; set; }

    [Authored]
    public ValueRange StartLifetime { get; set; } = 2;

    [Authored]
    public ValueRange StartSpeed { get; set; } = 1;

    [Authored]
    public ValueRange StartSize { get; set; } = 0.2f;

    /// <summary>Degrees.</summary>
    [Authored]
    public ValueRange StartTurn { get; set; }

    /// <summary>Degrees a second.</summary>
    [Authored]
    public ValueRange Spin { get; set; }

    [Authored]
    public Color StartColor { get; set; } = Color.White;

    /// <summary>Each particle picks one of its colours, times the start colour.</summary>
    [Authored]
    public Gradient? StartColors { get; set; }

    [Authored]
    public Gradient? ColorOverLifetime { get; set; }

    /// <summary>Times the start size, over 0..1 of the life.</summary>
    [Authored]
    public Curve? SizeOverLifetime { get; set; }

    /// <summary>Downwards, in units a second, each second; below 0 things rise.</summary>
    [Authored]
    public float Gravity { get; set; }

    /// <summary>How much of its speed a particle loses in a second.</summary>
    [Authored]
    public float Drag { get; set; }

    [Authored]
    public int MaxParticles { get; set; } = 1000;

    /// <summary>Off, it gives particles off only when it is asked to.</summary>
    [Authored]
    public bool EmitsByItself { get; set; } = true;

    /// <summary>Particles a second.</summary>
    [Authored]
    public float Rate { get; set; } = 10;

    /// <summary>Particles for each unit that the object moves in the world.</summary>
    [Authored]
    public float RateOverDistance { get; set; }

    [Authored]
    public ParticleBurst[] Bursts { get; set; } = [];

    [Authored]
    public ParticleShape Shape { get; set; } = ParticleShape.Cone;

    [Authored]
    public float ShapeRadius { get; set; } = 0.1f;

    /// <summary>How fast the place of emission runs to and fro along a line, or around a disc; 0 picks places by chance.</summary>
    [Authored]
    public float ShapeRadiusSpeed { get; set; }

    /// <summary>Degrees from the middle to the edge of the cone.</summary>
    [Authored]
    public float ConeAngle { get; set; } = 15;

    [Authored]
    public Vector3 ShapeScale { get; set; } = Vector3.One;

    /// <summary>Particles stay behind when the object moves on.</summary>
    [Authored]
    public bool IsInWorld { get; set; }

    /// <summary>Where the particles fly to, if anywhere. They are there when their life ends.</summary>
    [Authored]
    public Transform? Target { get; set; }

    /// <summary>The target by its name or path in the scene, for one that lies outside of the template.</summary>
    [Authored]
    public string? TargetPath { get; set; }

    /// <summary>How much the target has a particle, over 0..1 of its life; by default it grows slowly, then fast.</summary>
    [Authored]
    public Curve TargetPull { get; set; } = new(new CurveKey(0, 0), new CurveKey(1, 1, 2.2f, 2.2f));

    /// <summary>From <see cref="Play"/> until the last particle is gone.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Still gives off particles by itself.</summary>
    public bool IsEmitting => IsPlaying && !isEnding;

    public int ParticleCount { get; private set; }

    /// <summary>What draws it, on the same object.</summary>
    public ParticleRenderer Renderer => SceneObject.Get<ParticleRenderer>() ?? SceneObject.Add<ParticleRenderer>();

    /// <summary>Set, the effect comes out the same each time it plays.</summary>
    public int? Seed { get; set; }

    internal ReadOnlySpan<Particle> Particles => particles.AsSpan(0, ParticleCount);

    /// <summary>Told when the last particle is gone after it has played.</summary>
    public event Action? Stopped;

    /// <summary>Begins from the start, unless it is emitting.</summary>
    public void Play(bool withChildren = true)
    {
        foreach (var system in Family(withChildren))
        {
            if (!system.IsEmitting)
            {
                system.Begin();
            }
        }
    }

    /// <summary>Ends the emission; what flies, flies on.</summary>
    public void Stop(bool withChildren = true)
    {
        foreach (var system in Family(withChildren))
        {
            system.isEnding = true;
        }
    }

    /// <summary>Takes all particles away.</summary>
    public void Clear(bool withChildren = true)
    {
        foreach (var system in Family(withChildren))
        {
            system.ParticleCount = 0;
        }
    }

    /// <summary>Whether it is going to emit, or something still flies.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        foreach (var system in Family(withChildren))
        {
            if (system.IsEmitting || system.ParticleCount > 0)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Gives off so many particles at once, playing or not.</summary>
    public void Emit(int count)
    {
        var toSpace = IsInWorld ? Transform.WorldMatrix : Matrix4x4.Identity;
        for (var rest = Math.Min(count, MaxParticles - ParticleCount); rest > 0; rest--)
        {
            if (ParticleCount == particles.Length)
            {
                Array.Resize(ref particles, Math.Min(Math.Max(16, particles.Length * 2), Math.Max(MaxParticles, ParticleCount + 1)));
            }

            particles[ParticleCount++] = Make(toSpace);
        }
    }

    /// <summary>Goes on by so many seconds within this call, from the beginning unless told otherwise.</summary>
    public void Simulate(float seconds, bool withChildren = true, bool restart = true)
    {
        const float Step = 1 / 30f;
        foreach (var system in Family(withChildren))
        {
            if (restart)
            {
                system.ParticleCount = 0;
                system.Begin();
            }

            for (var rest = seconds; rest > 0; rest -= Step)
            {
                system.Advance(MathF.Min(rest, Step));
            }
        }
    }

    protected override void OnAwake() => _ = Renderer;

    protected override void OnEnable()
    {
        if (PlaysWhenEnabled)
        {
            Begin();
        }
    }

    protected override void OnDisable() => (ParticleCount, IsPlaying) = (0, false);

    private protected override void OnAnimate() => Advance(Clock.Delta);

    private List<ParticleSystem> Family(bool withChildren)
    {
        family.Clear();
        if (withChildren)
        {
            SceneObject.CollectBelow(family, includeInactive: false);
        }

        if (family.Count == 0)
        {
            family.Add(this);
        }

        return family;
    }

    private void Begin()
    {
        (clock, due, lastPlace, isEnding, IsPlaying, foundTarget) = (-StartDelay, 0, null, false, true, null);
        // Of its own, so that the numbers that the game draws don't depend on what is to be seen.
        random = RandomState.FromSeed(Seed ?? ++lastSeed);
    }

    private void Advance(float seconds)
    {
        if (!IsPlaying && ParticleCount == 0)
        {
            return;
        }

        Age(seconds);
        if (IsEmitting)
        {
            EmitDue(seconds);
        }

        if (IsPlaying && isEnding && ParticleCount == 0)
        {
            IsPlaying = false;
            Stopped?.Invoke();
        }
    }

    private void EmitDue(float seconds)
    {
        var before = clock;
        clock += seconds;
        if (clock <= 0)
        {
            return;
        }

        var end = Loops ? double.PositiveInfinity : Duration;
        due += Rate * (float)(Math.Min(clock, end) - Math.Max(before, 0));
        if (RateOverDistance > 0)
        {
            due += RateOverDistance * Vector3.Distance(Transform.Position, lastPlace ?? Transform.Position);
            lastPlace = Transform.Position;
        }

        var count = (int)due;
        due -= count;
        foreach (var burst in Bursts)
        {
            count += HasPassed(burst.Time, before, clock) ? burst.Count : 0;
        }

        Emit(EmitsByItself ? count : 0);
        isEnding = clock >= end;
    }

    // In each round of a looping effect.
    private bool HasPassed(float time, double before, double now)
    {
        if (Loops && Duration > 0)
        {
            var round = Math.Floor((now - time) / Duration) * Duration;
            return round >= 0 && time + round >= before;
        }

        return time >= before && time < now;
    }

    private void Age(float seconds)
    {
        var keep = MathF.Max(1 - (Drag * seconds), 0);
        var fall = new Vector3(0, -Gravity * seconds, 0);
        if (!IsInWorld && Gravity != 0)
        {
            fall = Vector3.Transform(fall, Quaternion.Conjugate(Transform.Rotation));
        }

        var alive = 0;
        for (var i = 0; i < ParticleCount; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Lifetime)
            {
                continue;
            }

            particle.Velocity = (particle.Velocity + fall) * keep;
            particle.Position += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
            particles[alive++] = particle;
        }

        ParticleCount = alive;
    }

    /// <summary>The target in the space that the particles live in.</summary>
    internal Vector3? TargetPlace()
    {
        if (Target == null && foundTarget == null && TargetPath is { Length: > 0 } path)
        {
            foundTarget = Scenes.FindObject(path)?.Transform;
        }

        var target = Target != null ? Target : foundTarget;
        return target == null ? null : IsInWorld ? target!.Position : Transform.ToLocal(target!.Position);
    }

    private float Chance()
    {
        random = random.Next();
        return (random.D >> 8) / (float)(1 << 24);
    }

    private Particle Make(in Matrix4x4 toSpace)
    {
        var (place, direction) = Start();
        var scale = IsInWorld ? Transform.WorldScale.X : 1;
        return new Particle
        {
            Position = Vector3.Transform(place * ShapeScale, toSpace),
            Velocity = Vector3.TransformNormal(direction, toSpace) * StartSpeed.Evaluate(Chance()),
            Lifetime = StartLifetime.Evaluate(Chance()),
            Size = StartSize.Evaluate(Chance()) * scale,
            Turn = StartTurn.Evaluate(Chance()),
            Spin = Spin.Evaluate(Chance()),
            Color = StartColors is null ? StartColor : StartColor * StartColors.Evaluate(Chance()),
        };
    }

    private (Vector3 Place, Vector3 Direction) Start()
    {
        var (sin, cos) = MathF.SinCos(ShapeRadiusSpeed > 0 && Shape == ParticleShape.Disc ? (float)(clock * ShapeRadiusSpeed) : Chance() * MathF.Tau);
        var around = new Vector3(cos, sin, 0);
        var share = MathF.Sqrt(Chance());
        switch (Shape)
        {
            case ParticleShape.Cone:
                var spread = MathF.Tan(Math.Clamp(ConeAngle, 0, 89) * MathF.PI / 180) * share;
                return (around * share * ShapeRadius, Vector3.Normalize((around * spread) + Vector3.UnitZ));
            case ParticleShape.Ball or ParticleShape.Dome:
                var height = (Chance() * 2) - 1;
                height = Shape == ParticleShape.Dome ? MathF.Abs(height) : height;
                var outwards = (around * MathF.Sqrt(1 - (height * height))) + new Vector3(0, 0, height);
                return (outwards * MathF.Cbrt(Chance()) * ShapeRadius, outwards);
            case ParticleShape.Disc:
                return (around * share * ShapeRadius, around);
            case ParticleShape.Box:
                return (new Vector3(Chance(), Chance(), Chance()) - new Vector3(0.5f), Vector3.UnitZ);
            case ParticleShape.Line:
                return (new Vector3(AlongLine() * ShapeRadius, 0, 0), Vector3.UnitZ);
            default:
                return (Vector3.Zero, Vector3.UnitZ);
        }
    }

    private float AlongLine()
    {
        if (ShapeRadiusSpeed <= 0 || ShapeRadius <= 0)
        {
            return (Chance() * 2) - 1;
        }

        var round = (float)(clock * ShapeRadiusSpeed / (4 * ShapeRadius) % 1);
        return round < 0.5f ? (round * 4) - 1 : 3 - (round * 4);
    }
}
