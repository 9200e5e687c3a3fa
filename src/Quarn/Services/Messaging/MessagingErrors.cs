/*
 * Gives the messaging operations their error codes. The enumerations have three members in common
 * under the same numbers, and MessagingService hands these to its generic helpers as the codes for
 * a refused call, an unknown error and an internal error.
 */
namespace Quarn.Qdk.Services.Messaging;

// The service's own codes count as negative numbers here. Each operation has an enumeration, since each knows other codes.

public enum SavePushNotificationContactError
{
    ResourceNotFound = -407,
    InternalError = -3,
    /// <summary>
    /// Set on the client's side when a check fails, before a request is made, so the service has
    /// seen nothing of the call.
    /// </summary>
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum SendPushNotificationError
{
    /// <summary>
    /// The service's 4047 with its sign turned, as the rule above says.
    /// </summary>
    RequestThrottled = -4047,
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum SendBatchPushNotificationError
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

public enum SendEmailError
{
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum SendBatchEmailError
{
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum SendA2UError
{
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum SendBatchA2UError
{
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum ShowOptInConsentError
{
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum OptInStatusError
{
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}

public enum SetConsentBackoffError
{
    InternalError = -3,
    PreconditionFailure = -2,
    Unknown = -1,
}
