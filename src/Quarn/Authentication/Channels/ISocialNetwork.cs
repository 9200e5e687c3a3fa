namespace Quarn.Authentication;

/// <summary>What a program needs of the social network's own library. There is none for a desktop.</summary>
public interface ISocialNetwork
{
    bool IsInitialized { get; }

    bool IsLoggedIn { get; }

    FacebookAccessToken? CurrentAccessToken { get; }

    void Init(string? appId, SocialNetworkOptions options, Action onInitComplete);

    void LogInWithReadPermissions(IEnumerable<string> permissions, Action<FacebookLoginResult> onResult);

    void LogOut();
}

public sealed record SocialNetworkOptions(
    bool Cookie = true,
    bool Logging = true,
    bool Status = true,
    bool ParsesMarkup = false,
    bool FrictionlessRequests = true,
    string Locale = "en_US");

/// <summary>Says that there is no such network here.</summary>
public sealed class SocialNetworkNone : ISocialNetwork
{
    public bool IsInitialized => false;

    public bool IsLoggedIn => false;

    public FacebookAccessToken? CurrentAccessToken => null;

    public void Init(string? appId, SocialNetworkOptions options, Action onInitComplete) => onInitComplete();

    public void LogInWithReadPermissions(IEnumerable<string> permissions, Action<FacebookLoginResult> onResult) =>
        onResult(new FacebookLoginResult(null, "The social network is not available on this device."));

    public void LogOut()
    {
    }
}
