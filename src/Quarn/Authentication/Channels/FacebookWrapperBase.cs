namespace Quarn.Authentication;

/// <summary>The social network, as the program reaches it.</summary>
public abstract class FacebookWrapperBase
{
    public abstract bool IsInitialized { get; }

    public abstract bool IsLoggedIn { get; }

    /// <summary>Null while nobody is signed in.</summary>
    public abstract FacebookAccessToken? CurrentAccessToken { get; }

    public abstract Task Init(string? appId, string? clientToken);

    /// <summary>May show the network's own screen.</summary>
    public abstract Task<FacebookLoginResult> Login(IEnumerable<string> permissions);

    public abstract void Logout();
}

/// <summary>How a sign-in at the social network ended.</summary>
public sealed record FacebookLoginResult(
    FacebookAccessToken? AccessToken,
    string? Error = null,
    IReadOnlyDictionary<string, object?>? ResultDictionary = null,
    string? RawResult = null,
    bool Cancelled = false);

/// <summary>Proves a member of the social network. Its text form leaves the token out.</summary>
public sealed record FacebookAccessToken(
    string TokenString, DateTime ExpirationTime, IEnumerable<string> Permissions, string UserId, DateTime? LastRefresh = null)
{
    public override string ToString() => $"{UserId}, expires {ExpirationTime:u}";
}
