/*
 * Translates between the identity service, the sign-in flow and the service client, and keeps no
 * state. Service categories and login errors become an AuthSecretError, an account becomes the
 * session for service calls, and the JSON detail of a refusal becomes a conflict or a security
 * challenge. Both of these are read through Parse, which gives null for a missing or unreadable
 * detail, so a conflict may lack its player and a challenge may be null.
 */
using System.Net.Mail;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

public static class AuthenticationFlowUtils
{
    /// <summary>Whether a text is an address and nothing else.</summary>
    public static bool IsValidEmail(string? email) => MailAddress.TryCreate(email, out var address) && address.Address == email;

    /// <summary>
    /// Folds many categories into few: InvalidAuthCode becomes Invalid, while InvalidAuthToken
    /// becomes Expired. A category that isn't listed, such as NoConnection, ends as Unknown, and so
    /// does one that is added later without a line here.
    /// </summary>
    public static AuthSecretError ToAuthSecretError(IdentityServiceErrorCategory category) => category switch
    {
        IdentityServiceErrorCategory.PreconditionFailure => AuthSecretError.Preconditions,
        IdentityServiceErrorCategory.InvalidAppId
            or IdentityServiceErrorCategory.AuthMalformed
            or IdentityServiceErrorCategory.MalformedRequest
            or IdentityServiceErrorCategory.RequestParseException
            or IdentityServiceErrorCategory.InvalidAuthCode => AuthSecretError.Invalid,
        IdentityServiceErrorCategory.InvalidExtToken
            or IdentityServiceErrorCategory.InvalidAuthToken
            or IdentityServiceErrorCategory.EmailUpdateRequestExpired => AuthSecretError.Expired,
        IdentityServiceErrorCategory.NotFound => AuthSecretError.NotFound,
        IdentityServiceErrorCategory.Inactive => AuthSecretError.Inactive,
        IdentityServiceErrorCategory.ServerInternal => AuthSecretError.ServerInternal,
        IdentityServiceErrorCategory.InvalidEmailAddress => AuthSecretError.InvalidEmailAddress,
        IdentityServiceErrorCategory.RequestDenied => AuthSecretError.RequestDenied,
        IdentityServiceErrorCategory.UndeliverableEmailAddress => AuthSecretError.UndeliverableEmailAddress,
        _ => AuthSecretError.Unknown,
    };

    /// <summary>
    /// The counterpart for errors the flow has already turned into a LoginError. Only this overload
    /// can give Cancel, from SecuringCanceledLogin; the one for service categories has no such
    /// case.
    /// </summary>
    public static AuthSecretError ToAuthSecretError(LoginError error) => error switch
    {
        LoginError.Preconditions => AuthSecretError.Preconditions,
        LoginError.SecuringCanceledLogin => AuthSecretError.Cancel,
        LoginError.InvalidEmailAddress => AuthSecretError.InvalidEmailAddress,
        LoginError.EmailUpdateRequestExpired or LoginError.InvalidExtToken or LoginError.InvalidAuthToken => AuthSecretError.Expired,
        LoginError.SecurityChallenge or LoginError.RequestAuthCodeError or LoginError.InvalidVerificationMethod => AuthSecretError.Invalid,
        LoginError.AccountNotFound => AuthSecretError.NotFound,
        LoginError.RequestDenied => AuthSecretError.RequestDenied,
        LoginError.UndeliverableEmailAddress => AuthSecretError.UndeliverableEmailAddress,
        _ => AuthSecretError.Unknown,
    };

    /// <summary>What every call to the services carries from now on.</summary>
    public static ServiceSession ToUserSession(AccountDetails account)
    {
        // Without a game account the default id is used. Accounts that come through the flow's
        // Take have been checked for one before they get here.
        var player = account.GameAccount?.PlayerId ?? default;
        var session = new ServiceSession(null, player.ToQid(), Snid.QisGameAccount, new Snuid(player.ToString()), account.InstallCredentials?.Identifier);
        session.SetPlayerId(player);
        // A missing token is handed on as null with the default expiry.
        session.SetToken(account.QisToken?.Token, account.QisToken?.ExpiresAt ?? default);
        return session;
    }

    /// <summary>Leaves no network signed in for a login that led nowhere.</summary>
    public static async Task<Result<TSuccess, TError>> EnsureChannelLogoutOnFailure<TSuccess, TError>(
        Task<Result<TSuccess, TError>> task, LoginChannelBase? channel)
    {
        var result = await task;
        // The channel is signed out only after a failure, and only if there is one. An error from
        // that logout is dropped, so the caller still gets the reason why the login failed.
        if (!result.PeekSuccessful() && channel is not null)
        {
            (await channel.Logout()).DiscardErrors();
        }

        return result;
    }

    /// <summary>The service's own words, or at least its kind of refusal.</summary>
    internal static string GetReason(IdentityServiceError error) => string.IsNullOrEmpty(error.Message) ? error.Category.ToString() : error.Message;

    /// <summary>
    /// Covers the three methods that work with an address; the answer for another method is false.
    /// </summary>
    internal static bool IsEmail(AuthenticationMethod method) =>
        method is AuthenticationMethod.QuarnEmailUnverified or AuthenticationMethod.QuarnEmailAuthCode or AuthenticationMethod.QuarnEmailPassword;

    /// <summary>The service says whose the login is, where it can.</summary>
    internal static AttachConflict ToConflict(LoginCredentials credentials, IdentityServiceError error) =>
        new(credentials, Parse(error, static reader => AttachConflictDetails.Parse(reader))?.RemotePlayerId);

    /// <summary>Null when the service didn't say how it wants to be answered.</summary>
    internal static SecurityChallengeInfo? ToChallenge(IdentityServiceError error) => Parse(error, SecurityChallengeInfo.ParseUnwrapping);

    /// <summary>Credentials for a log line.</summary>
    internal static string Name(LoginCredentials? credentials) => credentials is null ? "none" : $"{credentials.Type} {credentials.Identifier}";

    /// <summary>
    /// Null stands for an empty detail, for a parser that found nothing, and for one that threw.
    /// Callers can't tell these apart; only the last is logged here.
    /// </summary>
    private static T? Parse<T>(IdentityServiceError error, Func<JsonReader, T?> parse)
        where T : class
    {
        // A refusal without a detail isn't an error in itself, so it returns before the reader is
        // made and logs nothing.
        if (string.IsNullOrEmpty(error.Detail))
        {
            return null;
        }

        // The call has already been refused at this point. An exception from reading the detail
        // would hide that refusal, so it is logged and the caller goes on without the detail;
        // ToConflict, for example, then still gives a conflict, with a null player.
        try
        {
            return parse(new JsonReader(error.Detail));
        }
        catch (Exception exception)
        {
            // Logs the category and the exception, and doesn't add the detail's text to the
            // message.
            Log<AuthenticationFlow>.Error(exception, "The detail of {0} can't be read.", error.Category);
            return null;
        }
    }
}
