using System.Globalization;
using System.Text.RegularExpressions;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Quarn.Qdk.Services.Log;

/// <summary>Sends lines of the program's own log to the remote one, with the facts of the device.</summary>
public sealed partial class LogServiceAppender : AppenderBase
{
    private const int StackTraceMaxLength = 5000;
    private const string TimeFormat = "yyyy-MM-dd HH:mm:sszzz";

    private static readonly string[] LevelNames = ["trace", "debug", "info", "warn", "error"];

    // Every upload makes them speak: their lines would never come to an end.
    private static readonly string[] OwnLoggers =
        ["Quarn.Qdk.Services.Log", nameof(FileJobStorageLog), nameof(ServiceClient), nameof(ServiceUtilsLog)];

    private readonly LogSampler sampler;
    private readonly LogServiceBase service;
    private readonly List<IEntryModifier> modifiers = [new EntryModifierPackageInfo()];

    public LogServiceAppender(LogSampler sampler, LogServiceBase service, DeviceInformation device)
    {
        (this.sampler, this.service) = (sampler, service);
        DeviceInfoBatchModifiers = Describe(device);
    }

    public interface IEntryModifier
    {
        void Modify(IDictionary<string, string> entry);
    }

    public override bool UsesStackTrace => true;

    /// <summary>Sent with every batch.</summary>
    public IReadOnlyDictionary<string, string> DeviceInfoBatchModifiers { get; }

    /// <summary>Often named after the player, as a stick may be that holds the saved game or the program.</summary>
    private static string[] PlayersFolders =>
        [DataFolder.Path, AppContext.BaseDirectory.TrimEnd(Path.DirectorySeparatorChar), Environment.GetFolderPath(Environment.SpecialFolder.UserProfile)];

    public override bool UsesStackTraceForLevel(LogLevel logLevel) => logLevel == LogLevel.Error;

    /// <summary>For the time before lines are written.</summary>
    public void AddEntryModifier(IEntryModifier modifier) => modifiers.Add(modifier);

    public override void WriteMessage(LogLevel level, string name, string message, Exception? e, string? stackTrace, DateTime timeOccurred)
    {
        if (service.IsDisposed || Array.Exists(OwnLoggers, name.Contains) || message.Contains("log/v1", StringComparison.Ordinal) || !IsSampled())
        {
            return;
        }

        var exceptions = e is AggregateException several ? [.. several.Flatten().InnerExceptions] : new Exception?[] { e };
        foreach (var exception in exceptions)
        {
            Send(level, name, message, exception, stackTrace, timeOccurred);
        }
    }

    private static Dictionary<string, string> Describe(DeviceInformation device)
    {
        var facts = new Dictionary<string, string> { ["DeviceOS"] = device.OperatingSystem };
        if (device.OperatingSystemVersion is { } version)
        {
            facts["DeviceOSVersion"] = version.ToString();
        }

        facts["DeviceId"] = device.DeviceUniqueIdentifier;
        facts["DeviceCarrier"] = device.CarrierName;
        facts["DeviceLocale"] = device.LocaleCode;
        facts["DeviceTimeZone"] = device.TimeZone;
        facts["DeviceFormFactor"] = device.FormFactor.ToString();
        facts["DeviceManufacturer"] = device.Manufacturer;
        facts["DeviceModel"] = device.DeviceModel;
        facts["DeviceClientId"] = device.GetClientId().ToString();
        facts["DevicePlatform"] = device.Platform.ToString();
        facts["EngineVersion"] = Device.EngineVersion;
        return facts;
    }

    private static string WithoutPlayer(string text)
    {
        foreach (var folder in PlayersFolders.Where(static folder => folder.Length > 1))
        {
            text = text.Replace(folder, "~", StringComparison.OrdinalIgnoreCase);
        }

        return MailAddress().Replace(text, "***");
    }

    // Its length has a limit, as long texts without one would take for ever.
    [GeneratedRegex("""[^\s"'<>(),:;=@]{1,64}(@|%40)[^\s"'<>(),:;=]+""", RegexOptions.CultureInvariant)]
    private static partial Regex MailAddress();

    private static string? Cut(string? stackTrace) => stackTrace?.Length > StackTraceMaxLength ? stackTrace[..StackTraceMaxLength] : stackTrace;

    private static void AddException(Dictionary<string, string> entry, Exception exception)
    {
        var chain = new List<Exception>();
        for (var inner = exception; inner is not null; inner = inner.InnerException)
        {
            chain.Add(inner);
        }

        entry["exceptionType"] = string.Join('-', chain.Select(static link => link.GetType().Name));
        entry["exceptionMessage"] = WithoutPlayer(chain[^1].Message);
        entry["stackTrace"] = Cut(chain[^1].StackTrace) ?? "null";
    }

    // Lines come from any thread, and the sampler is for one.
    private bool IsSampled()
    {
        lock (sampler)
        {
            return sampler.IsSampled(Config.PlayerId);
        }
    }

    private void Send(LogLevel level, string name, string message, Exception? exception, string? stackTrace, DateTime time)
    {
        var entry = new Dictionary<string, string>
        {
            ["logName"] = name,
            ["logLevel"] = LevelNames[(int)level],
            ["message"] = WithoutPlayer(message),
            ["occurredAtTime"] = new DateTimeOffset(time).ToString(TimeFormat, CultureInfo.InvariantCulture),
        };
        if (exception is not null)
        {
            AddException(entry, exception);
        }
        else if (stackTrace is not null)
        {
            entry["stackTrace"] = Cut(stackTrace)!;
        }

        modifiers.ForEach(modifier => modifier.Modify(entry));
        service.Log([new LogEntry(LevelNames[(int)level], entry)], DeviceInfoBatchModifiers).DiscardErrors();
    }
}

/// <summary>Names the package that a line comes from, by the logger's name.</summary>
public sealed class EntryModifierPackageInfo : LogServiceAppender.IEntryModifier
{
    private static readonly PerHost<AutoCache<string, string?>> PackageByLogger = new(static () => new AutoCache<string, string?>(FindPackage, 1000));

    public void Modify(IDictionary<string, string> entry)
    {
        if (entry.TryGetValue("logName", out var name) && !string.IsNullOrEmpty(name) && PackageByLogger.Value[name] is { } package)
        {
            entry["PackageName"] = package;
            entry["PackageVersion"] = SdkPackages.Versions[package];
        }
    }

    private static string? FindPackage(string logger)
    {
        for (var dot = logger.LastIndexOf('.'); dot > 0; dot = logger.LastIndexOf('.', dot - 1))
        {
            if (SdkPackages.Versions.ContainsKey(logger[..dot]))
            {
                return logger[..dot];
            }
        }

        return null;
    }
}
