using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Signs in with the account of this installation, which nobody has to know about.</summary>
public sealed class AuthenticationFlow(AccountStoreBase accountStore, IdentityServiceBase identityService, ServiceClientBase serviceClient)
    : AuthenticationFlowBase, ISecurityChallengeResolver, IAuthenticationStore
{
    private const string NewAccountLocale = "en_US";

    private AccountDetails? account;

    public override IReadOnlyList<LoginChannelBase> LoginChannels => [];

    public override AccountDetails? Account => account;

    public override Task<Result<AccountDetails, LoginErrorInfo>> Login(bool frictionlessRecover) =>
        accountStore.GetLastUsedAccount() is { InstallCredentials: not null } known ? Login(known) : LoginNew(frictionlessRecover);

    public override async Task<Result<AccountDetails, LoginErrorInfo>> Login(AccountDetails accountToLogin)
    {
        Log<AuthenticationFlow>.Trace("found previous account {0}, refresh token", accountToLogin.GameAccount?.PlayerId);
        var result = await identityService.RefreshToken(accountToLogin.InstallCredentials, accountToLogin.QisToken?.Token ?? "");
        if (result.IsSuccessful)
        {
            return Accept(AccountDetails.From(result.SuccessValue, accountToLogin)!);
        }

        var error = result.ErrorValue;
        if (error.Category is IdentityServiceErrorCategory.NotFound or IdentityServiceErrorCategory.InvalidInstallCredentials)
        {
            accountStore.Delete(accountToLogin.InstallCredentials!.Identifier);
        }

        return Refuse("Token issue failed", error);
    }

    public override async Task<Result<AccountDetails, LoginErrorInfo>> LoginNew(bool frictionlessRecover)
    {
        var result = await identityService.Create(loginCredentials: null, NewAccountLocale);
        return result.IsSuccessful
            ? Accept(AccountDetails.From(result.SuccessValue, accountExisting: null)!)
            : Refuse("Create account failed", result.ErrorValue);
    }

    public override Task<Result<AccountDetails, LoginErrorInfo>> LoginExisting() => accountStore.GetLastUsedAccount() is { } known
        ? Login(known)
        : Task.FromResult(Result<AccountDetails, LoginErrorInfo>.Error(new LoginErrorInfo(LoginError.NoLoginAvailable)));

    public override Task<Result<AccountDetails, LoginErrorInfo>> Login(AuthenticationMethod authMethod, bool createGameAccountIfNotFound) => Unavailable();

    public override Task<Result<AccountDetails, LoginErrorInfo>> Login(SsoToken ssoToken, bool createGameAccountIfNotFound) => Unavailable();

    public override Task<Result<AccountDetails, LoginErrorInfo>> Login(LoginCredentials loginCredentials, bool createGameAccountIfNotFound) => Unavailable();

    public override Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> Attach(AuthenticationMethod authMethod) => UnavailableForAccount();

    public override Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> Attach(SsoToken ssoToken) => UnavailableForAccount();

    public override Task<Result<AccountDetails, ImpersonateError>> Impersonate(AccountImpersonated impersonated) =>
        Task.FromResult(Result<AccountDetails, ImpersonateError>.Error(ImpersonateError.Unknown));

    public override Task<Result<AccountDetails, LoginErrorInfo>> RecoverWithCredentials(InstallCredentials installCredentials) => Unavailable();

    public override Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> UpdateEmail() => UnavailableForAccount();

    public override Task<Result<AccountDetails, VerifyErrorInfo>> VerifyAccount() =>
        Task.FromResult(Result<AccountDetails, VerifyErrorInfo>.Error(new VerifyErrorInfo(VerifyError.NotVerifiable)));

    public override Task<Result<LogoutError>> Logout() => Task.FromResult(Result<LogoutError>.Error(LogoutError.NotLoggedIn));

    public Task<Result<SecurityLoginCredentials, LoginErrorInfo>> ResolveSecurityChallenge(
        SecurityChallengeInfo? securityChallengeInfo, LoginCredentials? loginCredentials) =>
        Task.FromResult(Result<SecurityLoginCredentials, LoginErrorInfo>.Error(new LoginErrorInfo(LoginError.NoLoginAvailable)));

    public void SaveAndSetSession(AccountDetails accountDetails)
    {
        accountStore.Save(accountDetails);
        serviceClient.SetSession(AuthenticationFlowUtils.ToUserSession(accountDetails));
    }

    protected override void Dispose(bool disposing)
    {
    }

    private static Task<Result<AccountDetails, LoginErrorInfo>> Unavailable() =>
        Task.FromResult(Result<AccountDetails, LoginErrorInfo>.Error(new LoginErrorInfo(LoginError.NoLoginAvailable)));

    private static Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> UnavailableForAccount() =>
        Task.FromResult(Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Error(new LoginErrorInfo(LoginError.NoLoginAvailable)));

    private static Result<AccountDetails, LoginErrorInfo> Refuse(string what, IdentityServiceError error) => Result<AccountDetails, LoginErrorInfo>.Error(
        new LoginErrorInfo(error.Category switch
        {
            IdentityServiceErrorCategory.NotFound => LoginError.AccountNotFound,
            IdentityServiceErrorCategory.NoConnection => LoginError.NoConnection,
            IdentityServiceErrorCategory.RequestDenied => LoginError.RequestDenied,
            IdentityServiceErrorCategory.InvalidInstallCredentials => LoginError.InvalidInstallCredentials,
            _ => LoginError.Unknown,
        }),
        $"{what}: {error.Message ?? error.Category.ToString()}");

    private Result<AccountDetails, LoginErrorInfo> Accept(AccountDetails details)
    {
        account = details;
        SaveAndSetSession(details);
        return Result<AccountDetails, LoginErrorInfo>.Success(details);
    }
}
