/*
 * Finds the device's record by its model name and turns the level in it into a frame rate and a
 * picture quality. InitializeLevel does the lookup and hands the result to
 * SetDevicePerformanceLevel, through which later changes of level pass too, such as the step down
 * after slow play. A debug override takes the place of the level asked for.
 */
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

// Without tiers: a record of the device names its level, and slow play lowers it.
public sealed partial class PerformanceSystem
{
    private const int UsualDpi = 320;

    private ProtoDevicePerformance? device;
    private Level deviceLevel = Level.DPL_High;

    /// <summary>The id or the model by which the device's record was found.</summary>
    public string DetectedDeviceID { get; private set; } = "NotFound";

    /// <summary>Reports each change of level; off in the game.</summary>
    public bool EnableDPLStatsLogging { get; set; }

    /// <summary>With tiers, the tier decides, and this does nothing.</summary>
    public void SetDevicePerformanceLevel(Level level, bool isInLevel = false, bool reportStats = false)
    {
        if (DebugDplOverride != Level.DPL_UnAssigned)
        {
            if (DebugDplOverride == CurrentDevicePerfLevel)
            {
                return;
            }

            level = DebugDplOverride;
        }

        if (UsesTiers)
        {
            return;
        }

        CurrentDevicePerfLevel = level;
        SetFrameRate(level <= Level.DPL_Low ? 25 : 30, eFrameSkippingMode.FrameSkippingOnly);
        SetQualityLevel(level);
        if (reportStats && EnableDPLStatsLogging)
        {
            ReportLevel(level);
        }

        // Comes last, so that whoever listens finds the new level and frame rate already set.
        RaiseLevelChanged();
    }

    private static ProtoDevicePerformance? FindDevice(IProtoDatabase database, string name, out string identity)
    {
        foreach (var record in database.EnumerateDataByType<ProtoDevicePerformance>())
        {
            var (id, model) = (record.id.ToLowerInvariant(), record.model?.ToLowerInvariant());
            // The name must come in lower case, as the record's texts do here. The first match in
            // the database's order wins: a model "ab12" matches the name "xy ab12 pro" even if a
            // later record has that name as its id.
            if (id == name || (!string.IsNullOrEmpty(model) && name.Contains(model, StringComparison.Ordinal)))
            {
                identity = id == name ? id : model!;
                return record;
            }
        }

        identity = "BugMe-" + name;
        return null;
    }

    /// <summary>
    /// Clears the tier first, because GetParticleOptimizationInfo would prefer one left in
    /// currentTier to the level.
    /// </summary>
    private void InitializeLevel()
    {
        (tuning, defaultTier, currentTier) = (null, null, null);
        device = FindDevice(protoDB, machine.Model.ToLowerInvariant().Trim(), out var identity);
        DetectedDeviceID = identity;
        // Without a record the field keeps its value, which is DPL_High at the start.
        deviceLevel = (Level?)device?.devicePerformanceLevel ?? deviceLevel;
        SetDevicePerformanceLevel(deviceLevel);
    }

    private void ReportLevel(Level level)
    {
        // Closes the gap that the hybrid level makes: Lowest to Medium give 0, 1, 2, 2, and High
        // gives 4 - 1 = 3.
        TrackStat("dpl", level.ToString(), level switch { <= Level.DPL_Low => (int)level, <= Level.DPL_Medium => 2, _ => (int)level - 1 });
        TrackStat("reducedAudio", UseReducedAudio().ToString(), UseReducedAudio() ? 0 : 1);
        ReportNumber("dpiCap", device?.DPICap ?? UsualDpi);
        ReportNumber("targetFps", TargetFrameRate);
        ReportNumber("maxDeltaTimeInv", TargetFrameRate);

        void ReportNumber(string name, int value) => TrackStat(name, value.ToString(CultureInfo.InvariantCulture), value);
    }
}
