using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Why nobody was signed in, or an account didn't change.</summary>
/// <param name="LoginError">The kind of failure.</param>
/// <param name="LoginCredentials">What the failed step used, where it is known.</param>
public sealed record LoginErrorInfo(LoginError LoginError, LoginCredentials? LoginCredentials = null)
{
    public override int GetHashCode() => ((int)LoginError * 397) ^ (LoginCredentials?.GetHashCode() ?? 0);

    public override string ToString() => $"LoginError: {LoginError}, LoginCredentials: {AuthenticationFlowUtils.Name(LoginCredentials)}";
}

public enum LoginError
{
    Unknown = 0,

    /// <summary>Something is missing that the caller has to bring.</summary>
    Preconditions = 1,
    ChannelNotConfigured = 2,
    ChannelFailedLogin = 3,

    /// <summary>The player gave up, or a step failed that only the player can repeat.</summary>
    SecuringCanceledLogin = 4,
    Impersonating = 5,
    InvalidEmailAddress = 6,
    NoLoginAvailable = 7,
    EmailUpdateRequestExpired = 8,
    SecurityChallenge = 9,

    /// <summary>The login belongs to somebody else.</summary>
    AuthMethodAlreadyAttached = 10,
    NoConnection = 11,
    InvalidExtToken = 12,
    InvalidAuthToken = 13,
    ChannelNotSupported = 14,

    /// <summary>The service doesn't know the stored account any more.</summary>
    AccountNotFound = 15,
    RequestAuthCodeError = 16,
    InvalidVerificationMethod = 17,
    CaptchaVerificationFailed = 18,
    RequestDenied = 19,
    InvalidInstallCredentials = 20,
    UndeliverableEmailAddress = 21,
    RecoveringUndeliverableEmailAddress = 22,
}
