namespace Quarn.Qdk.Services.Common;

/// <summary>The network that a person signed in with.</summary>
public enum Snid
{
    Facebook = 1,
    Quarn = 18,
    AppleGameCenter = 36,
    GoogleGames = 39,
    EmailLogin = 40,

    /// <summary>Marks a game account of the identity service.</summary>
    QisGameAccount = 47,
    Line = 56,
}
