namespace Quarn.Core.Platform;

/// <summary>Names the logger of <see cref="DeviceInfo"/>, which as a static class can't.</summary>
public sealed class DeviceInfoLog;
