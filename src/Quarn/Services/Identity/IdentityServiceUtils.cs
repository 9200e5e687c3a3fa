using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Names the logger of <see cref="IdentityServiceUtils"/>.</summary>
public sealed class IdentityServiceUtilsLog;

/// <summary>The identity service's words for things, and its way to answer.</summary>
public static class IdentityServiceUtils
{
    public const VerificationMethod DefaultVerificationMethod = VerificationMethod.Code;

    /// <summary>In the order in which <see cref="IdentityServiceError"/> looks for a category's code.</summary>
    public static readonly IReadOnlyDictionary<string, IdentityServiceErrorCategory> IdentityServiceErrors = new OrderedDictionary<string, IdentityServiceErrorCategory>
    {
        ["qis.request.invalidAppId"] = IdentityServiceErrorCategory.InvalidAppId,
        ["qis.auth.malformed"] = IdentityServiceErrorCategory.AuthMalformed,
        ["qis.auth.extLoginNotAttached"] = IdentityServiceErrorCategory.ExternalLoginNotAttached,
        ["qis.auth.accountSecure"] = IdentityServiceErrorCategory.Secure,
        ["qis.auth.invalidExtToken"] = IdentityServiceErrorCategory.InvalidExtToken,
        ["qis.auth.codeInvalid"] = IdentityServiceErrorCategory.InvalidAuthCode,
        ["qis.gdpr.account.accountNotFound"] = IdentityServiceErrorCategory.NotFound,
        ["qis.account.accountNotFound"] = IdentityServiceErrorCategory.NotFound,
        ["qis.qua.accountNotFound"] = IdentityServiceErrorCategory.NotFound,
        ["qis.auth.accountInactive"] = IdentityServiceErrorCategory.Inactive,
        ["qis.account.extLoginAttachedToDifferentAccount"] = IdentityServiceErrorCategory.ExtLoginAttachedToDifferentAccount,
        ["qis.account.sameProviderExtLoginAlreadyAttached"] = IdentityServiceErrorCategory.AuthMethodAlreadyAttached,
        ["qis.userAccount.emailAlreadyAttached"] = IdentityServiceErrorCategory.AuthMethodAlreadyAttached,
        ["qis.userAccount.facebookAlreadyAttached"] = IdentityServiceErrorCategory.AuthMethodAlreadyAttached,
        ["qis.userAccount.siwaAlreadyAttached"] = IdentityServiceErrorCategory.AuthMethodAlreadyAttached,
        ["qis.server.internalError"] = IdentityServiceErrorCategory.ServerInternal,
        ["qis.request.malformed"] = IdentityServiceErrorCategory.MalformedRequest,
        ["qis.auth.securityChallenge"] = IdentityServiceErrorCategory.SecurityChallenge,
        ["qis.qua.loginAttachedToDifferentUserAccount"] = IdentityServiceErrorCategory.LoginAttachedToDifferentUserAccount,
        ["qis.migration.failed"] = IdentityServiceErrorCategory.MigrationFailed,
        ["qis.userAccount.invalidEmailAddress"] = IdentityServiceErrorCategory.InvalidEmailAddress,
        ["qis.auth.invalidToken"] = IdentityServiceErrorCategory.InvalidAuthToken,
        ["qis.qua.exists"] = IdentityServiceErrorCategory.AccountAlreadyExists,
        ["qis.userAccount.emailUpdateRequestExpired"] = IdentityServiceErrorCategory.EmailUpdateRequestExpired,
        ["qis.auth.invalidCaptcha"] = IdentityServiceErrorCategory.InvalidCaptcha,
        ["qis.request.denied"] = IdentityServiceErrorCategory.RequestDenied,
        ["qis.auth.invalidAccountCredentials"] = IdentityServiceErrorCategory.InvalidInstallCredentials,
        ["qis.server.externalServiceFailure"] = IdentityServiceErrorCategory.ExternalServiceFailure,
        ["qis.userAccount.emailAlreadyVerified"] = IdentityServiceErrorCategory.AlreadyVerified,
        ["qis.auth.expiredExtToken"] = IdentityServiceErrorCategory.ExpiredExtToken,
        ["qis.auth.accessDenied"] = IdentityServiceErrorCategory.AccessDenied,
        ["qis.auth.accountAnon"] = IdentityServiceErrorCategory.AnonymousAccount,
        ["qis.account.fbMappingNotFound"] = IdentityServiceErrorCategory.FbMappingNotFound,
        ["qis.account.extLoginNotConnected"] = IdentityServiceErrorCategory.AlreadyVerified,
        ["qis.account.exists"] = IdentityServiceErrorCategory.AccountAlreadyExists,
        ["qis.qua.accountNotAttached"] = IdentityServiceErrorCategory.AccountNotAttached,
        ["qis.extLoginQid.invalid"] = IdentityServiceErrorCategory.InvalidExtLoginQid,
        ["qis.adv.metadata.invalid"] = IdentityServiceErrorCategory.InvalidAdvertisingMetadata,
        ["qis.sso.invalid"] = IdentityServiceErrorCategory.InvalidSsoToken,
        ["qis.token.invalid"] = IdentityServiceErrorCategory.AccountNotAttached,
        ["qis.invalid.auth.type"] = IdentityServiceErrorCategory.InvalidAuthType,
        ["qis.recover.invalid.pwdMissing"] = IdentityServiceErrorCategory.InvalidAuthType,
        ["qis.recover.invalid.pwdVerified"] = IdentityServiceErrorCategory.InvalidAuthType,
        ["qis.auth.passwordInvalid"] = IdentityServiceErrorCategory.InvalidPassword,
        ["qis.userAccount.emailNotFound"] = IdentityServiceErrorCategory.EmailNotFound,
        ["qis.userAccount.noEmailAttached"] = IdentityServiceErrorCategory.NoProviderLoginAttached,
        ["qis.userAccount.noFacebookAttached"] = IdentityServiceErrorCategory.NoProviderLoginAttached,
        ["qis.userAccount.noSiwaAttached"] = IdentityServiceErrorCategory.NoProviderLoginAttached,
        ["qis.userAccount.noOtherAuthAttached"] = IdentityServiceErrorCategory.NoProviderLoginAttached,
        ["qis.userAccount.noPasswordAttached"] = IdentityServiceErrorCategory.NoPasswordAttached,
        ["qis.userAccount.undeliverableEmailAddress"] = IdentityServiceErrorCategory.UndeliverableEmailAddress,
        ["qis.userAccount.verificationFailed"] = IdentityServiceErrorCategory.AccountVerificationFailed,
        ["qis.migration.accountExists"] = IdentityServiceErrorCategory.MigratingAccountExists,
        ["qis.migration.qidmismatch"] = IdentityServiceErrorCategory.MigrationQidMismatch,
        ["qis.rollback.failed"] = IdentityServiceErrorCategory.RollbackFailed,
        ["qis.attach.failed"] = IdentityServiceErrorCategory.AttachDiffTarn9Failed,
        ["qis.auth.passwordTypeNotSupported"] = IdentityServiceErrorCategory.PasswordTypeNotSupported,
        ["qis.server.mysqlError"] = IdentityServiceErrorCategory.ServerInternal,
    };

    private static readonly string[] AuthenticationMethods =
        ["SSO", "EMAIL_UNVERIFIED", "EMAIL_AUTHCODE", "EMAIL_PASSWORD", "PHONE", "FB", "AGC", "GPG", "ANON", "SIWA", "LINE"];

    private static readonly string[] SecurityLoginTypes = ["EMAIL_AUTHCODE", "EMAIL_PASSWORD", "FB", "CAPTCHA"];
    private static readonly string[] AdvertisementIds = ["idfa", "idfv", "android_id", "goog_adv_id"];
    private static readonly string[] AuthContexts = ["CREATE", "RECOVER", "SECURITY_CHALLENGE", "CHANGE_EMAIL", "VERIFY"];
    private static readonly string[] VerificationMethods = ["code", "link"];

    /// <summary>What the service sends for a way to sign in. For one of them it is not what it takes.</summary>
    public static IReadOnlyDictionary<string, AuthenticationMethod> LoginTypes { get; } = Enum.GetValues<AuthenticationMethod>()
        .Where(static method => method != AuthenticationMethod.LegacyAnon)
        .ToDictionary(static method => method == AuthenticationMethod.GooglePlayGames ? "GG" : AuthenticationMethods[(int)method]);

    public static IReadOnlyDictionary<string, SecurityLoginType> SecurityChallengeLoginTypes { get; } =
        Enum.GetValues<SecurityLoginType>().ToDictionary(static type => SecurityLoginTypes[(int)type]);

    public static string ToServiceString(AuthenticationMethod method) =>
        Find(AuthenticationMethods, (int)method, "", "Unknown AuthenticationMethod {0}, returning empty string");

    public static string ToServiceString(SecurityLoginType type) =>
        Find(SecurityLoginTypes, (int)type, "", "Unknown SecurityLoginType {0}, returning empty string");

    public static string ToServiceString(AdvertisementIdentitifer identifier) =>
        Find(AdvertisementIds, (int)identifier, "", "Unknown AdvertisementIdentitifer {0}, returning empty string");

    public static string AuthContextToString(AuthContext context) =>
        Find(AuthContexts, (int)context, "SECURITY_CHALLENGE", "Unknown AuthenticationContext {0}, returning SECURITY_CHALLENGE");

    /// <summary>Null for what is none.</summary>
    public static AuthContext? StringToAuthContext(string? text) => Array.IndexOf(AuthContexts, text) is >= 0 and var context ? (AuthContext)context : null;

    public static string VerificationMethodToString(VerificationMethod method) =>
        Find(VerificationMethods, (int)method, "code", "Unknown VerificationMethod {0}, returning code");

    public static VerificationMethod StringToVerificationMethod(string? text)
    {
        var method = Array.IndexOf(VerificationMethods, text);
        if (method >= 0)
        {
            return (VerificationMethod)method;
        }

        Log<IdentityServiceUtilsLog>.Error("Unknown JSON string {0} for VerificationMethod, returning {1}", text, DefaultVerificationMethod);
        return DefaultVerificationMethod;
    }

    /// <summary>The network that a way to sign in belongs to.</summary>
    public static Snid ToSnid(AuthenticationMethod method)
    {
        switch (method)
        {
            case AuthenticationMethod.QuarnSso or AuthenticationMethod.QuarnEmailUnverified or AuthenticationMethod.QuarnEmailAuthCode
                or AuthenticationMethod.QuarnEmailPassword or AuthenticationMethod.QuarnPhone:
                return Snid.EmailLogin;
            case AuthenticationMethod.Facebook:
                return Snid.Facebook;
            case AuthenticationMethod.AppleGameCenter:
                return Snid.AppleGameCenter;
            case AuthenticationMethod.GooglePlayGames:
                return Snid.GoogleGames;
            case AuthenticationMethod.Line:
                return Snid.Line;
            default:
                Log<IdentityServiceUtilsLog>.Error("Unknown AuthenticationMethod {0}, returning Snid.QuarnLogin", method);
                return Snid.EmailLogin;
        }
    }

    /// <summary>Whatever becomes of the call, the result says it. Only a reply that holds an error has that error's words.</summary>
    public static async Task<Result<TSuccess, IdentityServiceError>> ParseIdentityServiceResponse<TSuccess>(
        this Task<ServiceClientResult<string>> task, Func<JsonReader?, TSuccess> parseData)
    {
        ServiceClientResult<string> result;
        try
        {
            result = await task;
        }
        catch (Exception exception)
        {
            return task.IsCanceled ? Fail(IdentityServiceErrorCategory.Unknown, "Task was canceled.") : Fail(IdentityServiceErrorCategory.Unknown, "Task was faulted.", exception);
        }

        result.PreventUncheckedError();
        if (string.IsNullOrEmpty(result.Response?.Text))
        {
            return Fail(IdentityServiceErrorCategory.NoConnection, "No Internet connection.");
        }

        try
        {
            var reply = result.ParseQsr(parseData, static reader => IdentityServiceError.Parse(reader) ?? throw new FormatException("The error has no data."));
            return reply!.Result.Match(Result<TSuccess, IdentityServiceError>.Success, static error => Result<TSuccess, IdentityServiceError>.Error(error));
        }
        catch (Exception exception)
        {
            return Fail(IdentityServiceErrorCategory.Unknown, "Failed to parse result.", exception);
        }

        static Result<TSuccess, IdentityServiceError> Fail(IdentityServiceErrorCategory category, string message, Exception? exception = null) =>
            Result<TSuccess, IdentityServiceError>.Error(new IdentityServiceError(0, category, message), exception: exception);
    }

    /// <summary>For calls that are answered without data.</summary>
    public static async Task<Result<IdentityServiceError>> ParseIdentityServiceResponse(this Task<ServiceClientResult<string>> task)
    {
        var result = await task.ParseIdentityServiceResponse(static reader =>
        {
            reader?.ReadNull();
            return default(Unit);
        });
        return result.IsSuccessful ? Result<IdentityServiceError>.Success() : Result<IdentityServiceError>.Error(result.ErrorInfo);
    }

    private static string Find(string[] texts, int index, string missing, string error)
    {
        if (index >= 0 && index < texts.Length)
        {
            return texts[index];
        }

        Log<IdentityServiceUtilsLog>.Error(error, index);
        return missing;
    }
}
