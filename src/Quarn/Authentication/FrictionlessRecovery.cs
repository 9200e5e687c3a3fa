using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>An account was found without asking the player.</summary>
/// <param name="AuthenticationMethod">The way that led to it.</param>
public sealed record FrictionlessRecovery(AuthenticationMethod AuthenticationMethod);

/// <summary>What becomes of the account that was found.</summary>
public enum FrictionlessRecoveryChoice
{
    RecoverOrCreateAttached = 0,

    /// <summary>The player gets a new, anonymous one.</summary>
    Cancel = 1,
}
