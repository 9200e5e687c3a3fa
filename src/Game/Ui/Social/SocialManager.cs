namespace Spirefold;

/// <summary>The player's friends, and the account that holds them together.</summary>
public sealed class SocialManager(GameFacebookWrapper facebookWrapper) : IDisposable
{
    public GameFacebookWrapper FacebookWrapper { get; } = facebookWrapper;

    /// <summary>With an account of the player's own, not only that of this device.</summary>
    public bool IsLoggedIn() => false;

    public bool HasLoggedIn() => IsLoggedIn();

    public void Dispose()
    {
    }
}
