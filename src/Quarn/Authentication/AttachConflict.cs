using Quarn.Core.ErrorHandling;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>A login that belongs to another game account already. Signing in with it leads there.</summary>
public sealed class AttachConflict
{
    public AttachConflict(LoginCredentials? loginCredentials, Pid? playerId)
    {
        if (Preconditions.NotNull(loginCredentials, "loginCredentials"))
        {
            (LoginCredentials, PlayerId) = (loginCredentials, playerId);
        }
    }

    public LoginCredentials? LoginCredentials { get; }

    /// <summary>The other account's player, when the service names it.</summary>
    public Pid? PlayerId { get; }
}
