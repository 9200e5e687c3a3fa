namespace Quarn.Qdk.Services.Vantle;

/// <summary>A lasting connection on which the services speak first. Use it on the main thread, where its events come too.</summary>
public abstract class VantleClientBase : DisposableBase
{
    /// <summary>No further attempt follows.</summary>
    public abstract event EventHandler? ConnectionPermanentlyFailed;

    /// <summary>Raised again after each loss of the connection: what others sent meanwhile didn't arrive, so ask for it.</summary>
    public abstract event EventHandler<SessionEstablishedEventArgs>? SessionEstablished;

    public abstract event EventHandler<VantleErrorEventArgs>? EstablishingSessionFailed;

    public abstract event EventHandler? PongReceived;

    public abstract event EventHandler<VantleErrorEventArgs>? ErrorReceived;

    public abstract event EventHandler<StateChangeEventArgs>? StateChanged;

    public abstract bool Connect();

    public abstract bool Reconnect();

    /// <summary>Drops the connection in the next frame. A new one and its session follow by themselves.</summary>
    public abstract void ForceReconnect();

    /// <summary>For good, until the next <see cref="Connect"/> or <see cref="EstablishSession(string?)"/>.</summary>
    public abstract void Disconnect();

    public abstract void HandleAppPause(bool pause);

    /// <summary>One handler takes the messages of a service. Set it before the first connection.</summary>
    public abstract void SetHandler(string serviceName, Action<string> handler);

    public abstract void RemoveHandler(string serviceName);

    public abstract bool IsConnected();

    /// <summary>Stays true while a lost connection is made anew.</summary>
    public abstract bool IsAuthenticated();

    /// <summary>Ends with the first session.</summary>
    public abstract Task WaitForSessionEstablished();

    /// <summary>Connects, if need be, and keeps a session of the player from now on.</summary>
    public abstract bool EstablishSession(string? accessToken, int snid, string? appId);

    /// <param name="accessToken">With the network and the application already in it.</param>
    public abstract bool EstablishSession(string? accessToken);

    /// <summary>Tokens end. An open session goes on, and the next one of the same player begins with this one.</summary>
    public abstract void RenewToken(string? accessToken, int snid, string? appId);
}
