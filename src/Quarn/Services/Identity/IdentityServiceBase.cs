using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Who the player is, for the online services. What can fail comes as a result, never as an exception.</summary>
public abstract class IdentityServiceBase
{
    /// <summary>A new account: without a login one that only this device can prove.</summary>
    public abstract Task<Result<AccountCreated, IdentityServiceError>> Create(
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null);

    /// <summary>The account that a login belongs to, for this device too.</summary>
    public abstract Task<Result<AccountCreated, IdentityServiceError>> Recover(
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null);

    /// <summary>Gives the signed-in player's account another login.</summary>
    public abstract Task<Result<AccountUpdated, IdentityServiceError>> Attach(
        InstallCredentials? installCredentials,
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null);

    /// <summary>A new token for an account that this device has.</summary>
    public abstract Task<Result<AccountUpdated, IdentityServiceError>> RefreshToken(
        InstallCredentials? credentials,
        string? tokenValue,
        SecurityLoginCredentials? securityLoginCredentials = null,
        string? ssoTokenValue = null,
        IReadOnlyDictionary<string, string>? customAttributes = null);

    /// <summary>Ends the token of who is signed in. When that fails, it still ends with its time.</summary>
    public abstract Task EndToken();

    /// <summary>Another player's account, for those who may have it.</summary>
    public abstract Task<Result<AccountImpersonated, IdentityServiceError>> Impersonate(Pid playerId);

    /// <summary>Has a code or a link sent to an address, and says which of them.</summary>
    public abstract Task<Result<VerificationMethod, IdentityServiceError>> RequestAuthCode(
        LoginCredentials? loginCredentials, string? locale, AuthContext? authContext, string? ssoTokenValue = null);

    /// <summary>Whom a login belongs to. A code that is right stays good.</summary>
    public abstract Task<Result<AccountInfo, IdentityServiceError>> Info(
        LoginCredentials? loginCredentials, IReadOnlyDictionary<string, string>? customAttributes = null);

    /// <summary>Whether a person has that login.</summary>
    public abstract Task<Result<bool, IdentityServiceError>> UserAccountExists(LoginCredentials? loginCredentials);

    /// <summary>Whether the person with that login plays this game.</summary>
    public abstract Task<Result<bool, IdentityServiceError>> GameAccountExists(LoginCredentials? loginCredentials);

    /// <summary>The players behind logins of the signed-in player's friends; null for those who don't play.</summary>
    public abstract Task<Result<IReadOnlyDictionary<LoginCredentials, GameAccount?>, IdentityServiceError>> GameAccountsFromLoginCredentials(
        IReadOnlySet<LoginCredentials>? loginCredentials);

    /// <summary>Has a code sent to the new address. Until it comes back the old one stays.</summary>
    public abstract Task<Result<IdentityServiceError>> UpdateEmail(LoginCredentials? loginCredentials, InstallCredentials? installCredentials);

    public abstract Task<Result<AccountUpdated, IdentityServiceError>> ConfirmUpdateEmail(
        LoginCredentials? loginCredentials, InstallCredentials? installCredentials, IReadOnlyDictionary<string, string>? customAttributes = null);

    /// <summary>Moves an account here from the system before this one.</summary>
    public abstract Task<Result<AccountCreated, IdentityServiceError>> Migrate(
        LoginCredentials? loginCredentials,
        string? locale,
        IReadOnlyList<LoginCredentials>? externalLogins,
        bool partialFacebookMigrationEnabled,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null);

    /// <summary>Moves an account back.</summary>
    public abstract Task<Result<Tarn9Account, IdentityServiceError>> RollbackQISToTarn9(string? qisToken, string? password);

    public abstract Task<Result<AccountCreated, IdentityServiceError>> RecoverAndMigrate(
        LoginCredentials? loginCredentials,
        string? locale,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null);

    /// <summary>The anonymous account behind install credentials that come from elsewhere.</summary>
    public abstract Task<Result<AccountCreated, IdentityServiceError>> RecoverWithCredentials(
        InstallCredentials? installCredentials, IReadOnlyDictionary<string, string>? customAttributes = null);
}
