namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

// For developers who want to see the game as other devices show it. Nothing in the game sets any of it.
public sealed partial class PerformanceSystem
{
    private bool usesMediumLevel;

    /// <summary>No effects at all.</summary>
    public bool DebugDisableAllParticles { get; set; }

    /// <summary>In place of what the device leaves of each effect.</summary>
    public float? DebugMaxParticleScaler { get; set; }

    public float? DebugEmissionRateScaler { get; set; }

    /// <summary>Thins out all effects now, also those that were thinned out before.</summary>
    public void DebugOptimizeParticles()
    {
        optimizedParticles.Clear();
        routineHost.StartRoutine(OptimizeParticleSystems());
    }

    /// <summary>With tiers, the present one is applied again.</summary>
    public void DebugSetDevicePerformanceLevel(Level level, bool isInLevel, bool reportStats)
    {
        if (UsesTiers)
        {
            ApplyPerfTierSettings(currentTier);
        }
        else
        {
            SetDevicePerformanceLevel(level, isInLevel, reportStats);
        }
    }

    public void ToggleMidHighDPL()
    {
        usesMediumLevel = !usesMediumLevel;
        SetDevicePerformanceLevel(usesMediumLevel ? Level.DPL_Medium : Level.DPL_High);
    }
}
