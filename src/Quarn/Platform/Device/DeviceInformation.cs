using System.Runtime.CompilerServices;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Quarn.Core.Platform;

/// <summary>
/// Facts of the device. They never throw: a failure is logged and answered with "Unknown", -1 or 0.
/// What can't change while the program runs is asked of the device once.
/// </summary>
public class DeviceInformation
{
    private static readonly PerHost<Qdk> defaultQdk = new(CreateDefaultQdk);

    private readonly LoggerBase log;

    public DeviceInformation()
        : this(Log<DeviceInformation>.Instance)
    {
    }

    internal DeviceInformation(LoggerBase log)
    {
        this.log = log;
    }

    public string UnknownValue => DeviceInfoConstants.UnknownValue;

    /// <inheritdoc cref="DeviceInfo.OverrideIsTablet"/>
    public bool? OverrideIsTablet
    {
        get => DeviceInfo.OverrideIsTablet;
        set => DeviceInfo.OverrideIsTablet = value;
    }

    /// <summary>An existing folder for the program's files; empty when there is none.</summary>
    public string PersistentDataPath => Cache.PersistentDataPath ??= AskText(static d => d.PersistentDataPath, standBy: "", isCached: true);

    public TriState AreRemoteNotificationsEnabled => Ask(static d => d.AreRemoteNotificationsEnabled, TriState.Unknown);

    public TriState AreNotificationsDisplayed => Ask(static d => d.AreNotificationsDisplayed, TriState.Unknown);

    public string CarrierName => Cache.CarrierName ?? AskText(static d => Cache.CarrierName = d.CarrierName, isCached: true);

    public string ConnectionType => AskText(static d => d.ConnectionType, mayBeEmpty: false);

    public TriState IsAdTrackingEnabled => Ask(static d => d.IsAdTrackingEnabled, TriState.Unknown);

    /// <summary>For example en-US.</summary>
    public string LocaleCode => AskText(static d => d.LocaleCode, mayBeEmpty: false);

    public string TimeZone => AskText(static d => d.TimeZone, mayBeEmpty: false);

    public FormFactor FormFactor => (Cache.FormFactor, OverrideIsTablet) switch
    {
        (not FormFactor.NoValue, _) => Cache.FormFactor,
        (_, true) => FormFactor.Tablet,
        (_, false) => FormFactor.Phone,
        _ => Ask(static d => Cache.FormFactor = d.FormFactor, FormFactor.Unknown, static f => f == FormFactor.NoValue, "no value", isCached: true),
    };

    public ClientId ClientId => Cache.ClientId != ClientId.NoValue
        ? Cache.ClientId
        : Ask(static d => Cache.ClientId = d.ClientId, ClientId.Unknown, static c => c == ClientId.NoValue, "no value", isCached: true);

    public string OperatingSystem => Cache.OperatingSystem ?? AskText(static d => Cache.OperatingSystem = d.OperatingSystem, isCached: true);

    public Version? OperatingSystemVersion =>
        Cache.OperatingSystemVersion ?? Ask(static d => Cache.OperatingSystemVersion = d.OperatingSystemVersion, null, isCached: true);

    public Platform Platform => Cache.Platform != Platform.NoValue
        ? Cache.Platform
        : Ask(static d => Cache.Platform = d.Platform, Platform.Unknown, static p => p == Platform.NoValue, "no value", isCached: true);

    public string Manufacturer => Cache.Manufacturer ?? AskText(static d => Cache.Manufacturer = d.Manufacturer, isCached: true);

    public string DeviceModel => Cache.DeviceModel ?? AskText(static d => Cache.DeviceModel = d.DeviceModel, isCached: true);

    /// <summary>Unique to this installation.</summary>
    public string DeviceUniqueIdentifier =>
        Cache.DeviceUniqueIdentifier ??= AskText(static d => d.DeviceUniqueIdentifier, mayBeEmpty: false, isCached: true);

    /// <summary>Its owner chose it, so it stays out of the log.</summary>
    public string DeviceName => AskText(static d => d.DeviceName, isLogged: false);

    public double DeviceMemoryMB => Cache.DeviceMemoryMB >= 0 ? Cache.DeviceMemoryMB : AskSize(static d => KeepMemory(d.DeviceMemoryMB), isCached: true);

    /// <summary>What the program itself uses.</summary>
    public double CurrentMemoryMB => AskSize(static d => d.CurrentMemoryMB);

    /// <summary>-1 when unknown.</summary>
    public double RemainingMemoryMB => Ask(static d => d.RemainingMemoryMB, 0);

    public int ScreenHeight => Cache.ScreenHeight > 0 ? Cache.ScreenHeight : Cache.ScreenHeight = (int)AskSize(static d => d.ScreenHeight);

    public int ScreenWidth => Cache.ScreenWidth > 0 ? Cache.ScreenWidth : Cache.ScreenWidth = (int)AskSize(static d => d.ScreenWidth);

    public double ScreenDpi => Cache.ScreenDpi > 0 ? Cache.ScreenDpi : Cache.ScreenDpi = AskSize(static d => d.ScreenDpi);

    public string AndroidId => Cache.AndroidId ?? AskText(static d => Cache.AndroidId = d.AndroidId, isCached: true);

    public string GoogleAdvertisingId => AskText(static d => d.GoogleAdvertisingId);

    private static DeviceInfo.DeviceInfoCache Cache => DeviceInfo.CacheInstance;

    /// <summary>The container's own, or that of a container made for callers without one.</summary>
    public static DeviceInformation Get(Qdk? container = null) => (container ?? defaultQdk.Value).Get<DeviceInformation>();

    public ClientId GetClientId() => ClientId;

    /// <inheritdoc cref="DeviceInfo.InitializeWithCustomImplementation"/>
    public void InitializeWithCustomImplementation(DeviceInfoBase newValue) => DeviceInfo.InitializeWithCustomImplementation(newValue);

    /// <inheritdoc cref="DeviceInfo.ClearCache"/>
    public void ClearCache() => DeviceInfo.ClearCache();

    /// <inheritdoc cref="DeviceInfo.Reset"/>
    public void Reset() => DeviceInfo.Reset();

    /// <summary>Asks early for what every start needs.</summary>
    public void InitCachedValues() => _ = (PersistentDataPath, DeviceUniqueIdentifier, ScreenWidth, ScreenHeight, ScreenDpi);

    private static Qdk CreateDefaultQdk()
    {
        var builder = new Qdk.Builder(new QdkSettings("", ""));
        builder.Register<QdkDependencyCorePlatform>();
        return builder.Build(validateDependencyUnions: true);
    }

    private static double KeepMemory(double megabytes)
    {
        Cache.DeviceMemoryMB = (float)megabytes;
        return megabytes;
    }

    private string AskText(
        Func<DeviceInfoBase, string?> ask,
        string standBy = DeviceInfoConstants.UnknownValue,
        bool mayBeEmpty = true,
        bool isCached = false,
        bool isLogged = true,
        [CallerMemberName] string member = "") =>
        mayBeEmpty
            ? Ask(ask, standBy, static text => text is null, "null", isCached, isLogged, member)!
            : Ask(ask, standBy, string.IsNullOrEmpty, "null or empty value", isCached, isLogged, member)!;

    private double AskSize(Func<DeviceInfoBase, double> ask, bool isCached = false, [CallerMemberName] string member = "") =>
        Ask(ask, 0, static size => size < 0, "negative value", isCached, member: member);

    private T Ask<T>(
        Func<DeviceInfoBase, T> ask,
        T standBy,
        Func<T, bool>? isMissing = null,
        string missing = "",
        bool isCached = false,
        bool isLogged = true,
        [CallerMemberName] string member = "")
    {
        var implementation = "";
        try
        {
            var device = DeviceInfo.BaseInstance;
            implementation = device.GetType().FullName;
            var answer = ask(device);
            if (isCached)
            {
                log.Trace("{0}.{1} {2} cached.", implementation, member, answer);
            }

            if (isMissing?.Invoke(answer) == true)
            {
                log.Error("{0}.{1} returned {2}.", implementation, member, missing);
                return standBy;
            }

            if (!isCached && isLogged)
            {
                log.Trace("{0}.{1} returned {2}.", implementation, member, answer);
            }

            return answer;
        }
        catch (Exception e)
        {
            log.Error(e, "{0}.{1} failed.", implementation, member);
            return standBy;
        }
    }
}
