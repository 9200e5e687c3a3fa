using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

// How fine the picture is. What the player looks at changes so slowly that the change isn't seen.
public sealed partial class PerformanceSystem
{
    private const float DetailChangePerSecond = 0.3f;

    private static readonly (int ShadowTexels, float DetailThreshold)[] QualityLevels =
    [
        (1024, 2.4f),
        (1536, 1.5f),
        (DrawingQuality.UsualShadowTexels, 1),
    ];

    private readonly HashSet<ParticleSystem> optimizedParticles = [];
    private float detailThreshold = 1;

    /// <summary>What the device leaves of a particle effect.</summary>
    public void GetParticleOptimizationInfo(out float maxParticleScaler, out float emissionRateScaler)
    {
        maxParticleScaler = emissionRateScaler = CurrentDevicePerfLevel switch
        {
            Level.DPL_Lowest => 0.33f,
            Level.DPL_Low or Level.DPL_LowMediumHybrid => 0.5f,
            Level.DPL_Medium => 0.77f,
            _ => 1,
        };
        if (currentTier is { } tier)
        {
            (maxParticleScaler, emissionRateScaler) = (tier.ParticleMaxCountScale, tier.ParticleEmissionRateScale);
        }

        maxParticleScaler = DebugMaxParticleScaler ?? maxParticleScaler;
        emissionRateScaler = DebugEmissionRateScaler ?? emissionRateScaler;
    }

    /// <summary>Offered to scenes in which much moves: what the main camera doesn't see stands still, until the next call finds it in view.</summary>
    public static void AnimationStop()
    {
        if (Camera.Main is { } camera)
        {
            foreach (var animator in Scenes.FindComponents<Animator>())
            {
                animator.Enabled = camera.WorldToViewport(animator.Transform.Position) is { X: >= 0 and < 1, Y: > 0 and < 1, Z: > 0 };
            }
        }
    }

    private void SetQualityLevel(Level level)
    {
        var quality = QualityLevels[level switch
        {
            <= Level.DPL_LowMediumHybrid => 0,
            Level.DPL_High => 2,
            _ => 1,
        }];
        (DrawingQuality.ShadowTexels, detailThreshold) = quality;
    }

    private void ShowQualityNow()
    {
        DrawingQuality.DetailThreshold = detailThreshold;
        CameraRTController.ShowNow();
    }

    // House by house loses its window frames, as when the camera draws back.
    private void EaseQuality()
    {
        var way = detailThreshold - DrawingQuality.DetailThreshold;
        if (way != 0)
        {
            var step = DetailChangePerSecond * Clock.Delta;
            DrawingQuality.DetailThreshold += Math.Clamp(way, -step, step);
        }
    }

    /// <summary>Thins out the effects of a new scene, each once, before the loading screen has gone.</summary>
    private IEnumerator OptimizeParticleSystems()
    {
        yield return Wait.EndOfFrame;
        GetParticleOptimizationInfo(out var maxParticleScaler, out var emissionRateScaler);
        optimizedParticles.RemoveWhere(static p => p == null);
        foreach (var particles in Scenes.FindComponents<ParticleSystem>())
        {
            if (!particles.Renderer.Enabled || !optimizedParticles.Add(particles))
            {
                continue;
            }

            if (DebugDisableAllParticles)
            {
                particles.SceneObject.Active = false;
            }
            else if (particles.SceneObject.Get<ParticlePerformanceController>() is { } controller)
            {
                controller.UpdateSettings(particles, emissionRateScaler, maxParticleScaler);
            }
            else if (particles.MaxParticles > 0)
            {
                particles.MaxParticles = Math.Max((int)(particles.MaxParticles * maxParticleScaler), 1);
                particles.Rate *= emissionRateScaler;
                particles.RateOverDistance *= emissionRateScaler;
            }
        }
    }
}
