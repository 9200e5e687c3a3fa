namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

// Quality tiers of the performance system, from the best to the cheapest.
public sealed partial class PerformanceSystem
{
    /// <summary>The engine's own order of shadow maps.</summary>
    public enum ShadowResolution
    {
        Low = 0,
        Medium = 1,
        High = 2,
        VeryHigh = 3,
    }

    /// <summary>What the game asks of the device at one step of quality. Index 0 is the best.</summary>
    /// <param name="TierIndex">Its place in the table.</param>
    /// <param name="TargetRackFPS">Frames a second.</param>
    /// <param name="TargetFactoryFPS">Kept for rules that set it.</param>
    /// <param name="RenderTargetScale">Size of the 3D view's picture over that of the window.</param>
    /// <param name="DpiAdjust">How the sharpness of the next run moves: -1, 0 or 1.</param>
    /// <param name="ParticleEmissionRateScale">Times the particles a second.</param>
    /// <param name="ParticleMaxCountScale">Times the particles at one time.</param>
    /// <param name="AllowShadows">Kept for rules that set it.</param>
    /// <param name="ShadowRes">Kept for rules that set it.</param>
    /// <param name="Dpl">What the rest of the game goes by.</param>
    public sealed record Tier(
        int TierIndex,
        int TargetRackFPS,
        int TargetFactoryFPS,
        float RenderTargetScale,
        int DpiAdjust,
        float ParticleEmissionRateScale,
        float ParticleMaxCountScale,
        bool AllowShadows,
        ShadowResolution ShadowRes,
        Level Dpl)
    {
        public eFrameSkippingMode FrameSkipMode => eFrameSkippingMode.FrameSkippingOnly;

        public static Tier[] MakeTable() =>
        [
            new(0, 30, 30, 1, 1, 1, 1, true, ShadowResolution.High, Level.DPL_High),
            new(1, 30, 30, 0.9f, 0, 0.9f, 1, true, ShadowResolution.High, Level.DPL_High),
            new(2, 30, 30, 0.8f, 0, 0.8f, 0.8f, true, ShadowResolution.Medium, Level.DPL_Medium),
            new(3, 30, 30, 0.7f, 0, 0.7f, 0.7f, true, ShadowResolution.Medium, Level.DPL_Medium),
            new(4, 30, 30, 0.6f, 0, 0.6f, 0.6f, false, ShadowResolution.Medium, Level.DPL_LowMediumHybrid),
            new(5, 30, 30, 0.5f, -1, 0.5f, 0.5f, false, ShadowResolution.Medium, Level.DPL_Low),
            new(6, 30, 30, 0.5f, -1, 0.33f, 0.33f, false, ShadowResolution.Medium, Level.DPL_Lowest),
        ];

        /// <summary>By the names that rules know them under.</summary>
        internal Dictionary<string, object?> ToOutputs() => new()
        {
            ["RackFPS"] = TargetRackFPS,
            ["FactoryFPS"] = TargetFactoryFPS,
            ["RTScale"] = RenderTargetScale,
            ["DPIAdjust"] = DpiAdjust,
            ["PFXEmissionScale"] = ParticleEmissionRateScale,
            ["PFXCountScale"] = ParticleMaxCountScale,
            ["AllowShadows"] = AllowShadows,
            ["ShadowRes"] = ShadowRes,
            ["DPL"] = Dpl,
        };

        internal Tier With(IReadOnlyDictionary<string, object?> outputs) => new(
            TierIndex,
            (int)outputs["RackFPS"]!,
            (int)outputs["FactoryFPS"]!,
            (float)outputs["RTScale"]!,
            (int)outputs["DPIAdjust"]!,
            (float)outputs["PFXEmissionScale"]!,
            (float)outputs["PFXCountScale"]!,
            (bool)outputs["AllowShadows"]!,
            (ShadowResolution)outputs["ShadowRes"]!,
            (Level)outputs["DPL"]!);
    }
}
