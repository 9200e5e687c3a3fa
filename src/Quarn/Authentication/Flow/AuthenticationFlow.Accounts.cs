using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

using AttachResult = Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>;
using Category = IdentityServiceErrorCategory;
using LoginResult = Result<AccountDetails, LoginErrorInfo>;

public sealed partial class AuthenticationFlow
{
    private static readonly Refusals UserExistsRefusals = new()
    {
        { Category.NoConnection, LoginError.NoConnection, "UserAccountExists() request failed: no Internet connection." },
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress, "UserAccountExists() request failed: invalid email address." },
        { Category.RequestDenied, LoginError.RequestDenied, "UserAccountExists() request failed: request denied." },
        { Category.UndeliverableEmailAddress, LoginError.UndeliverableEmailAddress, "UserAccountExists() request failed: undeliverable email address." },
        { Category.Unknown, LoginError.Unknown, "UserAccountExists() request failed: " },
    };

    private static readonly Refusals GameExistsRefusals = new()
    {
        { Category.InvalidExtToken, LoginError.InvalidExtToken, "GameAccountExists() request failed: invalid external token." },
        { Category.NoConnection, LoginError.NoConnection, "GameAccountExists() request failed: no Internet connection." },
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress, "GameAccountExists() request failed: invalid email address." },
        { Category.RequestDenied, LoginError.RequestDenied, "GameAccountExists() request failed: request denied." },
        { Category.UndeliverableEmailAddress, LoginError.UndeliverableEmailAddress, "GameAccountExists() request failed: undeliverable email address." },
        { Category.Unknown, LoginError.Unknown, "GameAccountExists() request failed: ." },
    };

    private static readonly Refusals RecoverCodeRefusals = new()
    {
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress, "Recover account failed at requesting AuthCode - invalid email address." },
        {
            Category.UndeliverableEmailAddress, LoginError.RecoveringUndeliverableEmailAddress,
            "Recover account failed at requesting AuthCode - undeliverable email address."
        },
        { Category.RequestDenied, LoginError.RequestDenied, "Recover account failed at requesting AuthCode - request denied." },
        { Category.Unknown, LoginError.RequestAuthCodeError, "Recover account failed at requesting AuthCode: {0}" },
    };

    private static readonly Refusals RecoverRefusals = new()
    {
        { Category.NoConnection, LoginError.NoConnection, "Error while attempting to recover the account - no Internet connection." },
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress, "Recover account failed - invalid email address" },
        { Category.RequestDenied, LoginError.RequestDenied, "Recover account failed - {0}", Refusal.WithoutLogin },
        { Category.UndeliverableEmailAddress, LoginError.RecoveringUndeliverableEmailAddress, "Recover account failed - undeliverable email address" },
        { Category.Unknown, LoginError.Unknown, "Error while attempting to recover the account.", Refusal.Counted },
    };

    private static readonly Refusals CreateCodeRefusals = new()
    {
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress, "CreateNewAccount(QuarnEmailAuthCode) failed at requesting AuthCode: invalid email address." },
        {
            Category.UndeliverableEmailAddress, LoginError.RecoveringUndeliverableEmailAddress,
            "CreateNewAccount(QuarnEmailAuthCode) failed at requesting AuthCode: undeliverable email address."
        },
        { Category.RequestDenied, LoginError.RequestDenied, "CreateNewAccount(QuarnEmailAuthCode) failed at requesting AuthCode: request denied." },
        { Category.Unknown, LoginError.RequestAuthCodeError, "CreateNewAccount(QuarnEmailAuthCode) failed at requesting AuthCode: {0}" },
    };

    private static readonly Refusals CreateRefusals = new()
    {
        { Category.InvalidExtToken, LoginError.InvalidExtToken, "Create account failed: {0}" },
        { Category.NoConnection, LoginError.NoConnection, "Create account failed: no Internet connection." },
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress, "Create account failed: invalid email address." },
        { Category.UndeliverableEmailAddress, LoginError.InvalidEmailAddress, "Create account failed: invalid email address." },
        { Category.RequestDenied, LoginError.RequestDenied, "Create account failed: {0}" },
        { Category.Unknown, LoginError.Unknown, "Create account failed: {0}" },
    };

    /// <summary>The game account that a login belongs to, or a new one.</summary>
    private async Task<LoginResult> CreateOrRecoverAccount(LoginCredentials credentials, bool createGameAccountIfNotFound)
    {
        Log<AuthenticationFlow>.Trace(
            "CreateOrRecoverAccount loginCredentials={0} createGameAccountIfNotFound={1}", AuthenticationFlowUtils.Name(credentials), createGameAccountIfNotFound);
        if (!createGameAccountIfNotFound)
        {
            return await RecoverExistingAccount(credentials, null, createGameAccountIfNotFound: false);
        }

        var plays = await identityService.GameAccountExists(credentials);
        if (!plays.IsSuccessful)
        {
            return LoginResult.Error(GameExistsRefusals.Read(plays.ErrorInfo, credentials));
        }

        if (plays.SuccessValue)
        {
            tracking.FlowStep(credentials.Type, TrackFlowState.AccountRecovery, TrackPromptAction.View);
            return await RecoverExistingAccount(credentials, null, createGameAccountIfNotFound: true);
        }

        if (credentials.Type != AuthenticationMethod.QuarnEmailUnverified)
        {
            return WithoutConflict(await CreateOrAttachEmail(credentials, async () => WithConflict(await CreateNewAccount(credentials, null))));
        }

        var exists = await identityService.UserAccountExists(credentials);
        if (!exists.IsSuccessful)
        {
            return LoginResult.Error(UserExistsRefusals.Read(exists.ErrorInfo, credentials));
        }

        // Somebody else may have typed the address of a person whom the service knows.
        return await CreateNewAccount(
            exists.SuccessValue ? new LoginCredentials(AuthenticationMethod.QuarnEmailAuthCode, credentials.Identifier, secret: "") : credentials, null);
    }

    private async Task<LoginResult> RecoverExistingAccount(
        LoginCredentials credentials, SecurityLoginCredentials? security, bool createGameAccountIfNotFound)
    {
        Log<AuthenticationFlow>.Trace("RecoverExistingAccount loginCredentials={0}", AuthenticationFlowUtils.Name(credentials));
        if (credentials.Type == AuthenticationMethod.QuarnEmailUnverified)
        {
            var proved = await ProveAddress(credentials);
            return proved.IsSuccessful
                ? await RecoverExistingAccount(proved.SuccessValue, security, createGameAccountIfNotFound)
                : LoginResult.Error(proved.ErrorInfo);
        }

        tracking.FlowStep(credentials.Type, TrackFlowState.AccountRecovery, TrackPromptAction.Submit);
        var result = await Take(() => identityService.Recover(
            credentials, settings.Locale, securityLoginCredentials: security, customAttributes: settings.CustomAttributes));
        if (result.IsSuccessful)
        {
            Log<AuthenticationFlow>.Info("account recovered: {0}", result.SuccessValue.Account);
            tracking.FlowStep(credentials.Type, TrackFlowState.AccountRecovery, TrackPromptAction.Success);
            return LoginResult.Success(result.SuccessValue.Account!);
        }

        var error = result.ErrorValue;
        if (error.Category == Category.SecurityChallenge)
        {
            var answer = await ResolveSecurityChallenge(AuthenticationFlowUtils.ToChallenge(error), null);
            if (answer.IsSuccessful)
            {
                tracking.FlowStep(credentials.Type, TrackFlowState.AccountRecovery, TrackPromptAction.Cancel);
                return await RecoverExistingAccount(credentials, answer.SuccessValue, createGameAccountIfNotFound: false);
            }

            tracking.FlowStep(credentials.Type, TrackFlowState.AccountRecovery, TrackPromptAction.Fail, answer.ErrorInfo.Message);
            return answer.ErrorValue.LoginError == LoginError.UndeliverableEmailAddress
                ? Fail(LoginError.RecoveringUndeliverableEmailAddress, answer.ErrorValue.LoginCredentials, answer.ErrorInfo.Message)
                : LoginResult.Error(answer.ErrorInfo);
        }

        if (error.Category == Category.NotFound && createGameAccountIfNotFound)
        {
            return await CreateNewAccount(credentials, security);
        }

        if (RecoverRefusals.IsCounted(error.Category))
        {
            Log<AuthenticationFlow>.Info("failed to recover account");
            tracking.FlowStep(credentials.Type, TrackFlowState.AccountRecovery, TrackPromptAction.Fail, error.Category.ToString());
        }

        return LoginResult.Error(RecoverRefusals.Read(result.ErrorInfo, credentials));
    }

    /// <summary>Turns an address into one with the right code.</summary>
    private async Task<Result<LoginCredentials, LoginErrorInfo>> ProveAddress(LoginCredentials credentials)
    {
        var sent = await identityService.RequestAuthCode(credentials, settings.Locale, AuthContext.Recover);
        if (!sent.IsSuccessful)
        {
            LogBadAddress("RecoverExistingAccount", credentials, sent.ErrorValue.Category);
            var failure = RecoverCodeRefusals.Read(sent.ErrorInfo, credentials);
            tracking.FlowStep(credentials.Type, TrackFlowState.AccountRecovery, TrackPromptAction.Fail, failure.Message);
            return Result<LoginCredentials, LoginErrorInfo>.Error(failure);
        }

        if (sent.SuccessValue != VerificationMethod.Code)
        {
            var message = $"Verification method not implemented yet: {sent.SuccessValue}";
            tracking.FlowStep(credentials.Type, TrackFlowState.AccountRecovery, TrackPromptAction.Fail, message);
            return Result<LoginCredentials, LoginErrorInfo>.Error(new LoginErrorInfo(LoginError.InvalidVerificationMethod, credentials), message);
        }

        return await PromptAuthCodeLoop(credentials.Identifier!, AuthContext.Recover) is { } proved
            ? Result<LoginCredentials, LoginErrorInfo>.Success(proved)
            : Result<LoginCredentials, LoginErrorInfo>.Error(
                new LoginErrorInfo(LoginError.SecuringCanceledLogin, credentials), "User canceled getting an auth code");
    }

    private async Task<LoginResult> CreateNewAccount(LoginCredentials credentials, SecurityLoginCredentials? security)
    {
        if (credentials.Type == AuthenticationMethod.QuarnEmailAuthCode && string.IsNullOrEmpty(credentials.Secret))
        {
            return await CreateAfterCode(credentials);
        }

        tracking.FlowStep(credentials.Type, TrackFlowState.Create, TrackPromptAction.Submit);
        var result = await Take(() => identityService.Create(
            credentials, settings.Locale, securityLoginCredentials: security, customAttributes: settings.CustomAttributes));
        if (result.IsSuccessful)
        {
            tracking.FlowStep(credentials.Type, TrackFlowState.Create, TrackPromptAction.Success);
            Log<AuthenticationFlow>.Info("secure account created: {0}", result.SuccessValue.Account);
            return await ProveNewAddress(credentials, result.SuccessValue);
        }

        var error = result.ErrorValue;
        if (error.Category == Category.SecurityChallenge)
        {
            tracking.FlowStep(credentials.Type, TrackFlowState.Create, TrackPromptAction.Cancel);
            var answer = await ResolveSecurityChallenge(AuthenticationFlowUtils.ToChallenge(error), credentials);
            return answer.IsSuccessful ? await CreateNewAccount(credentials, answer.SuccessValue) : LoginResult.Error(answer.ErrorInfo);
        }

        tracking.FlowStep(credentials.Type, TrackFlowState.Create, TrackPromptAction.Fail, error.Category.ToString());
        return LoginResult.Error(CreateRefusals.Read(result.ErrorInfo, credentials));
    }

    /// <summary>For an address that somebody has already: the account is made with the code.</summary>
    private async Task<LoginResult> CreateAfterCode(LoginCredentials credentials)
    {
        var sent = await identityService.RequestAuthCode(credentials, settings.Locale, AuthContext.Recover);
        if (!sent.IsSuccessful)
        {
            LogBadAddress("CreateNewAccount", credentials, sent.ErrorValue.Category);
            tracking.FlowStep(credentials.Type, TrackFlowState.Create, TrackPromptAction.Fail, sent.ErrorValue.Category.ToString());
            return LoginResult.Error(CreateCodeRefusals.Read(sent.ErrorInfo, credentials));
        }

        if (sent.SuccessValue != VerificationMethod.Code)
        {
            var message = $"CreateNewAccount(QuarnEmailAuthCode) got invalid verification method: {sent.SuccessValue}.";
            tracking.FlowStep(credentials.Type, TrackFlowState.Create, TrackPromptAction.Fail, message);
            return Fail(LoginError.InvalidVerificationMethod, credentials, message);
        }

        if (await PromptCreateAuthCodeLoop(credentials.Identifier!) is not null)
        {
            return LoginResult.Success(account!);
        }

        tracking.FlowStep(credentials.Type, TrackFlowState.Create, TrackPromptAction.Cancel);
        return Fail(LoginError.SecuringCanceledLogin, credentials, "User canceled submitting an auth code");
    }

    /// <summary>The account is there already: the player may prove its address now, or another time.</summary>
    private async Task<LoginResult> ProveNewAddress(LoginCredentials credentials, Taken taken)
    {
        var address = credentials.Identifier;
        if (credentials.Type == AuthenticationMethod.QuarnEmailUnverified)
        {
            switch (taken.VerificationMethod)
            {
                case VerificationMethod.Code:
                    return await PromptAuthCodeLoop(address!, AuthContext.Create) is { } proved
                        ? await LoginAccount(taken.Account!, ToSecurityLogin(proved))
                        : LoginResult.Success(taken.Account!);
                case VerificationMethod.Link:
                    await ShowLinkSent(TrackEmailLinkReason.OptionalVerification, address);
                    break;
            }
        }

        return LoginResult.Success(taken.Account!);
    }

    private async Task ShowLinkSent(TrackEmailLinkReason reason, string? address)
    {
        tracking.EmailLink(reason, TrackPromptAction.View);
        await Callbacks.OnVerificationLinkSent(address);
        tracking.EmailLink(reason, TrackPromptAction.Success);
    }

    /// <summary>Has the player agree before an address joins an account for the first time, and notes whether mail is welcome.</summary>
    private async Task<AttachResult> CreateOrAttachEmail(LoginCredentials credentials, Func<Task<AttachResult>> createOrAttach)
    {
        if (account?.UserAccount is not null || !AuthenticationFlowUtils.IsEmail(credentials.Type))
        {
            return await createOrAttach();
        }

        var address = credentials.Identifier!;
        var asksConsent = account is null || (await messagingService.ShouldShowConsentPrompt(address)) is not { IsSuccessful: true, SuccessValue.ShowConsent: false };
        var context = asksConsent ? "optin_requested" : "na";
        tracking.FlowStep(credentials.Type, TrackFlowState.CreateConfirm, TrackPromptAction.View, context);
        var answer = await Callbacks.OnConfirmCreateAccount(address, asksConsent);
        if (!answer.Confirmed)
        {
            tracking.FlowStep(credentials.Type, TrackFlowState.CreateConfirm, TrackPromptAction.Cancel, context);
            return FailAttach(LoginError.SecuringCanceledLogin, credentials);
        }

        bool? optIn = asksConsent ? answer.OptIn == true : null;
        var decision = optIn switch
        {
            true => "optin",
            false => "optout",
            null => "na",
        };
        tracking.FlowStep(credentials.Type, TrackFlowState.CreateConfirm, TrackPromptAction.Submit, decision);
        var result = await createOrAttach();
        if (result.IsSuccessful)
        {
            tracking.FlowStep(credentials.Type, TrackFlowState.Create, TrackPromptAction.Success, decision);
            _ = SaveContact(address, optIn);
        }
        else
        {
            tracking.FlowStep(
                credentials.Type,
                TrackFlowState.Create,
                TrackPromptAction.Fail,
                result.ErrorValue.Match(static _ => nameof(AttachConflict), static error => error.LoginError.ToString()));
        }

        return result;
    }

    /// <summary>Nobody waits for it.</summary>
    private async Task SaveContact(string address, bool? optIn)
    {
        try
        {
            var saved = await messagingService.SaveEmailContact(address, settings.Locale, optIn);
            if (!saved.IsSuccessful)
            {
                Log<AuthenticationFlow>.Error("Save Email Contact Failed - {0}", saved.ErrorValue);
            }
        }
        catch (Exception exception)
        {
            Log<AuthenticationFlow>.Error(exception, "Save Email Contact Failed");
        }
    }
}
