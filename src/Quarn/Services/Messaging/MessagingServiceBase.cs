using Quarn.Core.Platform;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Messaging;

/// <summary>Messages that reach players outside of the game.</summary>
public abstract class MessagingServiceBase
{
    /// <summary>Lets the service send push messages to this device.</summary>
    public abstract Task<Result> SavePushNotificationContact(PushNotificationPlatform platform, string productId, string token, string? locale);
}
