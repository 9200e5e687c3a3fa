using System.Globalization;

namespace Spirefold.Engine;

/// <summary>Answers the device plug-in's questions with the facts of <see cref="Device"/> and <see cref="Screen"/>.</summary>
internal sealed class NativeDeviceInfo
{
    public static Answer Quarn_Core_Platform_AreRemoteNotificationsEnabled() => new(BoolResult: false);

    public static Answer Quarn_Core_Platform_AreNotificationsDisplayed() => new(StringResult: "False");

    public static Answer Quarn_Core_Platform_CarrierName() => new(StringResult: "None");

    public static Answer Quarn_Core_Platform_ConnectionType() => new(StringResult: Device.ConnectionType);

    public static Answer Quarn_Core_Platform_IsAdTrackingEnabled() => new(BoolResult: false);

    public static string Quarn_Core_Platform_LocaleCode() => CultureInfo.CurrentUICulture.Name is { Length: > 0 } name ? name : "en-US";

    public static string Quarn_Core_Platform_TimeZone() => TimeZoneInfo.Local.Id;

    public static Answer Quarn_Core_Platform_IsTablet() => new(BoolResult: true);

    public static string Quarn_Core_Platform_OperatingSystem() => Device.OperatingSystem;

    public static string Quarn_Core_Platform_Manufacturer() => Device.Manufacturer;

    public static string Quarn_Core_Platform_DeviceModel() => Device.Model;

    public static Answer Quarn_Core_Platform_DeviceName() => new(StringResult: Device.Name);

    public static Answer Quarn_Core_Platform_DeviceMemoryMB() => new(DoubleResult: Device.MemoryMB);

    public static Answer Quarn_Core_Platform_CurrentMemoryMB() => new(DoubleResult: Device.UsedMemoryMB);

    public static Answer Quarn_Core_Platform_RemainingMemoryMB() => new(DoubleResult: Device.FreeMemoryMB);

    public static Answer Quarn_Core_Platform_ScreenHeight() => new(DoubleResult: Screen.Height);

    public static Answer Quarn_Core_Platform_ScreenWidth() => new(DoubleResult: Screen.Width);

    public static Answer Quarn_Core_Platform_ScreenDpi() => new(DoubleResult: Screen.Density);

    public static Answer Quarn_Core_Platform_AndroidId() => new(StringResult: "Unknown");

    public static Answer Quarn_Core_Platform_GoogleAdvertisingId() => new(StringResult: "Unknown");

    /// <summary>The field that fits the question holds the answer.</summary>
    internal sealed record Answer(
        string? StringResult = null,
        double DoubleResult = 0,
        bool BoolResult = false,
        string ExceptionString = "");
}
