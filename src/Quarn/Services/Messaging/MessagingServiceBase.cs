using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Messaging;

/// <summary>Messages that reach players outside of the game: push messages, mail, and messages of the application to its user.</summary>
/// <remarks>A target player is named only by a client that acts for the application itself; a player acts for nobody else.</remarks>
public abstract class MessagingServiceBase
{
    /// <summary>Lets the service send push messages to this device.</summary>
    public abstract Task<Result<SavePushNotificationContactError>> SavePushNotificationContact(
        PushNotificationPlatform platform, string? productId, string? token, string? locale);

    public abstract Task<Result<SavePushNotificationContactError>> SavePushNotificationContact(
        PushNotificationPlatform platform, string? productId, string? token, string? locale, Qid? appAuthTarget, string? deviceCredential);

    public abstract Task<Result<SendPushNotificationError>> SendPushNotification(Pid recipient, PushNotificationParameters parameters);

    /// <summary>The results stand in the order of the answer.</summary>
    public abstract Task<Result<Result<SendPushNotificationError>[], SendBatchPushNotificationError>> SendBatchPushNotification(
        IReadOnlyList<Pid> recipients, PushNotificationParameters parameters);

    public abstract Task<Result<Result<SendPushNotificationError>[], SendBatchPushNotificationError>> SendBatchPushNotification(
        IReadOnlyDictionary<Pid, PushNotificationParameters> batchParameters);

    /// <summary>Lets the service write to the signed-in player.</summary>
    /// <param name="optedIn">Whether mail about the game is welcome. Null when the player wasn't asked.</param>
    public abstract Task<Result<SaveEmailContactError>> SaveEmailContact(string? emailAddress, string? locale, bool? optedIn, string? ipAddress = null);

    public abstract Task<Result<SaveEmailContactError>> SaveEmailContact(
        string? emailAddress, string? locale, Qid? appAuthTarget, bool? optedIn, string? ipAddress);

    public abstract Task<Result<SendEmailError>> SendEmail(Pid recipient, BasicNotificationParameters parameters);

    public abstract Task<Result<Result<SendEmailError>[], SendBatchEmailError>> SendBatchEmail(
        IReadOnlyList<Pid> recipients, BasicNotificationParameters parameters);

    public abstract Task<Result<Result<SendEmailError>[], SendBatchEmailError>> SendBatchEmail(
        IReadOnlyDictionary<Pid, BasicNotificationParameters> batchParameters);

    public abstract Task<Result<SendA2UError>> SendA2U(Pid recipient, BasicNotificationParameters parameters);

    public abstract Task<Result<Result<SendA2UError>[], SendBatchA2UError>> SendBatchA2U(
        IReadOnlyList<Pid> recipients, BasicNotificationParameters parameters);

    public abstract Task<Result<Result<SendA2UError>[], SendBatchA2UError>> SendBatchA2U(
        IReadOnlyDictionary<Pid, BasicNotificationParameters> batchParameters);

    /// <summary>Whether to ask the player if mail about the game is welcome.</summary>
    public abstract Task<Result<ShowOptInConsentResult, ShowOptInConsentError>> ShouldShowConsentPrompt(string? emailAddress, string? ipAddress = null);

    /// <summary>The player was asked just now: the service waits before it wants to ask again.</summary>
    public abstract Task<Result<SetConsentBackoffError>> SetConsentBackoff(string? emailAddress);

    /// <summary>Opting out is for this application only; opting in also ends a general opt-out.</summary>
    public abstract Task<Result<OptInStatusError>> SetOptInStatus(bool optIn, Pid? appAuthPid = null);

    public abstract Task<Result<OptInStatusResult, OptInStatusError>> GetOptInStatus(Pid? appAuthPid = null);
}
