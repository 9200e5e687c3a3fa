using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Signs in with the account of this installation, which nobody has to know about.</summary>
public sealed class AuthenticationFlow(AccountStoreBase accountStore, IdentityServiceBase identityService, ServiceClientBase serviceClient)
    : AuthenticationFlowBase
{
    private const string NewAccountLocale = "en_US";

    private AccountDetails? account;

    public override AccountDetails? Account => account;

    public override async Task<Result<AccountDetails, LoginErrorInfo>> Login(bool frictionlessRecover)
    {
        if (accountStore.GetLastUsedAccount() is not { InstallCredentials: { } credentials } known)
        {
            return await LoginNew(frictionlessRecover);
        }

        Log<AuthenticationFlow>.Trace("found previous account {0}, refresh token", known.GameAccount?.PlayerId);
        var result = await identityService.RefreshToken(credentials, known.QisToken?.Token ?? "");
        if (result.IsSuccessful)
        {
            return Accept(result.SuccessValue with { InstallCredentials = credentials });
        }

        var error = result.ErrorValue;
        if (error.Category is IdentityServiceErrorCategory.NotFound or IdentityServiceErrorCategory.InvalidInstallCredentials)
        {
            accountStore.Delete(credentials.Identifier);
        }

        return Refuse("Token issue failed", error);
    }

    public override async Task<Result<AccountDetails, LoginErrorInfo>> LoginNew(bool frictionlessRecover)
    {
        var result = await identityService.Create(NewAccountLocale);
        return result.IsSuccessful ? Accept(result.SuccessValue) : Refuse("Create account failed", result.ErrorValue);
    }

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
        accountStore.Save(details);
        var player = details.GameAccount!.PlayerId;
        var session = new ServiceSession(null, player.ToQid(), Snid.QisGameAccount, new Snuid(player.ToString()), details.InstallCredentials?.Identifier);
        session.SetPlayerId(player);
        session.SetToken(details.QisToken!.Token, details.QisToken.ExpiresAt);
        serviceClient.SetSession(session);
        return Result<AccountDetails, LoginErrorInfo>.Success(details);
    }
}
