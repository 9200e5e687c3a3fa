/*
 * Extends the base's forwarding to frame time and drawing factors, through the PerformanceSystem
 * it fetched on awaking.
 */
namespace Spirefold;

public sealed class PerformanceManager : KvPerformanceManager
{
    /// <summary>Seconds for each frame.</summary>
    public float GetTargetFrameRate => PerformanceSystem.GetTargetFrameRate;

    public bool RackParticlesEnabled => PerformanceSystem.RackParticlesEnabled;

    public float CurrentRenderingScale => PerformanceSystem.CurrentRenderingScale;

    /// <summary>
    /// Count first, then rate: ParticlePerformanceController.UpdateSettings takes them the other
    /// way round.
    /// </summary>
    public void GetParticleOptimizationInfo(out float maxParticleScaler, out float emissionRateScaler) =>
        PerformanceSystem.GetParticleOptimizationInfo(out maxParticleScaler, out emissionRateScaler);
}
