/*
 * Saves where a player can be reached by push message or mail, and reads and writes whether mail
 * is welcome. The methods collect their checks in a MultiPreconditions, build a body, and mostly
 * end in Request, which either sends or returns the refusal. Contacts pass through SaveContact
 * first, which adds the check of the caller's rights. The two methods that read an answer send on
 * their own and leave the parsing to MessagingUtil. The channel names, PathOf and Request also
 * serve the sending half of this class.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Messaging;

/// <summary>Asks the messaging service over HTTP. What fails a check is never sent. Here is where players can be reached, and what they want.</summary>
public sealed partial class MessagingService(ServiceClientBase serviceClient) : MessagingServiceBase
{
    private const string PushNotificationChannel = "pn";
    private const string EmailChannel = "email";
    private const string AppToUserChannel = "a2u";

    private readonly ServicesSettings settings = serviceClient.Settings;

    /// <summary>
    /// Saves for the signed-in player, with the device identifier of the session as credential.
    /// Without a session or an identifier the credential is null and is left out of the body.
    /// </summary>
    public override Task<Result<SavePushNotificationContactError>> SavePushNotificationContact(
        PushNotificationPlatform platform, string? productId, string? token, string? locale) =>
        SavePushNotificationContact(platform, productId, token, locale, null, serviceClient.Session?.DeviceIdentifier?.ToString());

    public override Task<Result<SavePushNotificationContactError>> SavePushNotificationContact(
        PushNotificationPlatform platform, string? productId, string? token, string? locale, Qid? appAuthTarget, string? deviceCredential)
    {
        // The checks write into one object, and their outcome is asked for only in SaveContact and
        // Request. The body below may therefore be built from values that have failed a check, but
        // then it isn't sent.
        var checks = new MultiPreconditions();
        checks.True(platform != PushNotificationPlatform.Unknown, "Unknown push notification platform");
        checks.NotNullOrEmpty(productId, "productId");
        checks.NotNullOrEmpty(token, "token");
        checks.NotNullOrEmpty(locale, "locale");
        var device = DeviceInformation.Get();
        // The platform goes out as its enumeration name in upper case. ApnsSandbox needs its own
        // case, since upper case alone would give APNSSANDBOX, without the underscore.
        var body = new Dictionary<string, object?>
        {
            ["client_id"] = (int)device.GetClientId(),
            ["device_id"] = device.DeviceUniqueIdentifier,
            ["platform"] = platform == PushNotificationPlatform.ApnsSandbox ? "APNS_SANDBOX" : platform.ToString().ToUpperInvariant(),
            ["product_id"] = productId,
            ["token"] = token,
            ["locale"] = locale,
        };
        if (!string.IsNullOrEmpty(deviceCredential))
        {
            body["device_credential"] = deviceCredential;
        }

        return SaveContact(
            PushNotificationChannel,
            checks,
            appAuthTarget,
            body,
            SavePushNotificationContactError.PreconditionFailure,
            SavePushNotificationContactError.Unknown,
            SavePushNotificationContactError.InternalError);
    }

    public override Task<Result<SaveEmailContactError>> SaveEmailContact(string? emailAddress, string? locale, bool? optedIn, string? ipAddress = null) =>
        SaveEmailContact(emailAddress, locale, null, optedIn, ipAddress);

    public override Task<Result<SaveEmailContactError>> SaveEmailContact(
        string? emailAddress, string? locale, Qid? appAuthTarget, bool? optedIn, string? ipAddress)
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(emailAddress, "emailAddress");
        checks.NotNullOrEmpty(locale, "locale");
        var body = new Dictionary<string, object?> { ["email"] = emailAddress, ["locale"] = locale };
        // Three states: true sends opt_out 0, false sends 1, and null sends no key at all, so that
        // a player who wasn't asked isn't recorded as having answered. The sense is turned round
        // between the parameter and the field.
        if (optedIn is { } isWelcome)
        {
            body["opt_out"] = isWelcome ? 0 : 1;
        }

        AddAddress(body, ipAddress);
        return SaveContact(
            EmailChannel,
            checks,
            appAuthTarget,
            body,
            SaveEmailContactError.PreconditionFailure,
            SaveEmailContactError.Unknown,
            SaveEmailContactError.InternalError);
    }

    public override async Task<Result<ShowOptInConsentResult, ShowOptInConsentError>> ShouldShowConsentPrompt(string? emailAddress, string? ipAddress = null)
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(emailAddress, "emailAddress");
        checks.HasUserOrInternalAuth(serviceClient);
        if (!checks.IsSuccessful)
        {
            return Result<ShowOptInConsentResult, ShowOptInConsentError>.Error(ShowOptInConsentError.PreconditionFailure, checks.ErrorMessage);
        }

        var body = new Dictionary<string, object?> { ["email"] = emailAddress };
        AddAddress(body, ipAddress);
        // The request is started once and awaited twice: first to judge it, then to take the value
        // from the same finished answer. The second await sends nothing.
        var request = serviceClient.RequestJson(PathOf(EmailChannel, "consent"), WebMethod.Post, body);
        var judged = await request.CheckIfResponseSuccessful(ShowOptInConsentError.Unknown, ShowOptInConsentError.InternalError);
        // A failed answer comes back as InternalError, whichever code the judging chose; only the
        // message is carried over. GetOptInStatus does the same.
        return judged.IsSuccessful
            ? MessagingUtil.ParseShouldShowConsentPrompt((await request).ResponseValue)
            : Result<ShowOptInConsentResult, ShowOptInConsentError>.Error(ShowOptInConsentError.InternalError, judged.ErrorInfo!.Message);
    }

    public override Task<Result<SetConsentBackoffError>> SetConsentBackoff(string? emailAddress)
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(emailAddress, "emailAddress");
        checks.HasUserOrInternalAuth(serviceClient);
        // The lambda delays the escaping until the address is known not to be null, as
        // EscapeDataString throws on null. Escaping keeps the address within one path segment: "@"
        // becomes %40 and "/" becomes %2F.
        return Request(
            checks,
            WebMethod.Post,
            () => PathOf(EmailChannel, $"address/{Uri.EscapeDataString(emailAddress!)}/backoff"),
            null,
            SetConsentBackoffError.PreconditionFailure,
            SetConsentBackoffError.Unknown,
            SetConsentBackoffError.InternalError);
    }

    public override Task<Result<OptInStatusError>> SetOptInStatus(bool optIn, Pid? appAuthPid = null)
    {
        var checks = new MultiPreconditions();
        checks.HasUserOrInternalAuth(serviceClient, appAuthPid);
        // The service stores opt-outs, so optIn is negated twice, for the entry of this
        // application and for the body as a whole. SetOptInStatus(true) sends opt_out 0 for the
        // application and a global 0; false sends opt_out 1 for the application and no global
        // part.
        return Request(
            checks,
            WebMethod.Post,
            () => OptOutsPathOf(appAuthPid),
            new OptOutStatusParams([new OptOutStatus(settings.QuarnAppId!, !optIn)]).ToDictionary(!optIn),
            OptInStatusError.PreconditionFailure,
            OptInStatusError.Unknown,
            OptInStatusError.InternalError);
    }

    public override async Task<Result<OptInStatusResult, OptInStatusError>> GetOptInStatus(Pid? appAuthPid = null)
    {
        var checks = new MultiPreconditions();
        // The check comes before the path is built, since OptOutsPathOf falls back on the
        // session's player.
        if (!checks.HasUserOrInternalAuth(serviceClient, appAuthPid))
        {
            return Result<OptInStatusResult, OptInStatusError>.Error(OptInStatusError.PreconditionFailure, checks.ErrorMessage);
        }

        var request = serviceClient.RequestJson(OptOutsPathOf(appAuthPid), WebMethod.Get);
        var judged = await request.CheckIfResponseSuccessful(OptInStatusError.Unknown, OptInStatusError.InternalError);
        return judged.IsSuccessful
            ? MessagingUtil.ParseDataResponse((await request).ResponseValue, settings.QuarnAppId)
            : Result<OptInStatusResult, OptInStatusError>.Error(OptInStatusError.InternalError, judged.ErrorInfo!.Message);
    }

    /// <summary>
    /// Leaves the key out when there is no address. Only null counts as absent; an empty string is
    /// sent as it is.
    /// </summary>
    private static void AddAddress(Dictionary<string, object?> body, string? ipAddress)
    {
        if (ipAddress is not null)
        {
            body["player_ip"] = ipAddress;
        }
    }

    /// <summary>
    /// The common root of the requests. Channel "email" with rest "consent" ends in
    /// "/channel/email/consent". Nothing is escaped here, so callers must escape free text before
    /// they pass it.
    /// </summary>
    private string PathOf(string channel, string rest) => $"messaging/v1/app/{settings.QuarnAppId}/channel/{channel}/{rest}";

    /// <summary>
    /// The named player goes before the session's. With neither, the id segment would be empty, so
    /// call this only after the check of rights has passed, as both callers do.
    /// </summary>
    private string OptOutsPathOf(Pid? player) => PathOf(EmailChannel, $"id/{player ?? serviceClient.Session?.PlayerId}/optouts");

    private Task<Result<TError>> SaveContact<TError>(
        string channel, MultiPreconditions checks, Qid? target, Dictionary<string, object?> body, TError refused, TError unknown, TError internalError)
        where TError : struct, Enum
    {
        // Rights are checked only when the arguments are in order. With a bad argument, the
        // message speaks of the arguments alone.
        if (checks.IsSuccessful)
        {
            checks.HasUserOrInternalAuth(serviceClient, target);
        }

        // Without a target the contact belongs to the session's player. Contacts are addressed by
        // Qid, while sending and opt-outs use a Pid.
        return Request(
            checks, WebMethod.Put, () => PathOf(channel, $"id/{target ?? serviceClient.Session?.Qid}"), body, refused, unknown, internalError);
    }

    /// <summary>Sends nothing when a check has failed.</summary>
    private Task<Result<TError>> Request<TError>(
        MultiPreconditions checks, WebMethod method, Func<string> path, Dictionary<string, object?>? body, TError refused, TError unknown, TError internalError)
        where TError : struct, Enum =>
        checks.IsSuccessful
            ? serviceClient.RequestJson(path(), method, body).CheckIfResponseSuccessful(unknown, internalError)
            : Task.FromResult(Result<TError>.Error(refused, checks.ErrorMessage));
}
