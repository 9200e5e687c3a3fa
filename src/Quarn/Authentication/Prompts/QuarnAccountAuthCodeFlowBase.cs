using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>The question for the code that was sent to an address. It stays open until the code is right, or the player gives up.</summary>
public abstract class QuarnAccountAuthCodeFlowBase
{
    /// <summary>The address.</summary>
    public abstract string? Identifier { get; }

    /// <summary>The player has the account already, and may prove the address another time.</summary>
    public abstract bool Optional { get; }

    /// <summary>What the code is for.</summary>
    public abstract AuthContext AuthContext { get; }

    /// <summary>There is no way to have another code sent.</summary>
    public abstract bool RequestAuthCodeIsNull { get; }

    public abstract AuthenticationMethod AuthMethod { get; }

    public abstract void Cancel();

    /// <summary>After a failure the player may try again.</summary>
    public abstract Task<Result<AuthSecretError>> SubmitCode(string? code);

    /// <summary>A new code takes the place of the last one.</summary>
    public abstract Task<Result<IdentityServiceError>> ResendCode();
}
