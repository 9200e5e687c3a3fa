using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Signs players in.</summary>
public abstract class AuthenticationFlowBase
{
    /// <summary>Who is signed in.</summary>
    public abstract AccountDetails? Account { get; }

    /// <summary>The account that this device used last, or else a new one.</summary>
    /// <param name="frictionlessRecover">Looks for an account elsewhere before a new one is made, where the device can do so without asking.</param>
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Login(bool frictionlessRecover);

    public abstract Task<Result<AccountDetails, LoginErrorInfo>> LoginNew(bool frictionlessRecover);
}
