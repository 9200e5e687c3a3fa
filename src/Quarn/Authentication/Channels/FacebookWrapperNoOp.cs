using Quarn.Core.QLogger;

namespace Quarn.Authentication;

/// <summary>For a program that was built without the social network.</summary>
public sealed class FacebookWrapperNoOp : FacebookWrapperBase
{
    public override bool IsInitialized => false;

    public override bool IsLoggedIn => false;

    public override FacebookAccessToken? CurrentAccessToken => null;

    public override Task Init(string? appId, string? clientToken)
    {
        Log<FacebookWrapperNoOp>.Warn("FacebookWrapperNoOp.Init() called.");
        return Task.CompletedTask;
    }

    public override Task<FacebookLoginResult> Login(IEnumerable<string> permissions)
    {
        Log<FacebookWrapperNoOp>.Warn("FacebookWrapperNoOp.Login() called.");
        return Task.FromResult(new FacebookLoginResult(
            CurrentAccessToken, "You cannot use FacebookWrapper in this mode.", new Dictionary<string, object?>()));
    }

    public override void Logout()
    {
    }
}
