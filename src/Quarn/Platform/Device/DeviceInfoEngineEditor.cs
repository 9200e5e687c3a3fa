using Spirefold.Engine;

namespace Quarn.Core.Platform;

/// <summary>For tools that run the engine without a device: its screen and memory, and nothing else. Whoever wants it installs it.</summary>
public sealed class DeviceInfoEngineEditor : DeviceInfoEngineCommon
{
    private readonly DeviceInfoDefault other = new();

    public override TriState AreRemoteNotificationsEnabled => other.AreRemoteNotificationsEnabled;

    public override TriState AreNotificationsDisplayed => other.AreNotificationsDisplayed;

    public override string? CarrierName => other.CarrierName;

    public override string? ConnectionType => other.ConnectionType;

    public override TriState IsAdTrackingEnabled => other.IsAdTrackingEnabled;

    public override string? LocaleCode => other.LocaleCode;

    public override string? TimeZone => other.TimeZone;

    public override FormFactor FormFactor => other.FormFactor;

    public override ClientId ClientId => other.ClientId;

    public override string? OperatingSystem => other.OperatingSystem;

    public override Platform Platform => Platform.Android;

    public override string? Manufacturer => other.Manufacturer;

    public override string? DeviceModel => other.DeviceModel;

    public override string? DeviceName => other.DeviceName;

    public override double DeviceMemoryMB => Device.MemoryMB;

    public override double CurrentMemoryMB => GC.GetTotalMemory(forceFullCollection: false) / 1024.0 / 1024.0;

    public override double RemainingMemoryMB => other.RemainingMemoryMB;

    public override int ScreenHeight => Screen.Height;

    public override int ScreenWidth => Screen.Width;

    public override double ScreenDpi => Screen.Density;

    public override Version? OperatingSystemVersion => other.OperatingSystemVersion;

    public override string? AndroidId => other.AndroidId;

    public override string? GoogleAdvertisingId => other.GoogleAdvertisingId;
}
