using Spirefold.Engine;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

/// <summary>Thins out the particle effect of its object on slow devices, or leaves it out.</summary>
public sealed class ParticlePerformanceController : PerformanceControllerBase
{
    private bool isOff;

    /// <summary>The devices that something is meant for: each includes the slower ones.</summary>
    public enum ParticlePerfLevel
    {
        NA = 0,
        LowDevice = 1,
        MediumDevice = 2,
        HighDevice = 3,
    }

    [Authored] public bool DoNotOptimize { get; set; }

    [Authored] public ParticlePerfLevel DisableOn { get; set; }

    [Authored] public ParticlePerfLevel OptimizeOn { get; set; }

    /// <summary>In place of the device's own factor, unless it is 0.</summary>
    [Authored] public float EmissionRateScalerOverride { get; set; }

    /// <summary>In place of the device's own factor, unless it is 0.</summary>
    [Authored] public float MaxParticlesScalerOverride { get; set; }

    /// <summary>Fits an effect with other factors than the device's.</summary>
    public void UpdateSettings(ParticleSystem? particles, float emissionRateScaler, float maxParticlesScaler)
    {
        if (particles is null)
        {
            return;
        }

        var level = GetDpl();
        isOff = Selects(DisableOn, level);
        if (isOff)
        {
            SceneObject.Active = false;
        }
        else if (!DoNotOptimize && Selects(OptimizeOn, level))
        {
            particles.MaxParticles = (int)(particles.MaxParticles * Choose(MaxParticlesScalerOverride, maxParticlesScaler));
            particles.Rate = (int)(particles.Rate * Choose(EmissionRateScalerOverride, emissionRateScaler));
        }
    }

    protected override void OnAwake()
    {
        if (ModelRoot.InstanceOrNull?.PerformanceSystem is { } system && GetDpl() != Level.DPL_High)
        {
            system.GetParticleOptimizationInfo(out var maxParticleScaler, out var emissionRateScaler);
            UpdateSettings(SceneObject.Get<ParticleSystem>(), emissionRateScaler, maxParticleScaler);
        }
    }

    // Something may have shown it again.
    protected override void OnUpdate()
    {
        if (isOff)
        {
            SceneObject.Active = false;
        }
    }

    private static float Choose(float own, float ofDevice) => own != 0 ? own : ofDevice;

    private static bool Selects(ParticlePerfLevel devices, Level level) => devices switch
    {
        ParticlePerfLevel.LowDevice => level < Level.DPL_LowMediumHybrid,
        ParticlePerfLevel.MediumDevice => level <= Level.DPL_Medium,
        ParticlePerfLevel.HighDevice => true,
        _ => false,
    };
}
