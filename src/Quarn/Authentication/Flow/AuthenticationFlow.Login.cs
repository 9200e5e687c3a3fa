/*
 * Signs the player in, or makes a new account when there is none to sign in to. The ways in end at
 * one of three methods: LoginAccount refreshes the token of an account that the device knows,
 * CreateAnonymousAccount makes one without login credentials, and CreateOrRecoverAccount takes
 * credentials from an email prompt, another network or a shared token. Login(bool) is the default:
 * the last used account first, otherwise LoginNew, which may first search for an account that can
 * be reached without asking. If the service answers a refresh or an anonymous creation with a
 * security challenge, the method resolves it and calls itself with the answer.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

using Category = IdentityServiceErrorCategory;
using LoginResult = Result<AccountDetails, LoginErrorInfo>;

public sealed partial class AuthenticationFlow
{
    /// <summary>The service's mail isn't for those whom nobody can write to.</summary>
    private const string AnonymousLocale = "en_US";

    /// <summary>
    /// Refusal.Counted marks the rows that TrackFailure reports as a failed step. The unmarked
    /// ones, such as a lost connection, still reach the game as errors.
    /// </summary>
    private static readonly Refusals RefreshRefusals = new()
    {
        { Category.NotFound, LoginError.AccountNotFound, "Token issue failed - account not found" },
        { Category.NoConnection, LoginError.NoConnection, "Token issue failed - no Internet connection." },
        { Category.RequestDenied, LoginError.RequestDenied, "Token issue failed - {0}" },
        { Category.InvalidInstallCredentials, LoginError.InvalidInstallCredentials, "The install credentials are invalid or have been revoked.", Refusal.Counted },
        { Category.Unknown, LoginError.Unknown, "Token issue failed.", Refusal.Counted },
    };

    /// <summary>
    /// For creation just Unknown is marked as counted, so a denied request or a bad address isn't
    /// tracked as a failed step.
    /// </summary>
    private static readonly Refusals CreateAnonymousRefusals = new()
    {
        { Category.NoConnection, LoginError.NoConnection, "Create account failed - no Internet connection." },
        { Category.InvalidEmailAddress, LoginError.InvalidEmailAddress, "Create account failed - invalid email address." },
        { Category.RequestDenied, LoginError.RequestDenied, "Create account failed - {0}" },
        { Category.Unknown, LoginError.Unknown, "Create account failed.", Refusal.Counted },
    };

    public override async Task<LoginResult> Login(bool frictionlessRecover)
    {
        Log<AuthenticationFlow>.Trace("logging in default flow");
        if (!IsUsable())
        {
            return Fail(LoginError.Preconditions);
        }

        // A change of account that is under way decides which one was used last.
        await turns.Lock(static () => Task.CompletedTask);
        // A known account that can't be logged in isn't replaced by a new one: its error is
        // returned as it is. frictionlessRecover therefore matters only on a device without a last
        // used account.
        return accountStore.GetLastUsedAccount() is { } known ? await Login(known) : await LoginNew(frictionlessRecover);
    }

    /// <summary>
    /// Creates nothing: a device without a last used account gets NoLoginAvailable, where
    /// Login(bool) would go on to LoginNew.
    /// </summary>
    public override async Task<LoginResult> LoginExisting()
    {
        Log<AuthenticationFlow>.Trace("logging in existing flow");
        return !IsUsable() ? Fail(LoginError.Preconditions)
            : accountStore.GetLastUsedAccount() is { } known ? await Login(known)
            : Fail(LoginError.NoLoginAvailable);
    }

    public override async Task<LoginResult> Login(AccountDetails accountToLogin) =>
        IsUsable((accountToLogin, "accountToLogin")) ? await LoginAccount(accountToLogin) : Fail(LoginError.Preconditions);

    public override async Task<LoginResult> LoginNew(bool frictionlessRecover)
    {
        if (!IsUsable())
        {
            return Fail(LoginError.Preconditions);
        }

        // The search needs the flag and the game's handler. Without a handler nobody could decide
        // about an account that was found, so an anonymous one is made directly.
        return frictionlessRecover && settings.HandleFrictionlessRecovery is { } decide ? await LoginFrictionless(decide) : await CreateAnonymousAccount();
    }

    public override async Task<LoginResult> Login(AuthenticationMethod authMethod, bool createGameAccountIfNotFound)
    {
        Log<AuthenticationFlow>.Trace("Logging into account for Auth method: {0}, create if not found: {1}", authMethod, createGameAccountIfNotFound);
        if (!IsUsable())
        {
            return Fail(LoginError.Preconditions);
        }

        if (AuthenticationFlowUtils.IsEmail(authMethod))
        {
            // The account is recovered or created while the prompt is open, so a failure goes back
            // to the prompt. The flow's result type also allows for an AttachConflict, which a
            // login doesn't have; WithConflict brings the login result into that shape, and
            // WithoutConflict brings it back.
            return WithoutConflict(await PromptLogin(
                authMethod, async credentials => WithConflict(await CreateOrRecoverAccount(credentials, createGameAccountIfNotFound))));
        }

        if (authMethod == AuthenticationMethod.QuarnSso)
        {
            // A stored shared token is used for an existing game account only: false is passed on,
            // whatever the caller asked for.
            return ssoTokenStore.Get()?.SsoToken is { } token
                ? await Login(token, createGameAccountIfNotFound: false)
                : Fail(LoginError.NoLoginAvailable);
        }

        // The remaining methods belong to other networks. The channel supplies the credentials,
        // and the service is asked just when that has worked.
        var login = await LoginChannel(authMethod);
        return login.IsSuccessful ? await CreateOrRecoverAccount(login.SuccessValue, createGameAccountIfNotFound) : LoginResult.Error(login.ErrorInfo);
    }

    public override async Task<LoginResult> Login(SsoToken ssoToken, bool createGameAccountIfNotFound)
    {
        Log<AuthenticationFlow>.Trace("logging in user account via sso token");
        // The token goes in as the secret, without an identifier. FindSsoAccount, which has the
        // user at hand, sets the user's Id as well.
        return IsUsable((ssoToken, "ssoToken"))
            ? await CreateOrRecoverAccount(new LoginCredentials(AuthenticationMethod.QuarnSso, null, ssoToken.Token), createGameAccountIfNotFound)
            : Fail(LoginError.Preconditions);
    }

    public override async Task<LoginResult> Login(LoginCredentials loginCredentials, bool createGameAccountIfNotFound)
    {
        Log<AuthenticationFlow>.Trace("logging in user account via login credentials");
        return IsUsable((loginCredentials, "loginCredentials"))
            ? await CreateOrRecoverAccount(loginCredentials, createGameAccountIfNotFound)
            : Fail(LoginError.Preconditions);
    }

    /// <summary>A new token for an account of this device. With a code it also proves the account's address.</summary>
    private async Task<LoginResult> LoginAccount(AccountDetails known, SecurityLoginCredentials? security = null)
    {
        Log<AuthenticationFlow>.Trace("found previous account {0}, refresh token", known.GameAccount?.PlayerId);
        tracking.FlowStep(TrackQisAccount.GameAccount, TrackFlowState.Refresh, TrackPromptAction.Submit);
        // Tokens that the account lacks are passed as null. That happens, for example, with an
        // entry saved by Logout, which has no QIS token.
        var result = await Take(
            () => identityService.RefreshToken(
                known.InstallCredentials, known.QisToken?.Token, security, known.SsoToken?.Token, settings.CustomAttributes),
            known);
        if (result.IsSuccessful)
        {
            tracking.FlowStep(TrackQisAccount.GameAccount, TrackFlowState.Refresh, TrackPromptAction.Success);
            return LoginResult.Success(result.SuccessValue.Account!);
        }

        var category = result.ErrorValue.Category;
        // Tracked as Cancel and not as Fail, because the repeated call begins with a Submit of its
        // own.
        if (category == Category.SecurityChallenge)
        {
            tracking.FlowStep(TrackQisAccount.GameAccount, TrackFlowState.Refresh, TrackPromptAction.Cancel);
            var answer = await ResolveSecurityChallenge(AuthenticationFlowUtils.ToChallenge(result.ErrorValue), null);
            // The same refresh is sent again with the answer. A further challenge asks the player
            // again, so the rounds end with a success, another refusal or a challenge that isn't
            // resolved.
            return answer.IsSuccessful ? await LoginAccount(known, answer.SuccessValue) : LoginResult.Error(answer.ErrorValue, innerError: answer.ErrorInfo);
        }

        // The service no longer takes these install credentials, so they are removed; otherwise
        // the next Login(bool) could run into the same refusal. After a lost connection or a
        // denied request they stay, since they may still be good.
        if (category is Category.NotFound or Category.InvalidInstallCredentials)
        {
            RemoveAccountCredentials(known);
        }

        TrackFailure(RefreshRefusals, category, TrackFlowState.Refresh);
        return LoginResult.Error(RefreshRefusals.Read(result.ErrorInfo));
    }

    /// <summary>
    /// security is null on the first try and holds the player's answer when the method calls itself
    /// after a challenge.
    /// </summary>
    private async Task<LoginResult> CreateAnonymousAccount(SecurityLoginCredentials? security = null)
    {
        tracking.FlowStep(TrackQisAccount.GameAccount, TrackFlowState.Create, TrackPromptAction.Submit);
        // Null login credentials are what makes the account anonymous. Take gets no account here,
        // as there is none yet.
        var result = await Take(() => identityService.Create(
            loginCredentials: null, AnonymousLocale, securityLoginCredentials: security, customAttributes: settings.CustomAttributes));
        if (result.IsSuccessful)
        {
            Log<AuthenticationFlow>.Info("account created: {0}", result.SuccessValue.Account);
            tracking.FlowStep(TrackQisAccount.GameAccount, TrackFlowState.Create, TrackPromptAction.Success);
            return LoginResult.Success(result.SuccessValue.Account!);
        }

        if (result.ErrorValue.Category == Category.SecurityChallenge)
        {
            tracking.FlowStep(TrackQisAccount.GameAccount, TrackFlowState.Create, TrackPromptAction.Cancel);
            var answer = await ResolveSecurityChallenge(AuthenticationFlowUtils.ToChallenge(result.ErrorValue), null);
            if (answer.IsSuccessful)
            {
                return await CreateAnonymousAccount(answer.SuccessValue);
            }

            // A challenge that wasn't resolved counts as a failed creation and is tracked under
            // its LoginError, such as SecuringCanceledLogin when the player gave up. The same
            // error value goes to the caller, so the game can still tell the cases apart.
            tracking.FlowStep(TrackQisAccount.GameAccount, TrackFlowState.Create, TrackPromptAction.Fail, answer.ErrorValue.LoginError.ToString());
            return LoginResult.Error(answer.ErrorValue, "Create account failed because of security challenge", answer.ErrorInfo);
        }

        TrackFailure(CreateAnonymousRefusals, result.ErrorValue.Category, TrackFlowState.Create);
        return LoginResult.Error(CreateAnonymousRefusals.Read(result.ErrorInfo));
    }

    /// <summary>Looks for an account that the device can reach without asking the player, and lets the game decide about it.</summary>
    private async Task<LoginResult> LoginFrictionless(Func<FrictionlessRecovery, Task<FrictionlessRecoveryChoice>> decide)
    {
        // Finding nothing isn't an error: the player simply starts with a new account, and the
        // game's handler isn't called.
        if (await FindFrictionless() is not { } found)
        {
            return await CreateAnonymousAccount();
        }

        tracking.FlowStep(found.Type, TrackFlowState.FrictionlessChoice, TrackPromptAction.View);
        var choice = await decide(new FrictionlessRecovery(found.Type));
        Log<AuthenticationFlow>.Trace("An account was found through {0}. The game's choice: {1}", found.Type, choice);
        switch (choice)
        {
            // Turning the found account down still signs the player in, with a new anonymous
            // account.
            case FrictionlessRecoveryChoice.Cancel:
                tracking.FlowStep(found.Type, TrackFlowState.FrictionlessChoice, TrackPromptAction.Cancel);
                return await CreateAnonymousAccount();
            // The credentials found may belong to a user who has no game account yet, so creating
            // one is allowed here.
            case FrictionlessRecoveryChoice.RecoverOrCreateAttached:
                tracking.FlowStep(found.Type, TrackFlowState.FrictionlessChoice, TrackPromptAction.Success);
                return await CreateOrRecoverAccount(found, createGameAccountIfNotFound: true);
            // A value that this code doesn't know fails without creating or recovering anything.
            // The found credentials go along in the error.
            default:
                tracking.FlowStep(found.Type, TrackFlowState.FrictionlessChoice, TrackPromptAction.Fail, $"Unknown: {choice}");
                return Fail(LoginError.Unknown, found, $"Unknown FrictionlessRecoveryChoice enum: {choice}.");
        }
    }

    /// <summary>The first way that leads to an account. One that fails only drops out.</summary>
    private async Task<LoginCredentials?> FindFrictionless()
    {
        // The shared token is tried before the channels. The first hit ends the search, so
        // channels further down the list aren't asked.
        if (await Try(AuthenticationMethod.QuarnSso, FindSsoAccount) is { } shared)
        {
            return shared;
        }

        foreach (var channel in LoginChannels.Where(static c => c.SupportsFrictionless))
        {
            if (await Try(channel.AuthenticationMethod, () => Find(channel)) is { } found)
            {
                return found;
            }
        }

        return null;

        // A channel reports failure in its result, which becomes null here. Exceptions that it
        // throws are left to Try.
        static async Task<LoginCredentials?> Find(LoginChannelBase channel)
        {
            var result = await channel.LoginFrictionless();
            if (result.IsSuccessful)
            {
                return result.SuccessValue;
            }

            Log<AuthenticationFlow>.Info(
                "login {0} failed or canceled frictionless login: {1}", channel.AuthenticationMethod, result.ErrorValue.LoginChannelFailure);
            return null;
        }
    }

    /// <summary>
    /// Keeps one broken way from ending the whole search: an exception is logged and becomes null,
    /// the same as nothing found. Cancelling is no fault and is logged as Info, so its handler must
    /// stand before the general one.
    /// </summary>
    private static async Task<LoginCredentials?> Try(AuthenticationMethod method, Func<Task<LoginCredentials?>> find)
    {
        try
        {
            return await find();
        }
        catch (OperationCanceledException)
        {
            Log<AuthenticationFlow>.Info("login {0} canceled frictionless login", method);
        }
        catch (Exception exception)
        {
            Log<AuthenticationFlow>.Error(exception, "login {0} failed frictionless login", method);
        }

        return null;
    }

    private async Task<LoginCredentials?> FindSsoAccount()
    {
        // The stored entry must have both a token and a user account, because the token becomes
        // the secret and the user's Id the identifier.
        if (settings.DisableSso || ssoTokenStore.Get() is not { SsoToken: { } token, UserAccount: { } user })
        {
            return null;
        }

        tracking.FlowStep(AuthenticationMethod.QuarnSso, TrackFlowState.ConnectFrictionless, TrackPromptAction.Submit);
        tracking.FlowStep(AuthenticationMethod.QuarnSso, TrackFlowState.ConnectFrictionless, TrackPromptAction.Success);
        var credentials = new LoginCredentials(AuthenticationMethod.QuarnSso, user.Id.ToString(), token.Token);
        // The service is asked first, so that the game isn't offered an account that no longer
        // exists.
        var exists = await identityService.UserAccountExists(credentials);
        if (!exists.IsSuccessful)
        {
            Log<AuthenticationFlow>.Info("login {0} failed frictionless login: {1}", credentials.Type, exists.ErrorValue);
        }
        else if (!exists.SuccessValue)
        {
            Log<AuthenticationFlow>.Error("login {0} failed frictionless login: SsoToken does not have user account", credentials.Type);
        }

        // A failed request and the answer that there is no such account both give null, and the
        // search goes on with the channels.
        return exists.PeekSuccessful() && exists.SuccessValue ? credentials : null;
    }

    /// <summary>Signs in at another network.</summary>
    private async Task<Result<LoginCredentials, LoginErrorInfo>> LoginChannel(AuthenticationMethod method)
    {
        // Channels are looked up by method, so one that the game hasn't set up ends here, before
        // anything is asked of the player.
        if (!loginChannelsByAuthMethod.TryGetValue(method, out var channel))
        {
            return Result<LoginCredentials, LoginErrorInfo>.Error(new LoginErrorInfo(LoginError.ChannelNotConfigured));
        }

        var result = await channel.Login();
        if (result.IsSuccessful)
        {
            return Result<LoginCredentials, LoginErrorInfo>.Success(result.SuccessValue);
        }

        // Giving up and a missing feature get errors of their own. Any other failure becomes
        // ChannelFailedLogin, and this is the one case that carries the channel's error along.
        return result.ErrorValue.LoginChannelFailure switch
        {
            LoginChannelFailure.Canceled => Refuse(LoginError.SecuringCanceledLogin, "canceled login"),
            LoginChannelFailure.NotSupported => Refuse(LoginError.ChannelNotSupported, "not supported"),
            _ => Refuse(LoginError.ChannelFailedLogin, "failed to login", result.ErrorInfo),
        };

        // Builds texts such as "login Facebook canceled login" and passes on the credentials that
        // the channel reported with its failure.
        Result<LoginCredentials, LoginErrorInfo> Refuse(LoginError error, string what, ErrorInfo? inner = null) =>
            Result<LoginCredentials, LoginErrorInfo>.Error(new LoginErrorInfo(error, result.ErrorValue.LoginCredentials), $"login {method} {what}", inner);
    }

    /// <summary>Asks for an address. Ends when one has led to an account, or the player gave up.</summary>
    private Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> PromptLogin(
        AuthenticationMethod method, Func<LoginCredentials, Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>>> submit)
    {
        // The same flow class serves UpdateEmail, and isUpdateEmailFlow tells the two uses apart.
        // submit is run with the credentials that the player enters.
        var prompt = new QuarnAccountLoginFlow(method, tracking, isUpdateEmailFlow: false, submit);
        Callbacks.OnPromptUserAccountLogin(prompt);
        return prompt.CompletionTask;
    }

    /// <summary>
    /// Uses the same table that the caller reads the error from, so whether a category is tracked
    /// and what the game gets are decided in one row. The step is tracked under the service's
    /// category, not under the LoginError.
    /// </summary>
    private void TrackFailure(Refusals refusals, Category category, TrackFlowState state)
    {
        if (refusals.IsCounted(category))
        {
            tracking.FlowStep(TrackQisAccount.GameAccount, state, TrackPromptAction.Fail, category.ToString());
        }
    }
}
