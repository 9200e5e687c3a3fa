namespace Quarn.Core.Platform;

/// <summary>The kind of device, as requests and analytics events name it.</summary>
public enum ClientId
{
    Unknown = -1,
    Web = 1,
    iPhone = 2,
    AndroidPhone = 3,
    AndroidTablet = 13,
    Kindle = 24,
    iPad = 25,
    WP8 = 26,
    Metro = 27,
    PC = 273,
    MAC = 274,
    ArmMAC = 275,
    DotNetCore = 348,
    WebGLFacebook = 438,

    /// <summary>Not asked yet; callers never see it.</summary>
    NoValue = 464,
}
