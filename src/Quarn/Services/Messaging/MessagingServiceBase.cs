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

    /// <summary>Lets the service write to the signed-in player.</summary>
    /// <param name="optedIn">Whether mail about the game is welcome. Null when the player wasn't asked.</param>
    public abstract Task<Result<SaveEmailContactError>> SaveEmailContact(string emailAddress, string? locale, bool? optedIn, string? ipAddress = null);

    /// <summary>Whether to ask the player if mail about the game is welcome.</summary>
    public abstract Task<Result<ShowOptInConsentResult, ShowOptInConsentError>> ShouldShowConsentPrompt(string emailAddress, string? ipAddress = null);
}

public sealed record ShowOptInConsentResult(bool ShowConsent);

public enum ShowOptInConsentError
{
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum SaveEmailContactError
{
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum SavePushNotificationContactError
{
    ResourceNotFound = -407,
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum SendPushNotificationError
{
    RequestThrottled = -4047,
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}
