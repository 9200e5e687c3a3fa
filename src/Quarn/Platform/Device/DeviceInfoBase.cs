namespace Quarn.Core.Platform;

/// <summary>What a platform tells about the device. Answers may be missing, and may throw: callers ask <see cref="DeviceInformation"/>.</summary>
public abstract class DeviceInfoBase
{
    /// <summary>An existing folder for the program's files.</summary>
    public abstract string? PersistentDataPath { get; }

    public abstract TriState AreRemoteNotificationsEnabled { get; }

    public abstract TriState AreNotificationsDisplayed { get; }

    public abstract string? CarrierName { get; }

    public abstract string? ConnectionType { get; }

    public abstract TriState IsAdTrackingEnabled { get; }

    /// <summary>For example en-US.</summary>
    public abstract string? LocaleCode { get; }

    public abstract string? TimeZone { get; }

    public abstract FormFactor FormFactor { get; }

    public abstract ClientId ClientId { get; }

    public abstract string? OperatingSystem { get; }

    public abstract Platform Platform { get; }

    public abstract string? Manufacturer { get; }

    public abstract string? DeviceModel { get; }

    /// <summary>Unique to this installation.</summary>
    public abstract string? DeviceUniqueIdentifier { get; }

    public abstract string? DeviceName { get; }

    public abstract double DeviceMemoryMB { get; }

    /// <summary>What the program itself uses.</summary>
    public abstract double CurrentMemoryMB { get; }

    /// <summary>-1 when unknown.</summary>
    public abstract double RemainingMemoryMB { get; }

    public abstract int ScreenHeight { get; }

    public abstract int ScreenWidth { get; }

    public abstract double ScreenDpi { get; }

    public abstract Version? OperatingSystemVersion { get; }

    public abstract string? AndroidId { get; }

    public abstract string? GoogleAdvertisingId { get; }

    public ClientId GetClientId() => ClientId;
}
