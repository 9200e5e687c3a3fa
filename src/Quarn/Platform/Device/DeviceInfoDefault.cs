using System.Globalization;

namespace Quarn.Core.Platform;

/// <summary>Answers where no platform can be asked.</summary>
public class DeviceInfoDefault : DeviceInfoBase
{
    private string? deviceUniqueIdentifier;

    public override string? PersistentDataPath => "";

    public override TriState AreRemoteNotificationsEnabled => TriState.Unknown;

    public override TriState AreNotificationsDisplayed => TriState.Unknown;

    public override string? CarrierName => DeviceInfoConstants.UnknownValue;

    public override string? ConnectionType => DeviceInfoConstants.UnknownValue;

    public override TriState IsAdTrackingEnabled => TriState.Unknown;

    public override string? LocaleCode => CultureInfo.CurrentCulture.Name is { Length: > 0 } name ? name : "en-US";

    public override string? TimeZone => TimeZoneInfo.Local.Id is not ("" or "Local") and var id ? id : DeviceInfoConstants.UnknownValue;

    public override FormFactor FormFactor => FormFactor.Unknown;

    public override ClientId ClientId => DeviceInfo.FormFactor == FormFactor.Tablet ? ClientId.AndroidTablet : ClientId.AndroidPhone;

    public override string? OperatingSystem => DeviceInfoConstants.UnknownValue;

    public override Platform Platform => Platform.Unknown;

    public override string? Manufacturer => DeviceInfoConstants.UnknownValue;

    public override string? DeviceModel => DeviceInfoConstants.UnknownValue;

    /// <summary>Ends with the process.</summary>
    public override string? DeviceUniqueIdentifier => deviceUniqueIdentifier ??= Guid.NewGuid().ToString();

    public override string? DeviceName => DeviceInfoConstants.UnknownValue;

    public override double DeviceMemoryMB => 0;

    public override double CurrentMemoryMB => 0;

    public override double RemainingMemoryMB => -1;

    public override int ScreenHeight => 0;

    public override int ScreenWidth => 0;

    public override double ScreenDpi => 0;

    public override Version? OperatingSystemVersion => null;

    public override string? AndroidId => DeviceInfoConstants.UnknownValue;

    public override string? GoogleAdvertisingId => DeviceInfoConstants.UnknownValue;
}
