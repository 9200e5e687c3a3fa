using System.Numerics;
using Spirefold.Engine;

namespace AnimatedEffects;

/// <summary>Lets a burst of particles play in the interface. The chain waits only for a part of it.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class AnimatedParticles(Vector3 position, float blockingDuration, Transform parent, ParticleSystem template) : IAnimatedEffect
{
    // Above the place, and in front of what lies there.
    private static readonly Vector3 Lift = new(0, 25, -100);

    private readonly float duration = template.Duration;
    private float elapsed;
    private SceneObject? particles;

    public bool IsBlocking => elapsed < blockingDuration;

    public bool PreventsUserInteraction => false;

    public bool AffectsColumn(int column) => false;

    public IAnimatedEffect? Update()
    {
        if (particles is null)
        {
            particles = template.SceneObject.Instantiate(parent.SceneObject);
            particles.Transform.LocalPosition = position + Lift;
        }

        elapsed += Clock.Delta;
        if (elapsed < duration)
        {
            return this;
        }

        FinishImmediately();
        return null;
    }

    public void FinishImmediately()
    {
        particles?.Destroy();
        particles = null;
    }
}
