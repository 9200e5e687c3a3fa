namespace Quarn.Qdk.Services.Identity;

/// <summary>A way to sign in.</summary>
public enum AuthenticationMethod
{
    QuarnSso = 0,

    /// <summary>An address that nobody has proved yet.</summary>
    QuarnEmailUnverified = 1,

    /// <summary>An address, and the code that was sent there.</summary>
    QuarnEmailAuthCode = 2,
    QuarnEmailPassword = 3,
    QuarnPhone = 4,
    Facebook = 5,
    AppleGameCenter = 6,
    GooglePlayGames = 7,
    LegacyAnon = 8,
    SignInWithApple = 9,
    Line = 10,
}
