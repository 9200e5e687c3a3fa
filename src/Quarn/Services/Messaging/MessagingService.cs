using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Messaging;

/// <summary>Asks the messaging service over HTTP.</summary>
public sealed class MessagingService(ServiceClientBase serviceClient) : MessagingServiceBase
{
    private const string Email = "email";
    private const string Push = "pn";

    public override async Task<Result> SavePushNotificationContact(PushNotificationPlatform platform, string productId, string token, string? locale)
    {
        var checks = new MultiPreconditions();
        checks.True(platform != PushNotificationPlatform.Unknown, "Unknown push notification platform");
        checks.NotNullOrEmpty(productId, "productId");
        checks.NotNullOrEmpty(token, "token");
        checks.NotNullOrEmpty(locale, "locale");
        var device = DeviceInformation.Get();
        var body = new Dictionary<string, object?>
        {
            ["client_id"] = (int)device.GetClientId(),
            ["device_id"] = device.DeviceUniqueIdentifier,
            ["platform"] = platform == PushNotificationPlatform.ApnsSandbox ? "APNS_SANDBOX" : platform.ToString().ToUpperInvariant(),
            ["product_id"] = productId,
            ["token"] = token,
            ["locale"] = locale,
        };
        if (serviceClient.Session?.DeviceIdentifier is { } credential)
        {
            body["device_credential"] = ConvertInvariant.ToString(credential);
        }

        return await SaveContact(
            Push, checks, body, SavePushNotificationContactError.PreconditionFailure, SavePushNotificationContactError.Unknown, SavePushNotificationContactError.InternalError);
    }

    public override async Task<Result> SendPushNotification(PushNotificationParameters message, Pid receiver)
    {
        var checks = new MultiPreconditions();
        checks.HasUserOrInternalAuth(serviceClient);
        checks.NotNull(message, "parameters");
        if (!checks.IsSuccessful)
        {
            return Result<SendPushNotificationError>.Error(SendPushNotificationError.PreconditionFailure, checks.ErrorMessage);
        }

        var body = new Dictionary<string, object?>
        {
            ["template_id"] = message.TemplateId,
            ["params"] = message.TemplateParameters,
            ["locale"] = message.Locale,
            ["extra"] = message.ExtraData,
        };
        return await serviceClient.RequestJson(PathOf(Push, $"id/{receiver}/send"), WebMethod.Post, body)
            .CheckIfResponseSuccessful(SendPushNotificationError.Unknown, SendPushNotificationError.InternalError);
    }

    public override Task<Result<SaveEmailContactError>> SaveEmailContact(string emailAddress, string? locale, bool? optedIn, string? ipAddress = null)
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(emailAddress, "emailAddress");
        checks.NotNullOrEmpty(locale, "locale");
        var body = new Dictionary<string, object?> { ["email"] = emailAddress, ["locale"] = locale };
        if (optedIn is { } isWelcome)
        {
            body["opt_out"] = isWelcome ? 0 : 1;
        }

        if (ipAddress is not null)
        {
            body["player_ip"] = ipAddress;
        }

        return SaveContact(
            Email, checks, body, SaveEmailContactError.PreconditionFailure, SaveEmailContactError.Unknown, SaveEmailContactError.InternalError);
    }

    public override async Task<Result<ShowOptInConsentResult, ShowOptInConsentError>> ShouldShowConsentPrompt(string emailAddress, string? ipAddress = null)
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(emailAddress, "emailAddress");
        checks.HasUserOrInternalAuth(serviceClient);
        if (!checks.IsSuccessful)
        {
            return Fail(ShowOptInConsentError.PreconditionFailure, checks.ErrorMessage);
        }

        var body = new Dictionary<string, object?> { ["email"] = emailAddress };
        if (ipAddress is not null)
        {
            body["player_ip"] = ipAddress;
        }

        var request = serviceClient.RequestJson(PathOf(Email, "consent"), WebMethod.Post, body);
        var judged = await request.CheckIfResponseSuccessful(ShowOptInConsentError.Unknown, ShowOptInConsentError.InternalError);
        if (!judged.IsSuccessful)
        {
            return Fail(ShowOptInConsentError.InternalError, judged.ErrorInfo.Message);
        }

        return (await request).ResponseValue.GetDictionary("data")?.GetNullableBool("ask_consent") is { } asks
            ? Result<ShowOptInConsentResult, ShowOptInConsentError>.Success(new ShowOptInConsentResult(asks))
            : Fail(ShowOptInConsentError.InternalError, "unable to get ask_consent");

        static Result<ShowOptInConsentResult, ShowOptInConsentError> Fail(ShowOptInConsentError error, string message) =>
            Result<ShowOptInConsentResult, ShowOptInConsentError>.Error(error, message);
    }

    private string PathOf(string channel, string rest) => $"messaging/v1/app/{serviceClient.Settings.QuarnAppId}/channel/{channel}/{rest}";

    private Task<Result<TError>> SaveContact<TError>(
        string channel, MultiPreconditions checks, Dictionary<string, object?> body, TError refused, TError unknown, TError internalError)
        where TError : struct, Enum
    {
        if (checks.IsSuccessful)
        {
            checks.HasUserOrInternalAuth(serviceClient);
        }

        return checks.IsSuccessful
            ? serviceClient.RequestJson(PathOf(channel, $"id/{serviceClient.Session?.Qid}"), WebMethod.Put, body).CheckIfResponseSuccessful(unknown, internalError)
            : Task.FromResult(Result<TError>.Error(refused, checks.ErrorMessage));
    }
}
