namespace Quarn.Qdk.Services.Common;

/// <summary>The client through which every call to the online services goes.</summary>
public abstract class ServiceClientBase
{
    /// <summary>Whether the client holds a player's session with a token.</summary>
    public abstract bool HasUserAuth { get; }

    /// <summary>Whether the client calls as a service, on behalf of players that the call names.</summary>
    public abstract bool HasInternalAuth { get; }
}
