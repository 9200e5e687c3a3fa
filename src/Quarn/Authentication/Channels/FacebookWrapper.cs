namespace Quarn.Authentication;

/// <summary>Reaches the social network through its own library, where there is one.</summary>
public class FacebookWrapper(ISocialNetwork? network = null) : FacebookWrapperBase
{
    private readonly ISocialNetwork network = network ?? new SocialNetworkNone();
    private Task? init;

    public override bool IsInitialized => network.IsInitialized;

    public override bool IsLoggedIn => network.IsLoggedIn;

    public override FacebookAccessToken? CurrentAccessToken => network.CurrentAccessToken;

    /// <summary>The first call counts: later ones get its task.</summary>
    public override Task Init(string? appId, string? clientToken)
    {
        if (init is not null)
        {
            return init;
        }

        var completion = new TaskCompletionSource();
        init = completion.Task;
        if (network.IsInitialized)
        {
            completion.SetResult();
        }
        else
        {
            network.Init(appId, new SocialNetworkOptions(), () => completion.TrySetResult());
        }

        return init;
    }

    public override Task<FacebookLoginResult> Login(IEnumerable<string> permissions)
    {
        if (network is { IsLoggedIn: true, CurrentAccessToken: { } token })
        {
            return Task.FromResult(new FacebookLoginResult(token));
        }

        var completion = new TaskCompletionSource<FacebookLoginResult>();
        network.LogInWithReadPermissions(permissions, result => completion.TrySetResult(result));
        return completion.Task;
    }

    public override void Logout() => network.LogOut();
}
