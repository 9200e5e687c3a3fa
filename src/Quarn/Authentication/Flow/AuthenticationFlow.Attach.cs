using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

using AttachResult = Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>;
using Category = IdentityServiceErrorCategory;

public sealed partial class AuthenticationFlow
{
    private static readonly Refusals AttachExistsRefusals = new()
    {
        { Category.NoConnection, LoginError.NoConnection },
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress },
        { Category.Unknown, LoginError.SecuringCanceledLogin },
    };

    private static readonly Refusals AttachCodeRefusals = new()
    {
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress, "Attach account failed at requesting AuthCode - invalid email address." },
        { Category.UndeliverableEmailAddress, LoginError.UndeliverableEmailAddress, "Attach account failed at requesting AuthCode - undeliverable email address." },
        { Category.RequestDenied, LoginError.RequestDenied, "Attach account failed at requesting AuthCode - request denied." },
        { Category.Unknown, LoginError.RequestAuthCodeError, "Attach account failed at requesting AuthCode: {0}" },
    };

    private static readonly Refusals AttachRefusals = new()
    {
        { Category.InvalidExtToken, LoginError.InvalidExtToken, "Attach failed - {0}", Refusal.WithoutLogin },
        { Category.NoConnection, LoginError.NoConnection, "Attach failed - no Internet connection" },
        { Category.InvalidCaptcha, LoginError.CaptchaVerificationFailed, "Attach failed - could not validate captcha token" },
        { Category.RequestDenied, LoginError.RequestDenied, "Attach failed - {0}", Refusal.WithoutLogin },
        {
            Category.InvalidInstallCredentials, LoginError.InvalidInstallCredentials,
            "The install credentials are invalid or have been revoked.", Refusal.WithoutLogin
        },
        { Category.Unknown, LoginError.Unknown },
    };

    /// <summary>After these the other network may stay signed in: the player can go on with the login at once, or nothing was wrong with it.</summary>
    private static readonly HashSet<Category> KeepsChannel =
    [
        Category.InvalidExtToken, Category.ExtLoginAttachedToDifferentAccount, Category.LoginAttachedToDifferentUserAccount,
        Category.RequestDenied, Category.InvalidInstallCredentials,
    ];

    public override async Task<AttachResult> Attach(AuthenticationMethod authMethod)
    {
        if (impersonating)
        {
            return FailAttach(LoginError.Impersonating);
        }

        if (!IsUsable((account, "_accountDetails")))
        {
            return FailAttach(LoginError.Preconditions);
        }

        if (AuthenticationFlowUtils.IsEmail(authMethod))
        {
            return await PromptLogin(authMethod, AttachAddress);
        }

        if (authMethod == AuthenticationMethod.QuarnSso)
        {
            return ssoTokenStore.Get()?.SsoToken is { } token ? await Attach(token) : FailAttach(LoginError.NoLoginAvailable);
        }

        var login = await LoginChannel(authMethod);
        return login.IsSuccessful
            ? await Attach(login.SuccessValue)
            : AttachResult.Error(login.ErrorValue, login.ErrorInfo.Message, login.ErrorInfo.InnerError);
    }

    public override async Task<AttachResult> Attach(SsoToken ssoToken)
    {
        if (impersonating)
        {
            return FailAttach(LoginError.Impersonating);
        }

        Log<AuthenticationFlow>.Trace("Attaching user account via sso token");
        return IsUsable((account, "_accountDetails"), (ssoToken, "ssoToken"))
            ? await Attach(new LoginCredentials(AuthenticationMethod.QuarnSso, null, ssoToken.Token))
            : FailAttach(LoginError.Preconditions);
    }

    /// <summary>An address that somebody has already must be proved first.</summary>
    private async Task<AttachResult> AttachAddress(LoginCredentials credentials)
    {
        var exists = await identityService.UserAccountExists(credentials);
        if (!exists.IsSuccessful)
        {
            return Refuse(AttachExistsRefusals.Read(exists.ErrorInfo, credentials));
        }

        if (!exists.SuccessValue)
        {
            return await CreateOrAttachEmail(credentials, () => Attach(credentials));
        }

        var sent = await identityService.RequestAuthCode(credentials, settings.Locale, AuthContext.Recover);
        if (!sent.IsSuccessful)
        {
            LogBadAddress("Attach", credentials, sent.ErrorValue.Category);
            return Refuse(AttachCodeRefusals.Read(sent.ErrorInfo, credentials));
        }

        if (sent.SuccessValue != VerificationMethod.Code)
        {
            return FailAttach(LoginError.InvalidVerificationMethod, credentials, $"Verification method not implemented yet: {sent.SuccessValue}");
        }

        return await PromptAuthCodeLoop(credentials.Identifier!, AuthContext.Recover) is { } proved
            ? await Attach(proved)
            : FailAttach(LoginError.SecuringCanceledLogin, credentials);
    }

    private static AttachResult Refuse(ErrorInfo<LoginErrorInfo> failure) => AttachResult.Error(failure.Error, failure.Message, failure.InnerError);

    private async Task<AttachResult> Attach(LoginCredentials credentials, SecurityLoginCredentials? security = null)
    {
        // While the player typed, the service may have ended the account.
        if (account is not { } known)
        {
            return FailAttach(LoginError.Preconditions, credentials);
        }

        var channel = loginChannelsByAuthMethod.GetValueOrDefault(credentials.Type);
        var result = await Take(
            () => identityService.Attach(
                known.InstallCredentials, credentials, settings.Locale, securityLoginCredentials: security, customAttributes: settings.CustomAttributes),
            known);
        if (result.IsSuccessful)
        {
            Log<AuthenticationFlow>.Info("account secured: {0}", result.SuccessValue.Account);
            var proved = await ProveNewAddress(credentials, result.SuccessValue);
            return proved.IsSuccessful
                ? AttachResult.Success(proved.SuccessValue)
                : await WithoutChannel(
                    FailAttach(LoginError.Unknown, message: "Error while refreshing token to validate the account.", inner: proved.ErrorInfo), channel);
        }

        var error = result.ErrorValue;
        return error.Category switch
        {
            Category.ExtLoginAttachedToDifferentAccount or Category.LoginAttachedToDifferentUserAccount => ToConflict(credentials, error),
            Category.AuthMethodAlreadyAttached => await WithoutChannel(await CheckOwnLogin(credentials), channel),
            Category.SecurityChallenge => await AnswerAndAttach(credentials, error, channel),
            var category when KeepsChannel.Contains(category) => Refuse(AttachRefusals.Read(result.ErrorInfo, credentials)),
            _ => await WithoutChannel(Refuse(AttachRefusals.Read(result.ErrorInfo, credentials)), channel),
        };
    }

    private static AttachResult ToConflict(LoginCredentials credentials, IdentityServiceError error)
    {
        var conflict = AuthenticationFlowUtils.ToConflict(credentials, error);
        Log<AuthenticationFlow>.Info("Attach failed due to conflicting game state for player ID: {0}", conflict.PlayerId);
        return AttachResult.Error(conflict);
    }

    /// <summary>No network stays signed in for a login that led nowhere.</summary>
    private static Task<AttachResult> WithoutChannel(AttachResult result, LoginChannelBase? channel) =>
        AuthenticationFlowUtils.EnsureChannelLogoutOnFailure(Task.FromResult(result), channel);

    /// <summary>Succeeds when the login that is attached already is attached to this account.</summary>
    private async Task<AttachResult> CheckOwnLogin(LoginCredentials credentials)
    {
        if (account is { UserAccount: { } user })
        {
            var info = await identityService.Info(credentials, settings.CustomAttributes);
            if (info.IsSuccessful && info.SuccessValue?.UserAccount?.Id == user.Id)
            {
                return AttachResult.Success(account);
            }
        }

        return FailAttach(LoginError.AuthMethodAlreadyAttached, credentials, "Login already bound to account under different snuid");
    }

    private async Task<AttachResult> AnswerAndAttach(LoginCredentials credentials, IdentityServiceError challenge, LoginChannelBase? channel)
    {
        var answer = await ResolveSecurityChallenge(AuthenticationFlowUtils.ToChallenge(challenge), null);
        return answer.IsSuccessful
            ? await Attach(credentials, answer.SuccessValue)
            : await WithoutChannel(
                AttachResult.Error(answer.ErrorValue, "Attach account failed because of security challenge", answer.ErrorInfo), channel);
    }
}
