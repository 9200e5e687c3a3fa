using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>The states of a transport, and the one queue of its events.</summary>
/// <typeparam name="TSocket">A connection. What comes from one that was given up meanwhile is dropped.</typeparam>
public abstract class TransportCommon<TSocket>(ThreadDispatcherBase threadDispatcher) : TransportBase
    where TSocket : class, IDisposable
{
    private readonly Lock stateLock = new();
    private readonly Queue<Action> events = [];
    private State state;
    private TSocket? socket;
    private bool isRaising;
    private bool isDisposed;

    public override event EventHandler<StateChangeEventArgs>? StateChanged;

    public override event EventHandler<MessageEventArgs>? MessageReceived;

    public override State State
    {
        get
        {
            lock (stateLock)
            {
                return IsUsable ? state : State.Disconnected;
            }
        }
    }

    private bool IsUsable => Preconditions.False(isDisposed, "{0} object is disposed", GetType().Name);

    public override bool Connect()
    {
        TSocket next;
        lock (stateLock)
        {
            if (!IsUsable || !Transition(State.Disconnected, State.Connecting))
            {
                return false;
            }

            socket = next = CreateSocket();
        }

        RaiseEvents();
        Start(next);
        return true;
    }

    public override bool Reconnect() => Connect();

    public override void Disconnect()
    {
        lock (stateLock)
        {
            if (isDisposed)
            {
                return;
            }

            if (state == State.Disconnected)
            {
                Log<TransportBase>.Info("Attempted to disconnect while already disconnected");
                return;
            }
        }

        End(null);
    }

    public override void Send(string msg)
    {
        TSocket? current;
        lock (stateLock)
        {
            current = IsUsable && state == State.Connected ? socket : null;
        }

        if (current is null)
        {
            Log<TransportBase>.Warn("Attempting to send a message while disconnected.");
            return;
        }

        Write(current, msg);
    }

    protected abstract TSocket CreateSocket();

    /// <summary>Begins to connect. Ends at once; <see cref="Open"/>, <see cref="Receive"/> and <see cref="End"/> tell what becomes of it.</summary>
    protected abstract void Start(TSocket started);

    protected abstract void Write(TSocket current, string msg);

    protected abstract bool IsOpen(TSocket current);

    protected virtual void Close(TSocket ended) => ended.Dispose();

    /// <summary>The connection is there. False when nobody wants it any more.</summary>
    protected bool Open(TSocket opened)
    {
        bool isWanted;
        lock (stateLock)
        {
            isWanted = socket == opened && Transition(State.Connecting, State.Connected);
        }

        RaiseEvents();
        return isWanted;
    }

    /// <summary>False when the connection was given up.</summary>
    protected bool Receive(TSocket source, string line)
    {
        lock (stateLock)
        {
            if (socket != source || state != State.Connected)
            {
                return false;
            }

            events.Enqueue(() => MessageReceived.SafeInvoke(Log<TransportBase>.Instance, this, new MessageEventArgs(line)));
        }

        RaiseEvents();
        return true;
    }

    /// <param name="ended">Null for the current connection, whichever it is.</param>
    protected void End(TSocket? ended)
    {
        TSocket? current;
        lock (stateLock)
        {
            current = socket;
            if (ended is null || ended == current)
            {
                // An open connection is closed, a broken one is only gone.
                if (state == State.Connected && current is not null && IsOpen(current))
                {
                    Transition(State.Connected, State.Disconnecting);
                }

                (socket, ended) = (null, current);
                Transition(state, State.Disconnected);
            }
        }

        if (ended is not null)
        {
            Close(ended);
        }

        RaiseEvents();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && !isDisposed)
        {
            End(null);
            isDisposed = true;
        }
    }

    private bool Transition(State expected, State next)
    {
        if (state != expected)
        {
            Log<TransportBase>.Error("Attempted to transition from {0} to {1} with invalid existing state of {2}", expected, next, state);
            return false;
        }

        if (state != next)
        {
            state = next;
            events.Enqueue(() => StateChanged.SafeInvoke(Log<TransportBase>.Instance, this, new StateChangeEventArgs(next)));
        }

        return true;
    }

    // The dispatcher runs at once what comes from its own thread. Without a queue, that would overtake what other threads told it before.
    private void RaiseEvents()
    {
        lock (stateLock)
        {
            if (events.Count == 0)
            {
                return;
            }
        }

        threadDispatcher.Invoke(() =>
        {
            lock (stateLock)
            {
                if (isRaising)
                {
                    return;
                }

                isRaising = true;
            }

            while (TakeEvent() is { } raise)
            {
                raise();
            }
        });
    }

    private Action? TakeEvent()
    {
        lock (stateLock)
        {
            isRaising = events.TryDequeue(out var next);
            return next;
        }
    }
}
