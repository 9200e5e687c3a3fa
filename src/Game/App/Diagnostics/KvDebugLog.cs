using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Records for the remote log, with the facts of the device. Without that log they are dropped.</summary>
public static class KvDebugLog
{
    public enum ErrorType
    {
        GameEngine = 0,
        ObjectPoolManager = 1,
        PerformanceSystem = 2,
        NullReference = 3,
        DLCSystem = 4,
        Purchase = 5,
    }

    public enum LogLevel
    {
        ERROR = 0,
        DEBUG = 1,
    }

    /// <param name="message">Left out when it is empty.</param>
    /// <param name="errorType">"debugLog" when it is empty.</param>
    /// <param name="extraPayload">Like the query of an address: a=1&amp;b=2.</param>
    /// <param name="logLevel">How bad it is.</param>
    /// <param name="extraKVPs">Added last.</param>
    public static void SplunkLog(
        string? message, string? errorType, string? extraPayload = null, LogLevel logLevel = LogLevel.DEBUG, IReadOnlyDictionary<string, string>? extraKVPs = null) =>
        ClientPackages.InstanceOrNull?.SplunkLog?.Service.Log(logLevel.ToString(), MakeRecord(message, errorType, extraPayload, extraKVPs)).LogExceptions();

    public static void SplunkLog(
        string? message, ErrorType errorType, string? extraPayload = null, LogLevel logLevel = LogLevel.DEBUG, IReadOnlyDictionary<string, string>? extraKVPs = null) =>
        SplunkLog(message, errorType.ToString(), extraPayload, logLevel, extraKVPs);

    /// <summary>True once in so many calls, when the remote log is on. The game data may name another rate.</summary>
    public static bool GetSplunkQRTSample(SettingName qrtParam, int sampleRate)
    {
        var database = GameComponent.Instance.ProtoDB;
        if (database.GetSetting(Settings.SplunkLog)?.stringValue != "1")
        {
            return false;
        }

        sampleRate = database.GetSetting(qrtParam) is { } setting ? setting : sampleRate;
        return sampleRate > 0 && Random.Shared.Next(sampleRate) == sampleRate - 1;
    }

    /// <summary>A step of the start, with the device that took so long.</summary>
    internal static void LogLoadingTime(string kingdom, string? phylum, float milliseconds, string? step)
    {
        if (ClientPackages.InstanceOrNull is not { SplunkLog.Service: { } service, DeviceInformation: var device })
        {
            return;
        }

        var record = new Dictionary<string, string>
        {
            ["logName"] = "loadingTimeReport",
            ["reportStep"] = step ?? "",
            ["reportType"] = kingdom,
            ["reportSegment"] = phylum ?? "",
            ["durationMs"] = milliseconds.ToString("0", CultureInfo.InvariantCulture),
            ["gameVersion"] = Device.ApplicationVersion,
            ["engineVersion"] = Device.EngineVersion,
            ["deviceOS"] = device.OperatingSystem,
            ["deviceFormFactor"] = device.FormFactor.ToString(),
            ["deviceManufacturer"] = device.Manufacturer,
            ["deviceModel"] = device.DeviceModel,
            ["deviceClientId"] = device.ClientId.ToString(),
            ["devicePlatform"] = device.Platform.ToString(),
        };
        _ = service.Log("Info", record);
    }

    internal static Dictionary<string, string> MakeRecord(
        string? message, string? errorType, string? extraPayload, IReadOnlyDictionary<string, string>? extraKVPs)
    {
        var record = new Dictionary<string, string>
        {
            ["systemLanguage"] = CultureInfo.CurrentUICulture.EnglishName,
            ["deviceModel"] = Device.Model,
            ["deviceType"] = "Desktop",
            ["errorType"] = string.IsNullOrEmpty(errorType) ? "debugLog" : errorType,
        };
        if (!string.IsNullOrEmpty(message))
        {
            record["msg"] = message;
        }

        var parts = (extraPayload ?? "").Split('&', '=');
        for (var i = 0; i + 1 < parts.Length; i += 2)
        {
            record[parts[i]] = parts[i + 1];
        }

        foreach (var (key, value) in extraKVPs ?? new Dictionary<string, string>())
        {
            record[key] = value;
        }

        return record;
    }
}
