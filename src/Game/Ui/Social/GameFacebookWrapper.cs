using Quarn.Authentication;

namespace Spirefold;

/// <summary>What the game learns from the social network.</summary>
public sealed class GameFacebookWrapper : IDisposable
{
    public GameFacebookWrapper(FacebookWrapper quarnFacebookWrapper)
    {
        ArgumentNullException.ThrowIfNull(quarnFacebookWrapper);
        QuarnFacebookWrapper = quarnFacebookWrapper;
    }

    public FacebookWrapper QuarnFacebookWrapper { get; }

    public bool IsInitialized => QuarnFacebookWrapper.IsInitialized;

    public bool IsLoggedIn => QuarnFacebookWrapper.IsLoggedIn;

    public void Dispose()
    {
    }
}
