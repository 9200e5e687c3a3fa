using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Effects that stand on the board for a moment.</summary>
internal static class BoardEffects
{
    /// <summary>Shows an effect that goes by itself when its last particle has gone.</summary>
    public static SceneObject Show(SceneObject template, Vector3 position, SceneObject? parent = null)
    {
        var effect = template.Instantiate(parent);
        effect.Transform.Position = position;
        if (effect.Get<SelfDestruct>() is null && effect.GetBelow<ParticleSystem>() is { } particles)
        {
            particles.Stopped += effect.Destroy;
        }

        return effect;
    }
}
