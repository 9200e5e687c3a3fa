using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.Platform;

namespace Quarn.Core.Util;

/// <summary>Sends performance figures of build machines to a log collector. All settings come from the environment of the build job.</summary>
public partial class SplunkKpiDataUploader(string splunkToken, string curlPath)
{
    public const string CommonDateTimeKey = "dateTime";
    public const string CommonPlatformKey = "platform";
    public const string CommonDeviceKey = "device";
    public const string CommonGitRepoKey = "gitRepo";
    public const string CommonGitBranchKey = "gitBranch";
    public const string CommonGitCommitKey = "gitCommit";
    public const string CommonJenkinsJobKey = "jenkinsJob";
    public const string CommonQdkLanguageKey = "qdkLanguage";

    private const string Index = "kpi";
    private const string SourceType = "qdk_profiler";

    public static string DefaultSplunkToken => Read("SPLUNK_TOKEN");

    public static string DefaultCurlPath => Read("CURL_PATH");

    public static string GitRepo => Read("ghprbAuthorRepoGitUrl");

    public static string GitBranch => Read("GIT_BRANCH");

    public static string GitCommit => Read("ghprbActualCommit");

    public static string JenkinsJob => Read("JOB_NAME");

    public static string QdkLanguage => "csharp";

    public static string Platform => Environment.OSVersion.Platform.ToString();

    public static string DeviceName =>
        DeviceInfo.DeviceName is not DeviceInfoConstants.UnknownValue and var name ? name
        : Read("NODE_NAME") is { Length: > 0 } node ? node
        : Environment.MachineName;

    public string SplunkToken { get; } = splunkToken;

    public string CurlPath { get; } = curlPath;

    /// <summary>What the last upload said; empty after one that had nothing to say.</summary>
    public string SplunkUploadMessages { get; private set; } = "";

    /// <summary>Adds an entry that is neither empty nor there already.</summary>
    public static void AddIfNotPresent(IDictionary<string, object?> logData, string key, string? value)
    {
        if (!string.IsNullOrEmpty(value))
        {
            logData.TryAdd(key, value);
        }
    }

    /// <summary>Sends one event, with the build's identity added to it, and waits for the outcome.</summary>
    public bool Upload(IDictionary<string, object?>? logData)
    {
        string? payload = null;
        if (logData is not null)
        {
            AddCommonFields(logData);
            payload = Json.Serialize(new Dictionary<string, object?> { ["index"] = Index, ["sourcetype"] = SourceType, ["event"] = logData });
        }

        using var uploader = new SplunkUploader(SplunkToken, CurlPath);
        var isSuccessful = uploader.Call(payload, out var messages);
        SplunkUploadMessages = messages;
        return isSuccessful;
    }

    private static void AddCommonFields(IDictionary<string, object?> logData)
    {
        AddIfNotPresent(logData, CommonDateTimeKey, DateTime.Now.ToString("o", CultureInfo.InvariantCulture));
        AddIfNotPresent(logData, CommonPlatformKey, Platform);
        AddIfNotPresent(logData, CommonDeviceKey, DeviceName);
        AddIfNotPresent(logData, CommonGitRepoKey, GitRepo);
        AddIfNotPresent(logData, CommonGitBranchKey, GitBranch);
        AddIfNotPresent(logData, CommonGitCommitKey, GitCommit);
        AddIfNotPresent(logData, CommonJenkinsJobKey, JenkinsJob);
        AddIfNotPresent(logData, CommonQdkLanguageKey, QdkLanguage);
    }

    private static string Read(string variable) => Environment.GetEnvironmentVariable(variable) ?? "";
}
