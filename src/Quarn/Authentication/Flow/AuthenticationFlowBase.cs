using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>
/// Accounts: signing in, out and over, and the ways to sign in elsewhere. What can fail comes as a result. Prompts to the player go
/// through <see cref="AuthenticationFlowCallbacksBase"/>.
/// </summary>
public abstract class AuthenticationFlowBase : DisposableBase
{
    /// <summary>The configured ways to sign in through other networks.</summary>
    public abstract IReadOnlyList<LoginChannelBase> LoginChannels { get; }

    /// <summary>Who is signed in.</summary>
    public abstract AccountDetails? Account { get; }

    /// <summary>The account that this device used last, or else a new one.</summary>
    /// <param name="frictionlessRecover">Looks for an account elsewhere before a new one is made, where the device can do so without asking.</param>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(bool frictionlessRecover);

    /// <summary>An account that this device has.</summary>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(AccountDetails accountToLogin);

    /// <summary>Asks the player for what the way to sign in needs.</summary>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(AuthenticationMethod authMethod, bool createGameAccountIfNotFound);

    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(SsoToken ssoToken, bool createGameAccountIfNotFound);

    /// <summary>Also leads to the other account of an <see cref="AttachConflict"/>.</summary>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(LoginCredentials loginCredentials, bool createGameAccountIfNotFound);

    /// <inheritdoc cref="Login(bool)"/>
    /// <summary>A new account, whatever this device has.</summary>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> LoginNew(bool frictionlessRecover);

    /// <summary>The account that this device used last, or none.</summary>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> LoginExisting();

    /// <summary>Gives the current account another way to sign in, and asks the player for what it needs.</summary>
    public abstract Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> Attach(AuthenticationMethod authMethod);

    public abstract Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> Attach(SsoToken ssoToken);

    /// <summary>Another player's account, until the next <see cref="Logout"/> or the end of the program.</summary>
    public abstract Task<Result<AccountDetails, ImpersonateError>> Impersonate(AccountImpersonated impersonated);

    /// <summary>The anonymous account behind install credentials that come from elsewhere.</summary>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> RecoverWithCredentials(InstallCredentials installCredentials);

    /// <summary>Asks the player for a new address, and for the code that is sent there.</summary>
    public abstract Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> UpdateEmail();

    /// <summary>Has the player prove the account's address.</summary>
    public abstract Task<Result<AccountDetails, VerifyErrorInfo>> VerifyAccount();

    /// <summary>This device forgets the current account.</summary>
    public abstract Task<Result<LogoutError>> Logout();
}
