using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Messaging;

/// <summary>Messages that reach players outside of the game.</summary>
public abstract class MessagingServiceBase
{
    /// <summary>Lets the service send push messages to this device.</summary>
    public abstract Task<Result> SavePushNotificationContact(PushNotificationPlatform platform, string productId, string token, string? locale);

    public abstract Task<Result> SendPushNotification(PushNotificationParameters message, Pid receiver);
}
