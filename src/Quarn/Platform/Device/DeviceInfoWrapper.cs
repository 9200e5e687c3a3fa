namespace Quarn.Core.Platform;

/// <summary>Passes everything on; the base for changing a few answers of another implementation.</summary>
public class DeviceInfoWrapper(DeviceInfoBase wrappedInstance) : DeviceInfoBase
{
    public override string? PersistentDataPath => wrappedInstance.PersistentDataPath;

    public override TriState AreRemoteNotificationsEnabled => wrappedInstance.AreRemoteNotificationsEnabled;

    public override TriState AreNotificationsDisplayed => wrappedInstance.AreNotificationsDisplayed;

    public override string? CarrierName => wrappedInstance.CarrierName;

    public override string? ConnectionType => wrappedInstance.ConnectionType;

    public override TriState IsAdTrackingEnabled => wrappedInstance.IsAdTrackingEnabled;

    public override string? LocaleCode => wrappedInstance.LocaleCode;

    public override string? TimeZone => wrappedInstance.TimeZone;

    public override FormFactor FormFactor => wrappedInstance.FormFactor;

    public override ClientId ClientId => wrappedInstance.ClientId;

    public override string? OperatingSystem => wrappedInstance.OperatingSystem;

    public override Platform Platform => wrappedInstance.Platform;

    public override string? Manufacturer => wrappedInstance.Manufacturer;

    public override string? DeviceModel => wrappedInstance.DeviceModel;

    public override string? DeviceUniqueIdentifier => wrappedInstance.DeviceUniqueIdentifier;

    public override string? DeviceName => wrappedInstance.DeviceName;

    public override double DeviceMemoryMB => wrappedInstance.DeviceMemoryMB;

    public override double CurrentMemoryMB => wrappedInstance.CurrentMemoryMB;

    public override double RemainingMemoryMB => wrappedInstance.RemainingMemoryMB;

    public override int ScreenHeight => wrappedInstance.ScreenHeight;

    public override int ScreenWidth => wrappedInstance.ScreenWidth;

    public override double ScreenDpi => wrappedInstance.ScreenDpi;

    public override Version? OperatingSystemVersion => wrappedInstance.OperatingSystemVersion;

    public override string? AndroidId => wrappedInstance.AndroidId;

    public override string? GoogleAdvertisingId => wrappedInstance.GoogleAdvertisingId;
}
