/*
 * Gives static access to device facts: each fact property passes the question to the single
 * DeviceInformation in Facts. Beside it the class keeps the platform implementation, the cache of
 * answers and the tablet override, each in a PerHost slot. The implementation is found by
 * reflection when BaseInstance is first read, unless InitializeWithCustomImplementation has set
 * one before. Replacing or resetting it also replaces the cache, so that answers of the former
 * implementation don't linger.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.Platform;

/// <summary>
/// Owns the one implementation of device facts and their cache, and answers them for callers without a container.
/// Facts never throw: see <see cref="DeviceInformation"/>.
/// </summary>
public static partial class DeviceInfo
{
    public const string UnknownValue = DeviceInfoConstants.UnknownValue;
    public const string ZeroedIDFA = DeviceInfoConstants.ZeroedIDFA;

    /// <summary>
    /// Looked up by reflection, so the compiler doesn't check it. If the class is renamed or moved
    /// and this text is not, the lookup fails and DeviceInfoDefault takes over.
    /// </summary>
    private const string PlatformDeviceInfo = "Quarn.Core.Platform.DeviceInfoEngineAndroid";

    /// <summary>
    /// Guards the override together with the form factor that is cleared when it changes; the
    /// implementation and the cache are swapped without it.
    /// </summary>
    private static readonly Lock lockObject = new();
    private static readonly DeviceInformation Facts = new(Log<DeviceInfoLog>.Instance);
    private static readonly PerHost<DeviceInfoBase?> instance = new();
    private static readonly PerHost<DeviceInfoCache> cache = new(static () => new DeviceInfoCache());
    private static readonly PerHost<bool?> overrideIsTablet = new();

    /// <summary>
    /// Each thread has its own copy, which starts as false, so marking one thread says nothing
    /// about the others.
    /// </summary>
    [ThreadStatic]
    private static bool isAuthoritativeThread;

    /// <summary>True on the threads that have set the device facts up.</summary>
    public static bool IsAuthoritativeThread => isAuthoritativeThread;

    /// <summary>Made at its first use.</summary>
    public static DeviceInfoBase BaseInstance => instance.Value ??= CreateDefault();

    /// <summary>
    /// Read it anew each time: ClearCache puts a new object in place, and a kept reference would go
    /// on showing the old answers.
    /// </summary>
    public static DeviceInfoCache CacheInstance => cache.Value;

    /// <summary>Decides the form factor in the place of the device; null lets the device answer again.</summary>
    public static bool? OverrideIsTablet
    {
        get
        {
            lock (lockObject)
            {
                return overrideIsTablet.Value;
            }
        }

        set
        {
            lock (lockObject)
            {
                // Both steps belong in one lock. NoValue marks the form factor as not known yet;
                // without it, an answer cached before the change would outlive the override.
                overrideIsTablet.Value = value;
                CacheInstance.FormFactor = FormFactor.NoValue;
            }

            // Reads the slot and not BaseInstance, so that writing a log line doesn't create the
            // implementation. The type name is null until there is one.
            Log<DeviceInfoLog>.Trace("{0}.OverrideIsTablet set to {1}.", instance.Value?.GetType().FullName, value);
        }
    }

    public static string PersistentDataPath => Facts.PersistentDataPath;

    public static TriState AreRemoteNotificationsEnabled => Facts.AreRemoteNotificationsEnabled;

    public static TriState AreNotificationsDisplayed => Facts.AreNotificationsDisplayed;

    public static string CarrierName => Facts.CarrierName;

    public static string ConnectionType => Facts.ConnectionType;

    public static TriState IsAdTrackingEnabled => Facts.IsAdTrackingEnabled;

    public static string LocaleCode => Facts.LocaleCode;

    public static string TimeZone => Facts.TimeZone;

    public static FormFactor FormFactor => Facts.FormFactor;

    public static ClientId ClientId => Facts.ClientId;

    public static string OperatingSystem => Facts.OperatingSystem;

    public static Version? OperatingSystemVersion => Facts.OperatingSystemVersion;

    public static Platform Platform => Facts.Platform;

    public static string Manufacturer => Facts.Manufacturer;

    public static string DeviceModel => Facts.DeviceModel;

    public static string DeviceUniqueIdentifier => Facts.DeviceUniqueIdentifier;

    public static string DeviceName => Facts.DeviceName;

    public static double DeviceMemoryMB => Facts.DeviceMemoryMB;

    public static double CurrentMemoryMB => Facts.CurrentMemoryMB;

    public static double RemainingMemoryMB => Facts.RemainingMemoryMB;

    public static int ScreenHeight => Facts.ScreenHeight;

    public static int ScreenWidth => Facts.ScreenWidth;

    public static double ScreenDpi => Facts.ScreenDpi;

    public static string AndroidId => Facts.AndroidId;

    public static string GoogleAdvertisingId => Facts.GoogleAdvertisingId;

    public static ClientId GetClientId() => Facts.ClientId;

    public static void InitializeWithCustomImplementation(DeviceInfoBase newValue)
    {
        // With null nothing changes: the former implementation, its cache and the thread mark stay
        // as they are.
        if (!Preconditions.NotNull(newValue, nameof(newValue)))
        {
            return;
        }

        MarkAuthoritativeThread();
        instance.Value = newValue;
        // Comes after the swap, so that whatever the former implementation answered until then is
        // dropped.
        ClearCache();
        Log<DeviceInfoLog>.Trace("DeviceInfo instance initialized as: {0}.", newValue.GetType().FullName);
    }

    /// <summary>
    /// Marks the calling thread only. Reset doesn't take the mark back.
    /// </summary>
    public static void MarkAuthoritativeThread() => isAuthoritativeThread = true;

    /// <summary>Asks the device again for everything but what <see cref="OverrideIsTablet"/> decides.</summary>
    public static void ClearCache() => cache.Value = new DeviceInfoCache();

    /// <summary>Also makes the implementation again, at its next use.</summary>
    public static void Reset()
    {
        // The tablet override is left alone, so it still applies to the implementation made next.
        instance.Value = null;
        ClearCache();
    }

    public static void InitCachedValues() => Facts.InitCachedValues();

    /// <summary>The implementation of that name, or the one that knows nothing where it can't be made.</summary>
    internal static DeviceInfoBase ReflectPlatformDeviceInfo(string qualifiedTypeName)
    {
        // A failed lookup is no error for the caller, who gets a usable object in either case;
        // only the log and the type tell the difference.
        if (ReflectionHelper.TryResolve<DeviceInfoBase>(qualifiedTypeName, out var platform))
        {
            return platform;
        }

        Log<DeviceInfoLog>.Warn("Attempt to reflect {0} failed.  Returning DeviceInfoDefault.", qualifiedTypeName);
        return new DeviceInfoDefault();
    }

    private static DeviceInfoBase CreateDefault()
    {
        // Whichever thread reads BaseInstance first, while no implementation is set, ends up here
        // and so becomes authoritative.
        MarkAuthoritativeThread();
        var created = ReflectPlatformDeviceInfo(PlatformDeviceInfo);
        Log<DeviceInfoLog>.Trace("DeviceInfo instance created: {0}.", created.GetType().FullName);
        // The type is the only sign that the lookup fell back, since ReflectPlatformDeviceInfo
        // returns normally in both cases.
        if (created is DeviceInfoDefault)
        {
            Log<DeviceInfoLog>.Warn(
                "Running on an unrecognized platform for DeviceInfo.  Using the default implementation; "
                + "some values returned by DeviceInfo will be inaccurate.");
        }

        return created;
    }
}
