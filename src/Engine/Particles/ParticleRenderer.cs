using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Draws the particles of the <see cref="ParticleSystem"/> on its object; without a material, as soft discs.</summary>
public sealed class ParticleRenderer : SwarmRenderer
{
    private ParticleSystem? system;

    [Authored]
    public ParticleAlignment Alignment { get; set; }

    /// <summary>How much longer a second of motion makes a particle that is drawn out.</summary>
    [Authored]
    public float Stretch { get; set; } = 0.1f;

    /// <summary>Small models instead of pictures; with a lit material they keep their own colours.</summary>
    [Authored]
    public Mesh? Mesh { get; set; }

    private protected override Mesh? PieceMesh => Mesh;

    internal override Bounds DrawnBounds
    {
        get
        {
            var particles = System is { } source ? source.Particles : default;
            if (particles.IsEmpty)
            {
                return new Bounds(Transform.Position, Vector3.Zero);
            }

            var (min, max, size) = (particles[0].Position, particles[0].Position, 0f);
            foreach (ref readonly var particle in particles)
            {
                min = Vector3.Min(min, particle.Position);
                max = Vector3.Max(max, particle.Position);
                size = MathF.Max(size, particle.Size);
            }

            if (system!.TargetPlace() is { } target)
            {
                (min, max) = (Vector3.Min(min, target), Vector3.Max(max, target));
            }

            var bounds = Bounds.FromCorners(min - new Vector3(size), max + new Vector3(size));
            return system.IsInWorld ? bounds : bounds.Transform(Transform.WorldMatrix);
        }
    }

    private ParticleSystem? System => system != null ? system : system = SceneObject.Get<ParticleSystem>();

    private protected override void Place(Camera camera, Batch target)
    {
        if (System is not { ParticleCount: > 0 } source)
        {
            return;
        }

        var toWorld = source.IsInWorld ? Matrix4x4.Identity : Transform.WorldMatrix;
        var scale = source.IsInWorld ? 1 : Transform.WorldScale.X;
        var turned = Alignment == ParticleAlignment.Object || Mesh != null ? Transform.Rotation : camera.Transform.Rotation;
        var (right, up, forward) = (Vector3.Transform(Vector3.UnitX, turned), Vector3.Transform(Vector3.UnitY, turned), Vector3.Transform(Vector3.UnitZ, turned));
        var goal = source.TargetPlace();
        foreach (ref readonly var particle in source.Particles)
        {
            var progress = particle.Progress;
            var place = goal is { } end ? Vector3.Lerp(particle.Position, end, source.TargetPull.Evaluate(progress)) : particle.Position;
            var size = particle.Size * scale * (source.SizeOverLifetime?.Evaluate(progress) ?? 1);
            var color = source.ColorOverLifetime is { } gradient ? particle.Color * gradient.Evaluate(progress) : particle.Color;
            var (sin, cos) = MathF.SinCos(particle.Turn * MathF.PI / 180);
            var (x, y) = ((right * cos) + (up * sin), (up * cos) - (right * sin));
            var length = size;
            if (Alignment == ParticleAlignment.Motion)
            {
                var motion = Vector3.TransformNormal(particle.Velocity, toWorld);
                var across = Vector3.Cross(motion, forward);
                if (across.LengthSquared() > 1e-12f)
                {
                    (x, y) = (Vector3.Normalize(across), Vector3.Normalize(motion));
                    length += motion.Length() * Stretch;
                }
            }

            Add(target, Vector3.Transform(place, toWorld), x * size, y * length, forward * size, color);
        }
    }
}
