using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>
/// Keeps a session on a line transport: asks for signs of life, notices silence, connects again, and opens the session anew. Here is what
/// callers ask for, and when the connection changes.
/// </summary>
public sealed partial class VantleClient : VantleClientBase
{
    private readonly TransportBase transport;
    private readonly VantleSettings settings;
    private readonly IHeartBeat? heartBeat;
    private readonly TaskCompletionSource<bool> firstSession = new();
    private readonly Dictionary<string, Action<string>> handlers = [];
    private readonly HashSet<string> handlersReportedError = [];

    private string? accessToken;
    private bool isAuthenticated;
    private bool isTokenRefused;
    private bool reestablishingSession;
    private int reestablishSessionAttemptsCount;

    /// <summary>Silence counts.</summary>
    private bool monitor;
    private bool disconnectionWanted;
    private bool forceDisconnectWanted;
    private DateTime lastMessageReceived;
    private DateTime lastPingSent;

    /// <summary>Null when no reconnection is due.</summary>
    private TimeSpan? reconnectionDelay;
    private DateTime disconnectedAt;
    private int reconnectionAttempts;
    private TimeSpan previousDelay;
    private bool isDisposed;

    public VantleClient(TransportBase transport, ThreadDispatcherBase threadDispatcher, VantleSettings settings)
    {
        (this.transport, this.settings) = (transport, settings);
        transport.StateChanged += HandleStateChange;
        transport.MessageReceived += ProcessMessage;
        heartBeat = threadDispatcher.GenerateHeartBeat();
        if (heartBeat is not null)
        {
            heartBeat.HeartBeat += Beat;
        }
    }

    public override event EventHandler? ConnectionPermanentlyFailed;

    public override event EventHandler<SessionEstablishedEventArgs>? SessionEstablished;

    public override event EventHandler<VantleErrorEventArgs>? EstablishingSessionFailed;

    public override event EventHandler? PongReceived;

    public override event EventHandler<VantleErrorEventArgs>? ErrorReceived;

    public override event EventHandler<StateChangeEventArgs>? StateChanged;

    private static LoggerBase Logger => Log<VantleClient>.Instance;

    private bool IsUsable => Preconditions.False(isDisposed, "VantleClient object is disposed.");

    public override bool EstablishSession(string? accessToken, int snid, string? appId)
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(accessToken, "accessToken");
        checks.NotNullOrEmpty(appId, "appId");
        return checks.IsSuccessful && EstablishSession(Join(accessToken, snid, appId));
    }

    public override bool EstablishSession(string? accessToken)
    {
        if (!IsUsable)
        {
            return false;
        }

        this.accessToken = accessToken;
        switch (transport.State)
        {
            case State.Connecting:
                break;
            case State.Connected:
                OpenSession();
                break;
            default:
                Connect();
                break;
        }

        return true;
    }

    public override void RenewToken(string? accessToken, int snid, string? appId)
    {
        this.accessToken = Join(accessToken, snid, appId);
        if (isTokenRefused)
        {
            EstablishSession(this.accessToken);
        }
    }

    public override bool Connect() => BeginToConnect(transport.Connect);

    public override bool Reconnect() => BeginToConnect(transport.Reconnect);

    public override void ForceReconnect() => forceDisconnectWanted = IsUsable;

    public override void Disconnect()
    {
        if (IsUsable)
        {
            (disconnectionWanted, reconnectionDelay) = (true, null);
            DropConnection();
        }
    }

    public override void HandleAppPause(bool pause)
    {
        if (!IsUsable)
        {
            return;
        }

        Log<VantleClient>.Info("App {0}.", pause ? "paused" : "resumed");
        if (!pause && transport.State == State.Connected)
        {
            Ping(TimeUtil.CurrentDateTime());
        }
    }

    public override void SetHandler(string serviceName, Action<string> handler)
    {
        if (!IsUsable)
        {
            return;
        }

        if (monitor)
        {
            Log<VantleClient>.Warn(
                "Registering handler for serviceName={0} after message processing started. Messages of this may have already been dropped.", serviceName);
        }

        if (!handlers.TryAdd(serviceName, handler))
        {
            Log<VantleClient>.Error("Handler for serviceName={0} already exists. New handler not registered", serviceName);
        }
    }

    public override void RemoveHandler(string serviceName)
    {
        // The container may dispose the client first.
        if (!isDisposed && !handlers.Remove(serviceName))
        {
            Log<VantleClient>.Warn("No handler to remove from serviceName={0}", serviceName);
        }
    }

    public override bool IsConnected() => IsUsable && transport.State == State.Connected;

    public override bool IsAuthenticated() => IsUsable && isAuthenticated;

    public override Task WaitForSessionEstablished() => firstSession.Task;

    protected override void Dispose(bool disposing)
    {
        if (isDisposed || !disposing)
        {
            return;
        }

        isDisposed = true;
        monitor = false;
        handlers.Clear();
        if (heartBeat is not null)
        {
            heartBeat.HeartBeat -= Beat;
        }

        transport.StateChanged -= HandleStateChange;
        transport.MessageReceived -= ProcessMessage;
        transport.Dispose();
    }

    private static string Join(string? accessToken, int snid, string? appId) =>
        string.Create(CultureInfo.InvariantCulture, $"nat|{snid}|{appId}|{accessToken}");

    /// <summary>A clock that was set back would make a stamp wait for its time to come again.</summary>
    private static TimeSpan Since(ref DateTime stamp, DateTime now)
    {
        stamp = stamp > now ? now : stamp;
        return now - stamp;
    }

    private bool BeginToConnect(Func<bool> connect)
    {
        var state = transport.State;
        if (!IsUsable || !Preconditions.True(state == State.Disconnected, "Transport's state was \"{0}\" but expected \"{1}\"", state, State.Disconnected))
        {
            return false;
        }

        (reconnectionDelay, disconnectionWanted, forceDisconnectWanted) = (null, false, false);
        (monitor, lastMessageReceived) = (true, TimeUtil.CurrentDateTime());
        return connect();
    }

    private void DropConnection()
    {
        monitor = false;
        if (transport.State is State.Connecting or State.Connected)
        {
            transport.Disconnect();
        }
    }

    private void Beat()
    {
        var now = TimeUtil.CurrentDateTime();
        if (reconnectionDelay is { } delay)
        {
            // A clock that was set back means now.
            if (now < disconnectedAt || now - disconnectedAt >= delay)
            {
                reconnectionDelay = null;
                reconnectionAttempts++;
                Reconnect();
            }

            return;
        }

        if (!monitor)
        {
            return;
        }

        var silence = Since(ref lastMessageReceived, now);
        if (silence >= settings.PingTimeout && Since(ref lastPingSent, now) >= settings.PingInterval && transport.State == State.Connected)
        {
            Ping(now);
        }

        if (silence >= settings.ServiceTimeout || forceDisconnectWanted)
        {
            forceDisconnectWanted = false;
            DropConnection();
        }
    }

    private void Ping(DateTime now)
    {
        lastPingSent = now;
        Send("5 ping");
    }

    private void HandleStateChange(object? sender, StateChangeEventArgs args)
    {
        Log<VantleClient>.Trace("Handle state change - {0}", args.State);
        if (args.State == State.Connected)
        {
            (lastPingSent, reconnectionAttempts) = (TimeUtil.CurrentDateTime(), 0);
            if (accessToken is not null)
            {
                OpenSession();
            }
        }
        else if (args.State == State.Disconnected && !disconnectionWanted)
        {
            ScheduleReconnection();
        }

        StateChanged.SafeInvoke(Logger, sender, args);
    }

    /// <summary>The first attempt after a loss comes at once.</summary>
    private void ScheduleReconnection()
    {
        if (settings.MaxReconnectionAttempts != VantleSettings.UnlimitedRetryAttempts && reconnectionAttempts >= settings.MaxReconnectionAttempts)
        {
            Log<VantleClient>.Info("Cannot establish connection with server in {0} attempts.", reconnectionAttempts);
            monitor = false;
            ConnectionPermanentlyFailed.SafeInvoke(Logger, this, EventArgs.Empty);
            return;
        }

        if (reconnectionAttempts > 0)
        {
            previousDelay = settings.GetReconnectionDelay(reconnectionAttempts, previousDelay);
        }

        (disconnectedAt, reconnectionDelay) = (TimeUtil.CurrentDateTime(), reconnectionAttempts > 0 ? previousDelay : TimeSpan.Zero);
    }
}
