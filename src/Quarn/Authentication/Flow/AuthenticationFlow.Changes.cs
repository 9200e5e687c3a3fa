/*
 * Changes or ends what is already signed in: proves or replaces an account's address, signs out,
 * impersonates, and recovers an account from install credentials. The session has three parts that
 * must agree, namely the account field, the impersonating flag and the session in serviceClient;
 * Impersonate sets them together and EndSession clears them together. What the device remembers is
 * separate from that: Logout and RemoveAccountCredentials change accountStore and ssoTokenStore
 * before they end the session. The address methods first ask the service to send mail and then
 * prompt for the code. Refusals by the service are translated through the tables at the top.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

using AttachResult = Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>;
using Category = IdentityServiceErrorCategory;
using LoginResult = Result<AccountDetails, LoginErrorInfo>;
using VerifyResult = Result<AccountDetails, VerifyErrorInfo>;

public sealed partial class AuthenticationFlow
{
    /// <summary>
    /// A null Reason means that the text is taken from the service's error and that RefuseVerify
    /// logs nothing. A category without a row counts as ServiceError.
    /// </summary>
    private static readonly Dictionary<Category, (VerifyError Error, string? Reason)> VerifyRefusals = new()
    {
        [Category.InvalidEmailAddress] = (VerifyError.NotVerifiable, "invalid email address."),
        [Category.AlreadyVerified] = (VerifyError.AlreadyVerified, null),
        [Category.UndeliverableEmailAddress] = (VerifyError.UndeliverableEmailAddress, "undeliverable email address."),
        [Category.AccountVerificationFailed] = (VerifyError.NotVerifiable, null),
    };

    /// <summary>
    /// Read when the service refuses a new address, before any code is asked for. An address that
    /// already has an account is reported as AuthMethodAlreadyAttached.
    /// </summary>
    private static readonly Refusals UpdateEmailRefusals = new()
    {
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress },
        { Category.AccountAlreadyExists, LoginError.AuthMethodAlreadyAttached },
        { Category.RequestDenied, LoginError.RequestDenied, "Update Email failed - {0}" },
        { Category.InvalidInstallCredentials, LoginError.InvalidInstallCredentials, "The install credentials are invalid or have been revoked." },
        { Category.UndeliverableEmailAddress, LoginError.UndeliverableEmailAddress },
        { Category.NoConnection, LoginError.NoConnection },
        { Category.Unknown, LoginError.Unknown },
    };

    /// <summary>
    /// A security challenge isn't resolved on this path, as it is in LoginAccount. It becomes
    /// Preconditions, with a text that sends the caller to Login.
    /// </summary>
    private static readonly Refusals RecoverInstallRefusals = new()
    {
        { Category.NotFound, LoginError.AccountNotFound },
        {
            Category.SecurityChallenge, LoginError.Preconditions,
            "Received security cChallenge. The account is not anonymous. Call Login method instead."
        },
        { Category.NoConnection, LoginError.NoConnection, "Error while attempting to recover the account - no Internet connection." },
        { Category.Unknown, LoginError.Unknown, "Error while attempting to recover the account." },
    };

    public override async Task<VerifyResult> VerifyAccount()
    {
        // One pattern covers no account, no user account, no email and an email without an Id.
        // known holds on to this account for the rest of the method, even if the field changes
        // while the player is being asked.
        if (account is not { UserAccount.Email: { Id: { } address } email } known)
        {
            return VerifyResult.Error(new VerifyErrorInfo(VerifyError.Preconditions));
        }

        if (email.Verified)
        {
            return VerifyResult.Error(new VerifyErrorInfo(VerifyError.AlreadyVerified));
        }

        tracking.FlowStep(TrackQisAccount.UserAccount, TrackFlowState.Verify, TrackPromptAction.Submit);
        var credentials = new LoginCredentials(AuthenticationMethod.QuarnEmailAuthCode, address, secret: null);
        var sent = await identityService.RequestAuthCode(credentials, settings.Locale, AuthContext.Verify, known.SsoToken?.Token);
        if (!sent.IsSuccessful)
        {
            return RefuseVerify(address, sent.ErrorValue);
        }

        tracking.FlowStep(TrackQisAccount.UserAccount, TrackFlowState.Verify, TrackPromptAction.Success, sent.SuccessValue.ToString());
        // After a link there is nothing to prompt for. Success then means that the mail is out:
        // known is returned as it was before, with an address not yet marked as verified.
        if (sent.SuccessValue == VerificationMethod.Link)
        {
            await ShowLinkSent(TrackEmailLinkReason.ManualVerification, address);
            return VerifyResult.Success(known);
        }

        if (await PromptAuthCodeLoop(address, AuthContext.Verify) is not { } proved)
        {
            return VerifyResult.Error(new VerifyErrorInfo(VerifyError.Cancelled));
        }

        // The prompt has tested the code but not used it. The token refresh carries it to the
        // service as proof, and the account from that answer is what the caller gets.
        var result = await LoginAccount(known, ToSecurityLogin(proved));
        return result.IsSuccessful
            ? VerifyResult.Success(result.SuccessValue)
            : VerifyResult.Error(new VerifyErrorInfo(VerifyError.ServiceError, result.ErrorInfo.ToString()));
    }

    public override async Task<AttachResult> UpdateEmail()
    {
        if (!IsUsable())
        {
            return FailAttach(LoginError.Preconditions);
        }

        // The UpdateEmail passed here is the private overload that takes credentials. It runs for
        // an address that the player submits, and its results reach the caller through the flow's
        // task.
        var prompt = new QuarnAccountLoginFlow(AuthenticationMethod.QuarnEmailUnverified, tracking, isUpdateEmailFlow: true, UpdateEmail);
        Callbacks.OnPromptEmailChange(prompt);
        return await prompt.CompletionTask;
    }

    /// <summary>
    /// Nobody is signed in afterwards. An account that a proved login leads to is gone from this device, but for whose city it was. Of any other
    /// this device has the only secret: it stays, and the next <see cref="Login(bool)"/> leads back to it.
    /// </summary>
    public override async Task<Result<LogoutError>> Logout()
    {
        if (!IsUsable())
        {
            return Result<LogoutError>.Error(LogoutError.Preconditions);
        }

        if (account is null)
        {
            return Result<LogoutError>.Error(LogoutError.NotLoggedIn);
        }

        // The networks are signed out side by side, before the lock is taken. IsInUse needs
        // account to be still set, so this must come before EndSession.
        await Task.WhenAll(LoginChannels.Where(IsInUse).Select(static channel => channel.Logout()));
        // Login(bool) waits for the same lock before it looks up the last used account, so it
        // doesn't read the store halfway through this change.
        return await turns.Lock(() =>
        {
            // account is read again, since it may have changed during the wait. An account with an
            // unproved address and no logins skips this block and keeps its stored secret. So does
            // an impersonated one, and the stores stay untouched.
            if (account is { } known && IsWithinReach(known) && !impersonating)
            {
                // The new entry takes over the install identifier, or 0 if there is none, and the
                // GameAccount. The user account and the tokens aren't passed along.
                accountStore.Save(new AccountDetails(new InstallCredentials(known.InstallCredentials?.Identifier ?? 0, ""), known.GameAccount, qisToken: null));
                ForgetSharedToken(known);
            }

            EndSession();
            return Task.FromResult(Result<LogoutError>.Success());
        });
    }

    public override Task<Result<AccountDetails, ImpersonateError>> Impersonate(AccountImpersonated impersonated)
    {
        if (!IsUsable((impersonated, "impersonated")))
        {
            return Task.FromResult(Result<AccountDetails, ImpersonateError>.Error(ImpersonateError.Preconditions));
        }

        // Takes effect without a request to the service and without writing to either store. The
        // flag matters at logout, where it keeps the impersonated account from being saved on this
        // device.
        impersonating = true;
        account = AccountDetails.From(impersonated)!;
        serviceClient.SetSession(AuthenticationFlowUtils.ToUserSession(account));
        return Task.FromResult(Result<AccountDetails, ImpersonateError>.Success(account));
    }

    public override async Task<LoginResult> RecoverWithCredentials(InstallCredentials installCredentials)
    {
        if (!IsUsable())
        {
            return Fail(LoginError.Preconditions);
        }

        tracking.FlowStep(TrackQisAccount.GameAccount, TrackFlowState.RecoverWithCredentials, TrackPromptAction.Submit);
        // Whatever account is signed in at this moment goes along to Take; it may be null.
        var result = await Take(() => identityService.RecoverWithCredentials(installCredentials, settings.CustomAttributes), account);
        if (result.IsSuccessful)
        {
            tracking.FlowStep(TrackQisAccount.GameAccount, TrackFlowState.RecoverWithCredentials, TrackPromptAction.Success);
            return LoginResult.Success(result.SuccessValue.Account!);
        }

        Log<AuthenticationFlow>.Info("Failed to recover account with install credentials.");
        tracking.FlowStep(
            TrackQisAccount.GameAccount, TrackFlowState.RecoverWithCredentials, TrackPromptAction.Fail, result.ErrorValue.Category.ToString());
        // The credentials came from the caller, so a refusal removes nothing from accountStore
        // here, unlike in LoginAccount.
        return LoginResult.Error(RecoverInstallRefusals.Read(result.ErrorInfo));
    }

    /// <summary>Whether the player gets there without this device. An address that nobody has proved may be a mistyped one.</summary>
    private static bool IsWithinReach(AccountDetails known) =>
        known.UserAccount is { Email.Verified: true } or { Facebook.Verified: true } or { Siwa.Verified: true } || known.GameAccount?.Logins is { Count: > 0 };

    private VerifyResult RefuseVerify(string address, IdentityServiceError error)
    {
        // InvalidEmailAddress, for example, gives NotVerifiable and "Verify account failed at
        // requesting AuthCode - invalid email address." AlreadyVerified has no text of its own, so
        // the ending comes from GetReason.
        var (code, reason) = VerifyRefusals.GetValueOrDefault(error.Category, (VerifyError.ServiceError, null));
        var message = "Verify account failed at requesting AuthCode - " + (reason ?? AuthenticationFlowUtils.GetReason(error));
        // The address is added to the log line alone, not to the message that goes to tracking and
        // to the caller.
        if (reason is not null)
        {
            Log<AuthenticationFlow>.Error("{0}({1}).", message, address);
        }

        tracking.FlowStep(TrackQisAccount.UserAccount, TrackFlowState.Verify, TrackPromptAction.Fail, message);
        return VerifyResult.Error(new VerifyErrorInfo(code, message));
    }

    private async Task<AttachResult> UpdateEmail(LoginCredentials credentials)
    {
        // Checked a second time because the account may have gone while the player was typing the
        // address.
        if (!IsUsable((account, "_accountDetails")))
        {
            return FailAttach(LoginError.Preconditions);
        }

        var sent = await identityService.UpdateEmail(credentials, account!.InstallCredentials);
        if (!sent.IsSuccessful)
        {
            return Refuse(UpdateEmailRefusals.Read(sent.ErrorInfo));
        }

        // The change is confirmed inside the prompt, so a result other than null means that it is
        // done. account is read after the wait, so the caller gets what the field holds by then.
        return await PromptConfirmAuthCodeLoop(credentials.Identifier!) is not null
            ? AttachResult.Success(account)
            : FailAttach(LoginError.SecuringCanceledLogin, credentials, "User canceled getting an auth code");
    }

    /// <summary>
    /// Picks the channels that Logout signs out. For email and Facebook the account tells whether
    /// they were used; without an account the answer is no. For other methods it can't be told
    /// here, so they are signed out in any case.
    /// </summary>
    private bool IsInUse(LoginChannelBase channel) => channel.AuthenticationMethod switch
    {
        var method when AuthenticationFlowUtils.IsEmail(method) => account?.UserAccount?.Email is not null,
        AuthenticationMethod.Facebook => account?.UserAccount?.Facebook is not null,
        _ => true,
    };

    /// <summary>The service doesn't take them any more. What was played under them goes on under the next account.</summary>
    private void RemoveAccountCredentials(AccountDetails known)
    {
        accountStore.Delete(known.InstallCredentials?.Identifier ?? 0);
        ForgetSharedToken(known);
        // A refresh may fail for a stored account while another one is signed in, and that other
        // session must go on. Two missing identifiers count as equal.
        if (known.InstallCredentials?.Identifier == account?.InstallCredentials?.Identifier)
        {
            EndSession();
        }
    }

    /// <summary>
    /// The shared token goes only if it belongs to the same user; one that was stored for somebody
    /// else stays. An account without a user account has nothing to compare and changes nothing.
    /// </summary>
    private void ForgetSharedToken(AccountDetails known)
    {
        if (known.UserAccount is { } user && ssoTokenStore.Get()?.UserAccount?.Id == user.Id)
        {
            ssoTokenStore.Delete();
        }
    }

    /// <summary>
    /// Leaves both stores alone, so callers that want stored credentials gone must see to it
    /// themselves. Without a session no request is sent, and the fields are cleared all the same.
    /// </summary>
    private void EndSession()
    {
        // The request takes the token along before it is forgotten here. Nobody waits for the answer.
        _ = serviceClient.Session is null ? Task.CompletedTask : identityService.EndToken();
        (account, impersonating) = (null, false);
        serviceClient.SetSession(null);
    }
}
