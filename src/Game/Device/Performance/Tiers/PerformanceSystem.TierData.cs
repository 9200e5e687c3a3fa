namespace Spirefold;

public sealed partial class PerformanceSystem
{
    /// <summary>The settings of the tiers. The tiers are made anew when one of them changes.</summary>
    public readonly record struct TierData(
        bool PerformanceTiersEnabled, string? ClassificationRulesJSON, string? TierOverrideRulesJSON, string? TierDPIMode, string? TierCalibrationMode)
    {
        /// <summary>The sharpness never follows earlier runs.</summary>
        public bool TierDPIChangeFixed => TierDPIMode == "fixed";

        internal static TierData Read(IProtoDatabase database) => new(
            database.GetSetting(Settings.PerformanceTiersEnabled),
            database.GetSetting(Settings.PerformanceTiersClassificationRules)?.stringValue,
            database.GetSetting(Settings.PerformanceTiersOverrideRules)?.stringValue,
            database.GetSetting(Settings.PerformanceTiersDpiMode)?.stringValue,
            database.GetSetting(Settings.PerformanceTiersCalibrationMode)?.stringValue);
    }
}
