/*
 * Holds the signed-in account and replaces it when a request brings another. The first two Take
 * overloads say how a reply becomes a Taken and pass it to the generic one, which sends the
 * request, checks the account and calls SaveAndSetSession, all within one turn of the lock.
 * SaveAndSetSession writes the stores first and then switches the field and the service client's
 * session, so that what is stored, shown and used for calls stays the same account. The static
 * helpers build failed results and convert between the error type that can carry an attach
 * conflict and the one that can't.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Messaging;

namespace Quarn.Authentication;

/// <summary>
/// Signs in through the identity service. Requests that bring an account take turns, so that of two operations the later one counts; no
/// turn lasts while the player is asked.
/// </summary>
public sealed partial class AuthenticationFlow : AuthenticationFlowBase, ISecurityChallengeResolver, IAuthenticationStore
{
    private readonly AuthenticationFlowSettings settings;
    private readonly AccountStoreBase accountStore;
    private readonly SingularSsoTokenStoreBase ssoTokenStore;
    private readonly AuthenticationFlowTrackingBase tracking;
    private readonly IdentityServiceBase identityService;
    private readonly MessagingServiceBase messagingService;
    private readonly ServiceClientBase serviceClient;
    private readonly Dictionary<AuthenticationMethod, LoginChannelBase> loginChannelsByAuthMethod;
    /// <summary>
    /// Held by the generic Take from sending a request until its account is saved. Waiting for the
    /// player inside it would block other requests that bring an account.
    /// </summary>
    private readonly TaskLock turns = new();
    private AccountDetails? account;
    private bool impersonating;
    private bool isDisposed;

    public AuthenticationFlow(
        AuthenticationFlowSettings settings,
        AccountStoreBase accountStore,
        SingularSsoTokenStoreBase ssoTokenStore,
        AuthenticationFlowTrackingBase tracking,
        IdentityServiceBase identityService,
        MessagingServiceBase messagingService,
        ServiceClientBase serviceClient,
        IReadOnlyList<LoginChannelBase> loginChannels)
    {
        (this.settings, this.accountStore, this.ssoTokenStore, this.tracking) = (settings, accountStore, ssoTokenStore, tracking);
        (this.identityService, this.messagingService, this.serviceClient) = (identityService, messagingService, serviceClient);
        // Tracking is wrapped around the channels before the lookup is built from them, so a
        // channel found by its method is tracked as well. Two channels with the same method make
        // ToDictionary throw.
        LoginChannels = [.. loginChannels.Select(channel => new LoginChannelTracked(channel, tracking))];
        loginChannelsByAuthMethod = LoginChannels.ToDictionary(static channel => channel.AuthenticationMethod);
    }

    public override IReadOnlyList<LoginChannelBase> LoginChannels { get; }

    public override AccountDetails? Account => account;

    /// <summary>
    /// Read from the settings at each use, so callbacks that are set there later still count.
    /// </summary>
    private AuthenticationFlowCallbacksBase Callbacks => settings.AuthFlowCallbacks ?? NoCallbacks;

    private static AuthenticationFlowCallbacksBase NoCallbacks { get; } = new AuthenticationFlowCallbacksNoOp();

    /// <summary>Keeps an account as the one that was used last, and signs every call to the services with it.</summary>
    public void SaveAndSetSession(AccountDetails accountDetails)
    {
        // Has to come before Save, because it may raise the token's time and the stored copy must
        // carry the raised one.
        MakeNewest(accountDetails);
        accountStore.Save(accountDetails);
        // An account without a user account or without such a token leaves the token store as it
        // was.
        if (accountDetails is { UserAccount: { } user, SsoToken: { } token })
        {
            ssoTokenStore.Save(new SsoTokenInfo(user, token));
        }

        // Switched only after the stores are written: if saving throws, the former account and its
        // session stay in place.
        account = accountDetails;
        serviceClient.SetSession(AuthenticationFlowUtils.ToUserSession(accountDetails));
    }

    /// <summary>
    /// Once set, the flag stays set, and IsUsable answers false from then on.
    /// </summary>
    protected override void Dispose(bool disposing) => isDisposed |= disposing;

    private static Result<AccountDetails, LoginErrorInfo> Fail(
        LoginError error, LoginCredentials? credentials = null, string? message = null, ErrorInfo? inner = null) =>
        Result<AccountDetails, LoginErrorInfo>.Error(new LoginErrorInfo(error, credentials), message, inner);

    private static Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>> FailAttach(
        LoginError error, LoginCredentials? credentials = null, string? message = null, ErrorInfo? inner = null) =>
        Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Error(new LoginErrorInfo(error, credentials), message, inner);

    /// <summary>
    /// Only the error type gets wider. The message and the inner error are carried over, so the
    /// cause isn't lost on the way.
    /// </summary>
    private static Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>> WithConflict(Result<AccountDetails, LoginErrorInfo> result) =>
        result.IsSuccessful
            ? Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Success(result.SuccessValue)
            : Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Error(result.ErrorValue, result.ErrorInfo.Message, result.ErrorInfo.InnerError);

    /// <summary>For operations that can't end in a conflict.</summary>
    private static Result<AccountDetails, LoginErrorInfo> WithoutConflict(Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>> result) =>
        result.IsSuccessful
            ? Result<AccountDetails, LoginErrorInfo>.Success(result.SuccessValue)
            : Result<AccountDetails, LoginErrorInfo>.Error(
                result.ErrorValue.Match(static _ => new LoginErrorInfo(LoginError.Unknown), static error => error),
                result.ErrorInfo.Message,
                result.ErrorInfo.InnerError);

    /// <summary>
    /// False when the flow is disposed or a needed value is null. The loop doesn't stop at the
    /// first failure, so one call checks all the names it was given.
    /// </summary>
    private bool IsUsable(params ReadOnlySpan<(object? Value, string Name)> needed)
    {
        var checks = new MultiPreconditions();
        checks.False(isDisposed, "isDisposed");
        foreach (var (value, name) in needed)
        {
            checks.NotNull(value, name);
        }

        return checks.IsSuccessful;
    }

    /// <summary>
    /// The question comes before the turn begins, and only when there is an account to leave. If
    /// the answer is false, the request is never sent and the caller gets a NoConnection error with
    /// code 0.
    /// </summary>
    private async Task<Result<Taken, IdentityServiceError>> Take(
        Func<Task<Result<AccountCreated, IdentityServiceError>>> request, AccountDetails? existing = null) =>
        account is null || await Callbacks.OnLeaveAccount()
            ? await Take(request, reply => new Taken(AccountDetails.From(reply, existing), reply?.VerificationMethod))
            : Result<Taken, IdentityServiceError>.Error(
                new IdentityServiceError(0, IdentityServiceErrorCategory.NoConnection, "The current account can't be left now."));

    /// <summary>
    /// Doesn't ask OnLeaveAccount, unlike the overload for created accounts, and needs the existing
    /// account to merge the reply with.
    /// </summary>
    private Task<Result<Taken, IdentityServiceError>> Take(Func<Task<Result<AccountUpdated, IdentityServiceError>>> request, AccountDetails existing) =>
        Take(request, reply => new Taken(AccountDetails.From(reply, existing), reply?.VerificationMethod));

    /// <summary>Sends a request that brings an account, and makes that the current one.</summary>
    private Task<Result<Taken, IdentityServiceError>> Take<T>(Func<Task<Result<T, IdentityServiceError>>> request, Func<T, Taken> read) => turns.Lock(async () =>
    {
        // Sent inside the turn. If A and B overlap and A is first, B's request waits until A's
        // account is saved, so a slow answer to A can't overwrite B.
        var result = await request();
        // A refusal leaves the account, the stores and the session untouched.
        if (!result.IsSuccessful)
        {
            return Result<Taken, IdentityServiceError>.Error(result.ErrorInfo);
        }

        var taken = read(result.SuccessValue);
        // Checked before anything is saved, so a reply without a game account or token can't push
        // out the current account.
        if (taken.Account is not { GameAccount: not null, QisToken.Token: not null })
        {
            return Result<Taken, IdentityServiceError>.Error(
                new IdentityServiceError(0, IdentityServiceErrorCategory.Unknown, "The answer holds no account."));
        }

        SaveAndSetSession(taken.Account);
        return Result<Taken, IdentityServiceError>.Success(taken);
    });

    /// <summary>The next start takes the newest token's account. Clocks are set back, and tokens know whole seconds only.</summary>
    private void MakeNewest(AccountDetails details)
    {
        // The account's own earlier entry is left out, or its old token would count as a rival.
        // Max skips accounts without a token and gives null when no time is left.
        var newest = accountStore.GetAccounts()
            .Where(a => a.InstallCredentials?.Identifier != details.InstallCredentials?.Identifier)
            .Max(static a => a.QisToken?.IssuedAt);
        // Comparing with null is false, so a sole account keeps its time. Equal times count as
        // well: if another token has 12:00:05 and this one 12:00:05 or 12:00:03, this one becomes
        // 12:00:06. The expiry isn't moved.
        if (details.QisToken is { } token && newest >= token.IssuedAt)
        {
            details.UpdateToken(new QisToken(token.Token, newest.Value.AddSeconds(1), token.ExpiresAt, token.AuthenticationContexts));
        }
    }

    /// <param name="Account">The current account from now on.</param>
    /// <param name="VerificationMethod">How its new address is to be proved.</param>
    private sealed record Taken(AccountDetails? Account, VerificationMethod? VerificationMethod);
}
