namespace Quarn.Core.Platform;

public static partial class DeviceInfo
{
    /// <summary>Answers that stay the same while the program runs. Null, NoValue, a negative memory and a screen of 0 mean: not known yet.</summary>
    public sealed class DeviceInfoCache
    {
        public string? PersistentDataPath { get; set; }

        public string? CarrierName { get; set; }

        public string? AndroidId { get; set; }

        public FormFactor FormFactor { get; set; } = FormFactor.NoValue;

        public ClientId ClientId { get; set; } = ClientId.NoValue;

        public string? OperatingSystem { get; set; }

        public Version? OperatingSystemVersion { get; set; }

        public Platform Platform { get; set; } = Platform.NoValue;

        public string? Manufacturer { get; set; }

        public string? DeviceModel { get; set; }

        public string? DeviceUniqueIdentifier { get; set; }

        public float DeviceMemoryMB { get; set; } = -1;

        public double ScreenDpi { get; set; }

        public int ScreenWidth { get; set; }

        public int ScreenHeight { get; set; }
    }
}
