using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;

namespace Quarn.Qdk.Services.Log;

// Ready-made performance records, for whoever wants to fill one. A record's members are its texts in their order, those of its base first.

public abstract class PerformanceMetric(string metric) : IPerformanceMetric
{
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> Members = [];

    public string Metric { get; } = metric;

    public Dictionary<string, object?> ToJson()
    {
        var json = new Dictionary<string, object?>();
        foreach (var member in Members.GetOrAdd(GetType(), FindMembers))
        {
            var value = (string?)member.GetValue(this);
            if (!string.IsNullOrEmpty(value) || member.Name != nameof(PerformanceMetricLoginFunnel.ConfirmationMethod))
            {
                json[JsonNamingPolicy.CamelCase.ConvertName(member.Name)] = value;
            }
        }

        return json;
    }

    private static PropertyInfo[] FindMembers(Type type) => type == typeof(PerformanceMetric)
        ? []
        : [.. FindMembers(type.BaseType!), .. type.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)];
}

public abstract class PerformanceMetricWithDeviceInfo(string metric) : PerformanceMetric(metric)
{
    public string? BuildId { get; set; }

    public string? DeviceManufacturer { get; set; }

    public string? DeviceMemoryMB { get; set; }

    public string? DeviceModel { get; set; }

    public string? DeviceSKU { get; set; }

    public string? DeviceType { get; set; }

    public string? NetworkCarrier { get; set; }

    public string? ErrorCount { get; set; }

    public string? WarningCount { get; set; }

    public string? SessionId { get; set; }
}

public abstract class PerformanceMetricWithLoadTime(string metric) : PerformanceMetricWithDeviceInfo(metric)
{
    public string? DefconId { get; set; }

    public string? LoadDataType { get; set; }

    public string? LoadTimeMS { get; set; }

    public string? SkillLevel { get; set; }
}

public abstract class PerformanceMetricWithLoginFunnel(string metric) : PerformanceMetric(metric)
{
    public string? Category { get; set; }

    public string? LoginType { get; set; }

    public string? Context { get; set; }

    public string? FunnelStep { get; set; }
}

public sealed class PerformanceMetricAppInfo() : PerformanceMetric("app_info")
{
    public string? AppBuildNumber { get; set; }

    public string? AppVersion { get; set; }

    public string? BuildId { get; set; }

    public string? GameSKU { get; set; }

    public string? SessionId { get; set; }
}

public sealed class PerformanceMetricBetweenLevels() : PerformanceMetricWithDeviceInfo("between_levels")
{
    public string? AvgFrameTime { get; set; }

    public string? Defcon { get; set; }

    public string? LevelId { get; set; }

    public string? MaxFrameTime { get; set; }

    public string? MemUsage { get; set; }
}

public sealed class PerformanceMetricComplete() : PerformanceMetricWithLoadTime("complete");

public sealed class PerformanceMetricDemographic() : PerformanceMetric("demographic")
{
    public string? AgeMax { get; set; }

    public string? AgeMin { get; set; }

    public string? Birthdate { get; set; }

    public string? City { get; set; }

    public string? Country { get; set; }

    public string? Email { get; set; }

    public string? EmailStatus { get; set; }

    public string? FirstName { get; set; }

    public string? Gender { get; set; }

    public string? IpCountry { get; set; }

    public string? LastName { get; set; }

    public string? Locale { get; set; }

    public string? Phone { get; set; }

    public string? PictureUrl { get; set; }

    public string? State { get; set; }

    public string? Timezone { get; set; }

    public string? UserName { get; set; }

    public string? Zip { get; set; }
}

public sealed class PerformanceMetricDeviceInfo() : PerformanceMetricWithDeviceInfo("device_info")
{
    public string? OSVersion { get; set; }
}

public sealed class PerformanceMetricFirstClick() : PerformanceMetricWithLoadTime("first_click");

public sealed class PerformanceMetricInteractive() : PerformanceMetricWithLoadTime("interactive");

public sealed class PerformanceMetricLast60Seconds() : PerformanceMetricWithDeviceInfo("last_60_seconds")
{
    public string? AvgFrameTimeMS { get; set; }

    public string? Defcon { get; set; }

    public string? MaxFrameTimeMS { get; set; }

    public string? MemUsageMB { get; set; }
}

public sealed class PerformanceMetricLevel() : PerformanceMetricWithLoadTime("level")
{
    public string? LevelId { get; set; }

    public string? Sequence { get; set; }
}

public sealed class PerformanceMetricLevelUp() : PerformanceMetric("level_up")
{
    public string? LevelId { get; set; }

    public string? Timestamp { get; set; }
}

public sealed class PerformanceMetricLoadToInteractive() : PerformanceMetricWithLoadTime("load_to_interactive")
{
    public string? AvgFrameTime { get; set; }

    public string? MaxFrameTime { get; set; }

    public string? MemUsage { get; set; }

    public string? Defcon { get; set; }
}

public sealed class PerformanceMetricLobby() : PerformanceMetricWithLoadTime("lobby");

public sealed class PerformanceMetricLoginFunnel() : PerformanceMetricWithLoginFunnel("login_funnel")
{
    public string? ConfirmationMethod { get; set; }
}

public sealed class PerformanceMetricLoginFunnelFailure() : PerformanceMetricWithLoginFunnel("login_funnel_failure")
{
    public string? ErrorMessage { get; set; }

    public string? ConfirmationMethod { get; set; }
}

public sealed class PerformanceMetricLoginFunnelView() : PerformanceMetricWithLoginFunnel("login_funnel_view")
{
    public string? ViewName { get; set; }
}

public sealed class PerformanceMetricNetworkPerf() : PerformanceMetric("network_perf")
{
    public string? ConnTime { get; set; }

    public string? ConnType { get; set; }

    public string? DeviceModel { get; set; }

    public string? DeviceType { get; set; }

    public string? ReqContLength { get; set; }

    public string? ReqHost { get; set; }

    public string? ReqMethod { get; set; }

    public string? ReqSendTime { get; set; }

    public string? ReqUri { get; set; }

    public string? ResCompressed { get; set; }

    public string? ResContLength { get; set; }

    public string? ResStatus { get; set; }
}

public sealed class PerformanceMetricSessionInfo() : PerformanceMetric("session_info")
{
    public string? NetworkConnection { get; set; }

    public string? ResumeType { get; set; }

    public string? SessionId { get; set; }
}

public sealed class PerformanceMetricStutterGameAction() : PerformanceMetricWithDeviceInfo("stutter_game_action")
{
    public string? GameActionId { get; set; }

    public string? StutterRate { get; set; }
}

public sealed class PerformanceMetricStutterLast60Seconds() : PerformanceMetricWithDeviceInfo("stutter_last_60_seconds")
{
    public string? StutterRate { get; set; }
}

public sealed class PerformanceMetricStutterLevel() : PerformanceMetricWithDeviceInfo("stutter_level")
{
    public string? LevelId { get; set; }

    public string? StutterRate { get; set; }
}

public sealed class PerformanceMetricStutterLoadToInteractive() : PerformanceMetricWithDeviceInfo("stutter_load_to_interactive")
{
    public string? StutterRate { get; set; }
}

public sealed class PerformanceMetricToActivity() : PerformanceMetricWithDeviceInfo("to_activity")
{
    public string? AvgFrameTime { get; set; }

    public string? Defcon { get; set; }

    public string? GameActionId { get; set; }

    public string? MaxFrameTime { get; set; }

    public string? MemUsage { get; set; }
}
