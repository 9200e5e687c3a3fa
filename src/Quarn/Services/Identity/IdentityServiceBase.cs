using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Who the player is, for the online services.</summary>
public abstract class IdentityServiceBase
{
    /// <summary>A new account that nobody but this device can prove.</summary>
    public abstract Task<Result<AccountDetails, IdentityServiceError>> Create(string? locale);

    /// <summary>A new token for an account that this device has.</summary>
    public abstract Task<Result<AccountDetails, IdentityServiceError>> RefreshToken(InstallCredentials credentials, string tokenValue);

    /// <summary>Another player's account, for whoever may have it.</summary>
    public abstract Task<Result<AccountImpersonated, IdentityServiceError>> Impersonate(Pid playerId);
}
