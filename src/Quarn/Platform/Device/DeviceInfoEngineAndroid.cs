using Quarn.Core.QLogger;
using Quarn.Core.Util.Storage.Profiling;
using Spirefold.Engine;

namespace Quarn.Core.Platform;

/// <summary>Asks the native device plug-in. What the plug-in throws reaches the caller.</summary>
public class DeviceInfoEngineAndroid : DeviceInfoEngineCommon
{
    private const string deviceInfoJavaClassName = "com.quarn.core.platform.DeviceInfo";
    private const string ServiceAvailabilityClass = "com.google.android.gms.common.GoogleApiAvailability";
    private const string ProbeFile = "ec4b297d59178d25616a06de5d8aa5ed.txt";

    /// <summary>Where the plug-in's answers hold a value of each type.</summary>
    private static readonly Dictionary<Type, string> resultNames = new()
    {
        [typeof(bool)] = "boolResult",
        [typeof(double)] = "doubleResult",
        [typeof(string)] = "stringResult",
    };

    /// <summary>The engine's folder, or the program's inner one where that can't be written.</summary>
    public override string? PersistentDataPath
    {
        get
        {
            var path = DataFolder.Path;
            if (IsWritable(path) || FindInternalFolder() is not { Length: > 0 } inner)
            {
                return path;
            }

            if (IsWritable(inner))
            {
                Log<DeviceInfoEngineAndroid>.Info("Using the internal file directory for DeviceInfo.PersistentDataPath: {0}", inner);
                return inner;
            }

            Log<DeviceInfoEngineAndroid>.Warn(
                "Error while attempting to write to internal files directory.  Defaulting to the engine's persistent data path: {0}", path);
            return path;
        }
    }

    public override TriState AreRemoteNotificationsEnabled => ToTriState(GetJavaValue<bool>("AreRemoteNotificationsEnabled"));

    public override TriState AreNotificationsDisplayed =>
        bool.TryParse(GetJavaValue<string>("AreNotificationsDisplayed"), out var displayed) ? ToTriState(displayed) : TriState.Unknown;

    public override string? CarrierName => GetJavaValue<string>("CarrierName");

    public override string? ConnectionType => GetJavaValue<string>("ConnectionType");

    public override TriState IsAdTrackingEnabled =>
        HasAdvertising(nameof(IsAdTrackingEnabled)) ? ToTriState(GetJavaValue<bool>("IsAdTrackingEnabled")) : TriState.False;

    public override string? LocaleCode => GetJavaValueNoException<string>("LocaleCode");

    public override string? TimeZone =>
        GetJavaValueNoException<string>("TimeZone") is { Length: > 0 } zone ? zone : DeviceInfoConstants.UnknownValue;

    public override FormFactor FormFactor => GetJavaValue<bool>("IsTablet") ? FormFactor.Tablet : FormFactor.Phone;

    public override ClientId ClientId =>
        IsFromAmazon ? ClientId.Kindle
        : DeviceInfo.FormFactor == FormFactor.Tablet ? ClientId.AndroidTablet
        : ClientId.AndroidPhone;

    public override string? OperatingSystem => GetJavaValueNoException<string>("OperatingSystem");

    public override Platform Platform => IsFromAmazon ? Platform.Amazon : Platform.Android;

    public override string? Manufacturer => GetJavaValueNoException<string>("Manufacturer");

    public override string? DeviceModel => GetJavaValueNoException<string>("DeviceModel");

    public override string? DeviceName => GetJavaValue<string>("DeviceName");

    public override double DeviceMemoryMB => GetJavaValue<double>("DeviceMemoryMB");

    public override double CurrentMemoryMB => GetJavaValue<double>("CurrentMemoryMB");

    public override double RemainingMemoryMB => GetJavaValue<double>("RemainingMemoryMB");

    public override int ScreenHeight => (int)GetJavaValue<double>("ScreenHeight");

    public override int ScreenWidth => (int)GetJavaValue<double>("ScreenWidth");

    public override double ScreenDpi => GetJavaValue<double>("ScreenDpi");

    public override Version? OperatingSystemVersion => null;

    public override string? AndroidId => GetJavaValue<string>("AndroidId");

    public override string? GoogleAdvertisingId =>
        HasAdvertising(nameof(GoogleAdvertisingId)) ? GetJavaValue<string>("GoogleAdvertisingId") : DeviceInfoConstants.UnknownValue;

    private bool IsFromAmazon => Manufacturer?.Contains("amazon", StringComparison.OrdinalIgnoreCase) == true;

    private static TriState ToTriState(bool value) => value ? TriState.True : TriState.False;

    private static string MethodOf(string fact) => $"Quarn_Core_Platform_{fact}";

    /// <summary>For facts that come in an answer with a place for the plug-in's own failure.</summary>
    private static T? GetJavaValue<T>(string fact)
    {
        using var plugin = new NativeObject(deviceInfoJavaClassName);
        using var result = plugin.Call<NativeObject>(MethodOf(fact))!;
        if (result.Get<string>("exceptionString") is { Length: > 0 } failure)
        {
            Log<DeviceInfoEngineAndroid>.Error("Exception in Java method {0}\n{1}", MethodOf(fact), failure);
        }

        return result.Get<T>(resultNames[typeof(T)]);
    }

    private static T? GetJavaValueNoException<T>(string fact)
    {
        using var plugin = new NativeObject(deviceInfoJavaClassName);
        return plugin.Call<T>(MethodOf(fact));
    }

    private static bool HasAdvertising(string fact)
    {
        if (IsGooglePlayServicesAvailable())
        {
            return DeviceInfo.ClientId != ClientId.Kindle;
        }

        Log<DeviceInfoEngineAndroid>.Info($"{fact} called while Google Play Services are not available.");
        return false;
    }

    private static bool IsGooglePlayServicesAvailable()
    {
        using var availability = NativeBridge.CallStatic<NativeObject>(ServiceAvailabilityClass, "getInstance")!;
        return availability.Call<int>("isGooglePlayServicesAvailable", NativeBridge.Activity) == 0;
    }

    private static string? FindInternalFolder()
    {
        try
        {
            using var folder = NativeBridge.Activity.Call<NativeObject>("getFilesDir")!;
            var path = folder.Call<string>("getAbsolutePath");
            if (string.IsNullOrEmpty(path))
            {
                Log<DeviceInfoEngineAndroid>.Warn(
                    "getFilesDir().getAbsolutePath() return null or empty.  Using the engine's persistent data path: {0}", DataFolder.Path);
            }

            return path;
        }
        catch (Exception e)
        {
            Log<DeviceInfoEngineAndroid>.Warn(
                e, "Exception while getting the Android file directory.  Defaulting to the engine's persistent data path: {0}", DataFolder.Path);
            return null;
        }
    }

    private static bool IsWritable(string directory)
    {
        const string Content = "test";
        try
        {
            var probe = Path.Combine(directory, ProbeFile);
            File.WriteAllText(probe, Content);
            StorageProfiler.RegisterStorageOutputTransfer(probe, (ulong)Content.Length * sizeof(char));
            File.Delete(probe);
            return true;
        }
        catch (Exception e)
        {
            Log<DeviceInfoEngineAndroid>.Warn(
                e,
                "Exception while attempting to write to internal files directory.  Defaulting to the engine's persistent data path: {0}",
                DataFolder.Path);
            return false;
        }
    }
}
