/*
 * Builds tables of sample values keyed by name, as boxed strings, bools and ints, with one pair of
 * input and output tables for the base case and one for a tier. TierInputs starts from Inputs; the
 * output tables stand on their own. A call makes a new dictionary, so changing one result leaves
 * later ones untouched.
 */
namespace Spirefold;

/// <summary>A device and its tuning values to try performance rules on: a rule is right when it fits these types.</summary>
internal static class PerfTierSamples
{
    /// <summary>
    /// TierInputs copies this table, so a key added here shows up in both.
    /// </summary>
    public static Dictionary<string, object?> Inputs() => new()
    {
        ["DeviceModel"] = "MacBookPro11,5",
        ["IsEditor"] = false,
        ["Platform"] = "Android",
        ["SysMemMB"] = 1024,
        ["GpuMemMB"] = 1024,
        ["GpuName"] = "Emulated GPU running OpenGL ES 3.0",
        ["ShaderLevel"] = 35,
        ["IosGen"] = 0,
        ["ProcessorCount"] = 1,
    };

    /// <summary>
    /// The copy is made before the indexer runs, so TierIndex would replace an entry of that name
    /// instead of throwing as a duplicate.
    /// </summary>
    public static Dictionary<string, object?> TierInputs() => new(Inputs()) { ["TierIndex"] = 0 };

    public static Dictionary<string, object?> ClassificationOutputs() => new()
    {
        ["PerfLevel"] = "Low",
        ["MinDPI"] = 0,
        ["MedDPI"] = 0,
        ["MaxDPI"] = 0,
        ["MinDPIFactor"] = 0,
        ["MedDPIFactor"] = 0,
        ["MaxDPIFactor"] = 0,
        ["DPIStep"] = 0,
        ["ScreenMinHeight"] = 0,
        ["ScreenMaxHeight"] = 0,
        ["GoodFPSScale"] = 0,
        ["PoorFPSScale"] = 0,
        ["TierChangeLen"] = 3,
        ["MaxStepUps"] = 0,
        ["MaxStepDowns"] = 0,
        ["RTEnabled"] = false,
        ["RTScaleOverride"] = 0,
        ["RTMinHeight"] = 0,
        ["RTMaxHeight"] = 0,
        ["LowResImpactText"] = false,
        ["ReducedAudio"] = true,
        ["ShadowsAllowed"] = false,
        ["HasNotch"] = false,
        ["AllowStep"] = true,
    };

    /// <summary>
    /// The literal decides the type of the value: RTScale is the int 1 here, not a float.
    /// </summary>
    public static Dictionary<string, object?> TierOutputs() => new()
    {
        ["RackFPS"] = 60,
        ["MenuFPS"] = 60,
        ["RTScale"] = 1,
        ["DPIAdjust"] = 0,
        ["PFXEmissionScale"] = 1,
        ["PFXCountScale"] = 1,
        ["AllowShadows"] = false,
        ["ShadowRes"] = 1,
        ["DPL"] = 0,
    };
}
