using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Fits an effect to the rectangle that it is on, when that starts: a larger one gives off more.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIParticleSizer : Component
{
    public enum SizeProperty
    {
        Width,
        Height,
        Area,
    }

    [Authored] public bool MatchTransformWidth { get; set; }

    [Authored] public bool MatchTransformHeight { get; set; }

    [Authored] public bool MapEmissionRate { get; set; }

    /// <summary>The widths, least and greatest, that the rates belong to.</summary>
    [Authored] public Vector2 MinMaxTransformWidth { get; set; }

    [Authored] public Vector2 MinMaxTransformHeight { get; set; }

    [Authored] public SizeProperty RectTransformSizeProperty { get; set; }

    /// <summary>Particles a second.</summary>
    [Authored] public Vector2 MinMaxEmissionRate { get; set; }

    [Authored] public bool Clamp { get; set; }

    protected override void OnStart()
    {
        if (Transform is not CanvasRect rect || SceneObject.Get<ParticleSystem>() is not { } particles)
        {
            return;
        }

        if (MapEmissionRate)
        {
            particles.Rate = GetEmissionRate(rect);
        }

        // Round shapes are measured from their middle.
        var share = particles.Shape is ParticleShape.Box or ParticleShape.Line ? 1 : 0.5f;
        var scale = particles.ShapeScale;
        particles.ShapeScale = new Vector3(
            MatchTransformWidth ? rect.Width * share : scale.X,
            MatchTransformHeight ? rect.Height * share : scale.Y,
            scale.Z);
    }

    private float GetEmissionRate(CanvasRect rect)
    {
        var (size, range) = RectTransformSizeProperty switch
        {
            SizeProperty.Width => (rect.Width, MinMaxTransformWidth),
            SizeProperty.Height => (rect.Height, MinMaxTransformHeight),
            _ => (rect.Width * rect.Height, MinMaxTransformWidth * MinMaxTransformHeight),
        };
        var (least, most) = (MinMaxEmissionRate.X, MinMaxEmissionRate.Y);
        var rate = least + ((size - range.X) * (most - least) / (range.Y - range.X));
        return Clamp ? Math.Clamp(rate, least, most) : rate;
    }
}
