using Quarn.Core.QLogger;
using RulesSystem;

namespace Spirefold;

/// <summary>The numbers that decide how the tiers are chosen. Rules of the game data change them for the machine at hand.</summary>
internal sealed class PerformanceTuning
{
    private const string ClassificationRules = "ClassificationRules";
    private const string TierOverrideRules = "TierOverrideRules";

    private static readonly RulesConfig UsualRules = new(
    [
        new RulesAndOverrides(
            "High Perf Whitelist",
            [new Rule("DeviceModel", "REGEX_MATCH", "(?i)ipad pro|MacBook")],
            new Dictionary<string, string?> { ["PerfLevel"] = nameof(PerformanceSystem.PerfLevelEnum.High) }),
    ]);

    private Dictionary<string, object?> values = new()
    {
        ["PerfLevel"] = PerformanceSystem.PerfLevelEnum.Medium,
        ["MinDPI"] = 120f,
        ["MedDPI"] = 220f,
        ["MaxDPI"] = 320f,
        ["MinDPIFactor"] = 0.75f,
        ["MedDPIFactor"] = 0.875f,
        ["MaxDPIFactor"] = 1f,
        ["DPIStep"] = 20f,
        ["ScreenMinHeight"] = 720,
        ["ScreenMaxHeight"] = 1280,
        ["GoodFPSScale"] = 0.94f,
        ["PoorFPSScale"] = 0.88f,
        ["TierChangeLen"] = 3,
        ["MaxStepUps"] = 1,
        ["MaxStepDowns"] = 2,
        ["RTEnabled"] = false,
        ["RTScaleOverride"] = 0f,
        ["RTMinHeight"] = 600,
        ["RTMaxHeight"] = 1280,
        ["LowResImpactText"] = false,
        ["ReducedAudio"] = false,
        ["ShadowsAllowed"] = true,
        ["HasNotch"] = false,
        ["AllowStep"] = true,
    };

    public PerformanceSystem.PerfLevelEnum PerfLevel => Get<PerformanceSystem.PerfLevelEnum>("PerfLevel");

    public float MinDPI => Get<float>("MinDPI");

    public float MaxDPI => Get<float>("MaxDPI");

    /// <summary>Dots per inch to ask for, and the share of the display's own, by the machine's class.</summary>
    public float DPIFactor => Get<float>(PerfLevel switch
    {
        PerformanceSystem.PerfLevelEnum.Low => "MinDPIFactor",
        PerformanceSystem.PerfLevelEnum.Medium => "MedDPIFactor",
        _ => "MaxDPIFactor",
    });

    public float ClassDPI => Get<float>(PerfLevel switch
    {
        PerformanceSystem.PerfLevelEnum.Low => "MinDPI",
        PerformanceSystem.PerfLevelEnum.Medium => "MedDPI",
        _ => "MaxDPI",
    });

    public float DPIStep => Get<float>("DPIStep");

    public int ScreenMinHeight => Get<int>("ScreenMinHeight");

    public int ScreenMaxHeight => Get<int>("ScreenMaxHeight");

    /// <summary>Shares of the wanted frame rate.</summary>
    public float GoodFPSScale => Get<float>("GoodFPSScale");

    public float PoorFPSScale => Get<float>("PoorFPSScale");

    /// <summary>A tier changes after more than that many intervals with the same verdict.</summary>
    public int TierChangeLength => Get<int>("TierChangeLen");

    public int MaxStepUps => Get<int>("MaxStepUps");

    public int MaxStepDowns => Get<int>("MaxStepDowns");

    public bool RendersToTexture => Get<bool>("RTEnabled");

    /// <summary>In place of the tier's, unless it is 0.</summary>
    public float RenderScale => Get<float>("RTScaleOverride");

    /// <summary>Pixels of the 3D view's shorter side.</summary>
    public int RenderMinHeight => Get<int>("RTMinHeight");

    public int RenderMaxHeight => Get<int>("RTMaxHeight");

    public bool HasLowResImpactText => Get<bool>("LowResImpactText");

    public bool HasReducedAudio => Get<bool>("ReducedAudio");

    public bool AllowStep => Get<bool>("AllowStep");

    /// <summary>A class of machines begins in the middle of what fits it.</summary>
    public int DefaultTierIndex => PerfLevel switch
    {
        PerformanceSystem.PerfLevelEnum.Low => 4,
        PerformanceSystem.PerfLevelEnum.Medium => 2,
        _ => 0,
    };

    /// <summary>Rules that are wrong in any place change nothing.</summary>
    public static PerformanceTuning For(MachineFacts machine, string? rules)
    {
        var tuning = new PerformanceTuning();
        if (Apply(Parse(ClassificationRules, rules) ?? UsualRules, machine.ToInputs(), tuning.values) is { } changed)
        {
            tuning.values = changed;
        }
        else
        {
            Log<PerformanceTuning>.Error("DeviceClassificationRules ProcessRules FAILED");
        }

        return tuning;
    }

    public static PerformanceSystem.Tier[] MakeTiers(MachineFacts machine, string? rules)
    {
        var tiers = PerformanceSystem.Tier.MakeTable();
        if (Parse(TierOverrideRules, rules) is not { } config)
        {
            return tiers;
        }

        var inputs = machine.ToInputs();
        for (var i = 0; i < tiers.Length; i++)
        {
            inputs["TierIndex"] = i;
            if (Apply(config, inputs, tiers[i].ToOutputs()) is { } changed)
            {
                tiers[i] = tiers[i].With(changed);
            }
            else
            {
                Log<PerformanceTuning>.Error("TierOverrideRules ProcessRules FAILED");
            }
        }

        return tiers;
    }

    private static Dictionary<string, object?>? Apply(RulesConfig rules, Dictionary<string, object?> inputs, Dictionary<string, object?> outputs)
    {
        var changed = new Dictionary<string, object?>(outputs);
        return RulesProcessor.ProcessRules(rules, inputs, changed) ? changed : null;
    }

    private static RulesConfig? Parse(string description, string? rules)
    {
        var config = JsonReader.TryParseRulesConfigFromJsonString(description, rules);
        if (config is null && rules is { Length: > 0 } and not "{}")
        {
            KvDebugLog.SplunkLog($"Error parsing json='{rules}'", "PerfTierJsonError");
        }

        return config;
    }

    private T Get<T>(string name) => (T)values[name]!;
}
