namespace Quarn.Qdk.Services.Identity;

/// <summary>What a code is for. It is good for nothing else.</summary>
public enum AuthContext
{
    Create = 0,
    Recover = 1,
    SecurityChallenge = 2,
    ChangeEmail = 3,
    Verify = 4,
}
