using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

using ChannelResult = Result<LoginCredentials, LoginChannelErrorInfo>;

/// <summary>Signs in with the player's account at the social network.</summary>
public sealed class LoginChannelFacebook(FacebookWrapperBase facebook, LoginChannelFacebookSettings settings) : LoginChannelBase
{
    private const int MaxLogoutChecks = 10;

    private static readonly TimeSpan LogoutCheckInterval = TimeSpan.FromMilliseconds(100);

    public override AuthenticationMethod AuthenticationMethod => AuthenticationMethod.Facebook;

    public override bool SupportsFrictionless => true;

    public override Task<bool> IsAuthenticated => Task.FromResult(facebook is { IsInitialized: true, IsLoggedIn: true });

    public override Task<ChannelResult> Login() => ExecuteLogin(null);

    /// <summary>Never shows the network's own screen.</summary>
    public override async Task<ChannelResult> LoginFrictionless()
    {
        await Init(null);
        return await IsAuthenticated ? await ExecuteLogin(null) : ChannelResult.Error(new LoginChannelErrorInfo(LoginChannelFailure.Canceled));
    }

    /// <summary>Also succeeds when the network is slow to admit it.</summary>
    public override async Task<Result<LoginChannelErrorInfo>> Logout()
    {
        if (!facebook.IsInitialized)
        {
            Log<LoginChannelFacebook>.Trace("Not Initialized trying to init before logout");
            await Init(null);
            if (!facebook.IsInitialized)
            {
                Log<LoginChannelFacebook>.Error("Failed to init Facebook plugin");
                return Result<LoginChannelErrorInfo>.Error(new LoginChannelErrorInfo(LoginChannelFailure.Unknown));
            }
        }

        Log<LoginChannelFacebook>.Trace("Trying to logout from Facebook");
        if (facebook.IsLoggedIn)
        {
            facebook.Logout();
            await WaitForLogout();
        }

        return Result<LoginChannelErrorInfo>.Success();
    }

    public async Task<ChannelResult> ExecuteLogin(string? clientToken)
    {
        Log<LoginChannelFacebook>.Trace("LoginChannelFacebook.ExecuteLogin starts {0} a client token.", clientToken is null ? "without" : "with");
        await Init(clientToken);
        var result = await facebook.Login(settings.FacebookPermissions);
        return result switch
        {
            { Error: not null } => Refuse(LoginChannelFailure.Unknown),
            { Cancelled: true } => Refuse(LoginChannelFailure.Canceled),
            _ => ChannelResult.Success(new LoginCredentials(AuthenticationMethod, identifier: null, result.AccessToken?.TokenString)),
        };

        ChannelResult Refuse(LoginChannelFailure failure) =>
            ChannelResult.Error(new LoginChannelErrorInfo(failure, new LoginCredentials(AuthenticationMethod, identifier: null, secret: null)));
    }

    /// <summary>A failure shows where the network is used.</summary>
    private async Task Init(string? clientToken)
    {
        try
        {
            await facebook.Init(settings.FacebookAppId, clientToken);
        }
        catch (Exception exception)
        {
            Log<LoginChannelFacebook>.Error(exception, "facebook.Init() failed.");
        }
    }

    private async Task WaitForLogout()
    {
        for (var checks = 0; facebook.IsLoggedIn && checks < MaxLogoutChecks; checks++)
        {
            await TaskUtil.Delay(LogoutCheckInterval);
        }

        Log<LoginChannelFacebook>.Trace(facebook.IsLoggedIn ? "Facebook logged in After max attempts of delay logout" : "Facebook Logged out");
    }
}

public sealed class LoginChannelFacebookSettings
{
    private static readonly string[] DefaultPermissions = ["email"];

    public LoginChannelFacebookSettings(string? fbAppId, IEnumerable<string>? permissions, FacebookWrapperBase? facebookWrapper)
    {
        if (!Preconditions.NotNullOrEmpty(fbAppId))
        {
            Log<LoginChannelFacebookSettings>.Trace("Facebook AppId cannot be null");
            return;
        }

        (FacebookAppId, FacebookPermissions, FacebookWrapper) = (fbAppId, permissions ?? DefaultPermissions, facebookWrapper);
    }

    public string? FacebookAppId { get; }

    /// <summary>What the player is asked to share.</summary>
    public IEnumerable<string> FacebookPermissions { get; } = [];

    public FacebookWrapperBase? FacebookWrapper { get; }
}
