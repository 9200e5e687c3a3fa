using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>A network elsewhere whose members can sign in here.</summary>
public abstract class LoginChannelBase
{
    public abstract AuthenticationMethod AuthenticationMethod { get; }

    /// <summary>Can tell who the player is without asking.</summary>
    public abstract bool SupportsFrictionless { get; }

    /// <summary>Whether the player is signed in there.</summary>
    public abstract Task<bool> IsAuthenticated { get; }

    /// <summary>May ask the player.</summary>
    public abstract Task<Result<LoginCredentials, LoginChannelErrorInfo>> Login();

    public abstract Task<Result<LoginCredentials, LoginChannelErrorInfo>> LoginFrictionless();

    public abstract Task<Result<LoginChannelErrorInfo>> Logout();
}

public sealed record LoginChannelErrorInfo(LoginChannelFailure LoginChannelFailure, LoginCredentials? LoginCredentials = null);

public enum LoginChannelFailure
{
    Unknown = 0,
    Canceled = 1,
    NotImplemented = 2,
    ResponseParsing = 3,
    NotSupported = 4,
}

/// <summary>Those that the program has.</summary>
public sealed class LoginChannels : List<LoginChannelBase>
{
    public LoginChannels()
    {
    }

    public LoginChannels(IEnumerable<LoginChannelBase> channels)
        : base(channels)
    {
    }
}
