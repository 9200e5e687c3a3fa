namespace Quarn.Core.Platform;

/// <summary>Who delivers push messages. The services know these numbers.</summary>
public enum PushNotificationPlatform
{
    Unknown = 0,
    Adm = 1,
    Apns = 2,
    ApnsSandbox = 3,
    Gcm = 4,
}
