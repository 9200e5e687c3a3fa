using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Plays an effect on its object as long as the object is there, or until the effect has ended.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class AttachParticle : Component
{
    private const float LeastAlpha = 0.001f;

    private SceneObject? effect;

    [Authored]
    public SceneObject? Prefab { get; set; }

    // For the parts of the effect that are called so.

    [Authored]
    public StartDelayOverride[] StartDelayOverrides { get; set; } = [];

    [Authored]
    public StartColorOverride[] StartColorOverrides { get; set; } = [];

    [Authored]
    public ColorOverLifetimeOverride[] ColorOverLifetimeOverrides { get; set; } = [];

    /// <summary>The effect is on the layer of this object instead of its own.</summary>
    [Authored]
    public bool OverrideLayers { get; set; }

    /// <summary>The effect is as large as this object.</summary>
    [Authored]
    public bool OverrideScale { get; set; }

    protected override void OnEnable()
    {
        if (Prefab is null)
        {
            return;
        }

        effect = Prefab.Instantiate();
        var place = effect.Transform;
        place.SetParent(Transform);
        place.LocalPosition = Vector3.Zero;
        place.LocalRotation = Prefab.Transform.LocalRotation;
        if (OverrideScale)
        {
            place.LocalScale = Transform.LocalScale;
        }

        if (effect.GetBelow<ParticleSystem>() is { } main)
        {
            effect.SetLayerBelow(OverrideLayers ? SceneObject.Layer : effect.Layer);
            effect.GetAllBelow<ParticleSystem>(includeInactive: true).ForEach(Override);
            main.Stopped += RemoveEffect;
            main.Play();
        }
    }

    protected override void OnDisable() => RemoveEffect();

    private static bool Matches(string? name, ParticleSystem part) => string.Equals(name, part.Name, StringComparison.CurrentCultureIgnoreCase);

    // An alpha that nobody set means opaque.
    private static Gradient Opaque(Gradient gradient)
    {
        foreach (var key in gradient.AlphaKeys)
        {
            if (key.Alpha >= LeastAlpha)
            {
                return gradient;
            }
        }

        return new Gradient(gradient.ColorKeys);
    }

    private void RemoveEffect()
    {
        if (effect is { } shown && shown != null)
        {
            shown.Destroy();
        }

        effect = null;
    }

    private void Override(ParticleSystem part)
    {
        foreach (var (name, delay) in StartDelayOverrides)
        {
            if (Matches(name, part))
            {
                part.StartDelay = delay;
            }
        }

        foreach (var (name, color) in StartColorOverrides)
        {
            if (Matches(name, part))
            {
                part.StartColor = color.A < LeastAlpha ? color.WithAlpha(1) : color;
            }
        }

        foreach (var (name, gradient) in ColorOverLifetimeOverrides)
        {
            if (Matches(name, part))
            {
                part.ColorOverLifetime = Opaque(gradient);
            }
        }
    }

    public sealed record StartDelayOverride(string ObjName, float StartDelay);

    public sealed record StartColorOverride(string ObjName, Color StartColor);

    public sealed record ColorOverLifetimeOverride(string ObjName, Gradient Gradient);
}
