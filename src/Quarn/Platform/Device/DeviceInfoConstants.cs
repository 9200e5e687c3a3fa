namespace Quarn.Core.Platform;

public static class DeviceInfoConstants
{
    /// <summary>Stands for every text that the device does not tell.</summary>
    public const string UnknownValue = nameof(TriState.Unknown);

    public const string ZeroedIDFA = "00000000-0000-0000-0000-000000000000";
}
