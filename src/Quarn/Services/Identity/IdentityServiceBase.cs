using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Who the player is, for the online services.</summary>
public abstract class IdentityServiceBase
{
    /// <summary>Another player's account, for whoever may have it.</summary>
    public abstract Task<Result<AccountImpersonated, IdentityServiceError>> Impersonate(Pid playerId);
}
