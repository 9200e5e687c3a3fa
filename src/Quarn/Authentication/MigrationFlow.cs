/*
 * Sends account migrations to the identity service and turns its replies into an account or a
 * typed error. Both moving operations hand a delegate to Move, which calls it in a loop: success
 * stores the session, a security challenge goes to the resolver and its answer into the next call,
 * and other refusals end the loop. Migrate and RecoverAndMigrate wrap their V2 forms and flatten
 * an attach conflict into a plain error. The rollback makes a single call outside that loop. Once
 * the flow is disposed, CanStart turns new calls away with LoginError.Preconditions.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

using AttachResult = Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>;

public interface ISecurityChallengeResolver
{
    /// <summary>
    /// The success value goes into the next attempt of the same request, while an error ends the
    /// move and is handed to the caller.
    /// </summary>
    Task<Result<SecurityLoginCredentials, LoginErrorInfo>> ResolveSecurityChallenge(
        SecurityChallengeInfo? securityChallengeInfo, LoginCredentials? loginCredentials);
}

public interface IAuthenticationStore
{
    void SaveAndSetSession(AccountDetails accountDetails);
}

/// <summary>Asks the identity service to move an account, answers its security challenges, and signs in with what comes of it.</summary>
public sealed class MigrationFlow(
    AuthenticationFlowSettings settings,
    IdentityServiceBase identityService,
    ISecurityChallengeResolver securityChallengeResolver,
    IAuthenticationStore authenticationStore) : MigrationFlowBase
{
    private bool isDisposed;

    public override async Task<Result<AccountDetails, LoginErrorInfo>> Migrate(
        LoginCredentials loginCredentials, IReadOnlyList<LoginCredentials>? externalLogins, bool partialFacebookMigrationEnabled) =>
        WithoutConflict(await MigrateV2(loginCredentials, externalLogins, partialFacebookMigrationEnabled), "Migrate to QIS failed due to Attach conflict");

    /// <summary>
    /// The lambda holds on to the arguments and leaves only the answer open, so an attempt after a
    /// challenge repeats the same request with nothing but the proof changed.
    /// </summary>
    public override Task<AttachResult> MigrateV2(
        LoginCredentials loginCredentials, IReadOnlyList<LoginCredentials>? externalLogins, bool partialFacebookMigrationEnabled) => Move(
        loginCredentials,
        "Migrate to QIS failed",
        refusesExternalTokens: true,
        answer => identityService.Migrate(
            loginCredentials, settings.Locale, externalLogins, partialFacebookMigrationEnabled, answer, settings.CustomAttributes));

    public override async Task<Result<AccountDetails, LoginErrorInfo>> RecoverAndMigrate(LoginCredentials loginCredentials) =>
        WithoutConflict(await RecoverAndMigrateV2(loginCredentials), "Recover and Migrate to QIS failed due to Attach conflict");

    /// <summary>
    /// With refusesExternalTokens false, an InvalidExtToken reply reaches the default case of Move
    /// and comes out as LoginError.Unknown with the message "Recover and Migrate to QIS failed."
    /// </summary>
    public override Task<AttachResult> RecoverAndMigrateV2(LoginCredentials loginCredentials) => Move(
        loginCredentials,
        "Recover and Migrate to QIS failed",
        refusesExternalTokens: false,
        answer => identityService.RecoverAndMigrate(loginCredentials, settings.Locale, answer, settings.CustomAttributes));

    public override async Task<Result<Tarn9Account, LoginErrorInfo>> RollbackQISToTarn9(string qisToken, string? password)
    {
        // Only the token is required; a null password is passed on to the service as it is.
        if (!CanStart(qisToken, "qisToken"))
        {
            return Result<Tarn9Account, LoginErrorInfo>.Error(new LoginErrorInfo(LoginError.Preconditions));
        }

        var result = await identityService.RollbackQISToTarn9(qisToken, password);
        return result switch
        {
            { IsSuccessful: true } => Result<Tarn9Account, LoginErrorInfo>.Success(result.SuccessValue),
            { ErrorValue.Category: IdentityServiceErrorCategory.NoConnection } => Refuse(LoginError.NoConnection, "Rollback - no Internet connection."),
            _ => Refuse(LoginError.Unknown, "Rollback Failed"),
        };

        Result<Tarn9Account, LoginErrorInfo> Refuse(LoginError error, string message) =>
            Result<Tarn9Account, LoginErrorInfo>.Error(new LoginErrorInfo(error), message, result.ErrorInfo);
    }

    /// <summary>
    /// The flag only ever goes from false to true, and a call with disposing false leaves it alone.
    /// The services passed in are not disposed here.
    /// </summary>
    protected override void Dispose(bool disposing) => isDisposed |= disposing;

    /// <summary>
    /// Callers of the older methods have no type for a conflict, so it becomes LoginError.Unknown
    /// with conflictMessage, and the full failure goes along as the cause. An ordinary
    /// LoginErrorInfo passes through with its own code.
    /// </summary>
    private static Result<AccountDetails, LoginErrorInfo> WithoutConflict(AttachResult result, string conflictMessage) => result.IsSuccessful
        ? Result<AccountDetails, LoginErrorInfo>.Success(result.SuccessValue)
        : result.ErrorValue.Match(
            _ => Result<AccountDetails, LoginErrorInfo>.Error(new LoginErrorInfo(LoginError.Unknown), conflictMessage, result.ErrorInfo),
            static error => Result<AccountDetails, LoginErrorInfo>.Error(error));

    private bool CanStart(object? argument, string name)
    {
        var checks = new MultiPreconditions();
        checks.False(isDisposed, "isDisposed");
        checks.NotNull(argument, name);
        return checks.IsSuccessful;
    }

    /// <param name="loginCredentials">Whose account moves.</param>
    /// <param name="failure">Begins the messages.</param>
    /// <param name="refusesExternalTokens">Whether the service names a bad token of another network.</param>
    /// <param name="request">Sent again with the answer when the service asks for a proof.</param>
    private async Task<AttachResult> Move(
        LoginCredentials loginCredentials,
        string failure,
        bool refusesExternalTokens,
        Func<SecurityLoginCredentials?, Task<Result<AccountCreated, IdentityServiceError>>> request)
    {
        if (!CanStart(loginCredentials, "loginCredentials"))
        {
            return AttachResult.Error(new LoginErrorInfo(LoginError.Preconditions));
        }

        // Null on the first attempt, since no challenge has been met yet.
        SecurityLoginCredentials? answer = null;
        while (true)
        {
            var result = await request(answer);
            if (result.IsSuccessful)
            {
                Log<MigrationFlow>.Trace("Account moved: {0}", result.SuccessValue);
                var account = AccountDetails.From(result.SuccessValue, accountExisting: null)!;
                // The session is stored before the result is returned, so a caller that sees
                // success can rely on SaveAndSetSession having run.
                authenticationStore.SaveAndSetSession(account);
                return AttachResult.Success(account);
            }

            var error = result.ErrorValue;
            Log<MigrationFlow>.Trace("{0}: {1}", failure, error.Category);
            switch (error.Category)
            {
                // The guard decides whether this category has a code of its own: "Migrate to QIS
                // failed - invalid ext token" for MigrateV2, the default case for
                // RecoverAndMigrateV2.
                case IdentityServiceErrorCategory.InvalidExtToken when refusesExternalTokens:
                    return Refuse(LoginError.InvalidExtToken, " - invalid ext token");
                case IdentityServiceErrorCategory.ExtLoginAttachedToDifferentAccount or IdentityServiceErrorCategory.LoginAttachedToDifferentUserAccount:
                    // Fills the conflict side of the Either, which is what sets the V2 methods
                    // apart from those that go through WithoutConflict.
                    return AttachResult.Error(AuthenticationFlowUtils.ToConflict(loginCredentials, error));
                case IdentityServiceErrorCategory.NoConnection:
                    return Refuse(LoginError.NoConnection, " - no Internet connection.");
                case IdentityServiceErrorCategory.SecurityChallenge:
                    var resolved = await securityChallengeResolver.ResolveSecurityChallenge(AuthenticationFlowUtils.ToChallenge(error), loginCredentials: null);
                    if (!resolved.IsSuccessful)
                    {
                        return AttachResult.Error(resolved.ErrorValue, "Create account failed because of security challenge", resolved.ErrorInfo);
                    }

                    answer = resolved.SuccessValue;
                    // Leaves the switch and not the loop, so the request is sent again, now with
                    // the answer. A further challenge comes back here and replaces it.
                    break;
                default:
                    return Refuse(LoginError.Unknown, ".");
            }

            // Declared inside the loop because it captures the result of the current attempt,
            // which becomes the cause of the error.
            AttachResult Refuse(LoginError code, string reason) => AttachResult.Error(new LoginErrorInfo(code), failure + reason, result.ErrorInfo);
        }
    }
}
