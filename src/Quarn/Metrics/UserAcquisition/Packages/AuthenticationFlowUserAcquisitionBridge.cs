/*
 * Wraps another authentication flow and forwards each call to it, so that callers can use it in
 * the flow's place. Only the two Attach overloads add something: they pass the pending result
 * through Report, which tells the tracker about each attached method and then gives the caller the
 * same result. Logins are not reported, even those that may create a game account.
 */
using Quarn.Authentication;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Metrics.UserAcquisition;

using AttachResult = Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>;
using LoginResult = Result<AccountDetails, LoginErrorInfo>;

/// <summary>An authentication flow that reports each new way to sign in as a registration.</summary>
public sealed class AuthenticationFlowUserAcquisitionBridge(AuthenticationFlowBase flow, UATrackerBase tracker) : AuthenticationFlowBase
{
    public override IReadOnlyList<LoginChannelBase> LoginChannels => flow.LoginChannels;

    public override AccountDetails? Account => flow.Account;

    public override Task<LoginResult> Login(bool frictionlessRecover) => flow.Login(frictionlessRecover);

    public override Task<LoginResult> Login(AccountDetails accountToLogin) => flow.Login(accountToLogin);

    public override Task<LoginResult> Login(AuthenticationMethod authMethod, bool createGameAccountIfNotFound) => flow.Login(authMethod, createGameAccountIfNotFound);

    public override Task<LoginResult> Login(SsoToken ssoToken, bool createGameAccountIfNotFound) => flow.Login(ssoToken, createGameAccountIfNotFound);

    public override Task<LoginResult> Login(LoginCredentials loginCredentials, bool createGameAccountIfNotFound) =>
        flow.Login(loginCredentials, createGameAccountIfNotFound);

    public override Task<LoginResult> LoginNew(bool frictionlessRecover) => flow.LoginNew(frictionlessRecover);

    public override Task<LoginResult> LoginExisting() => flow.LoginExisting();

    public override Task<AttachResult> Attach(AuthenticationMethod authMethod) => Report(flow.Attach(authMethod), [authMethod]);

    /// <summary>
    /// A token can bring several contexts, and each counts as a registration of its own: two
    /// contexts make two OnRegistration calls.
    /// </summary>
    public override Task<AttachResult> Attach(SsoToken ssoToken) => Report(flow.Attach(ssoToken), ssoToken.AuthenticationContexts);

    public override Task<Result<AccountDetails, ImpersonateError>> Impersonate(AccountImpersonated impersonated) => flow.Impersonate(impersonated);

    public override Task<LoginResult> RecoverWithCredentials(InstallCredentials installCredentials) => flow.RecoverWithCredentials(installCredentials);

    /// <summary>
    /// Has the same result type as Attach but changes no sign-in method, so it bypasses Report.
    /// </summary>
    public override Task<AttachResult> UpdateEmail() => flow.UpdateEmail();

    public override Task<Result<AccountDetails, VerifyErrorInfo>> VerifyAccount() => flow.VerifyAccount();

    public override Task<Result<LogoutError>> Logout() => flow.Logout();

    /// <summary>
    /// Takes ownership of the wrapped flow: disposing the bridge disposes it too. The tracker is
    /// only borrowed and stays alive.
    /// </summary>
    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            flow.Dispose();
        }
    }

    /// <summary>
    /// The tracker is called before the returned task completes, so a caller that awaits Attach
    /// finds the registration already told.
    /// </summary>
    private Task<AttachResult> Report(Task<AttachResult> attaching, IEnumerable<AuthenticationMethod> methods) => attaching.CallbackOrForwardErrors(attached =>
    {
        // A conflict or login error arrives as an ordinary unsuccessful result; it goes back to
        // the caller without a registration.
        if (attached.Result.PeekSuccessful())
        {
            foreach (var method in methods)
            {
                tracker.OnRegistration(IdentityServiceUtils.ToSnid(method));
            }
        }

        return attached.Result;
    });
}
