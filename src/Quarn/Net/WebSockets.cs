using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;

namespace Quarn.Core.WebSocket;

// No websocket library comes with the game: a socket can be made and asked to connect, and then stays connecting for ever.
// The realtime channel goes over TCP.

public enum ReadyState : ushort
{
    Connecting = 0,
    Open = 1,
    Closing = 2,
    Closed = 3,
}

public sealed class WebSocketOpenEventArgs : EventArgs;

public sealed class WebSocketErrorEventArgs : EventArgs;

/// <summary>A text or a byte array.</summary>
public sealed class WebSocketMessageEventArgs(object data) : EventArgs
{
    public object Data { get; } = data;
}

public sealed class WebSocketCloseEventArgs(ushort code, string reason, bool wasClean) : EventArgs
{
    public ushort Code { get; } = code;

    public string Reason { get; } = reason;

    public bool WasClean { get; } = wasClean;
}

/// <summary>A connection that carries whole messages.</summary>
public abstract class WebSocketBase : DisposableBase
{
    public event EventHandler<WebSocketOpenEventArgs>? OnOpen;

    public event EventHandler<WebSocketMessageEventArgs>? OnMessage;

    public event EventHandler<WebSocketCloseEventArgs>? OnClose;

    public event EventHandler<WebSocketErrorEventArgs>? OnError;

    public abstract ReadyState ReadyState { get; }

    public abstract void Connect(Uri? url, string[]? protocols);

    public abstract void Send(string data);

    public abstract void Send(byte[] data);

    public abstract void Close(ushort code, string reason);

    protected void FireOnOpen(WebSocketOpenEventArgs args) => OnOpen?.Invoke(this, args);

    protected void FireOnMessage(WebSocketMessageEventArgs args) => OnMessage?.Invoke(this, args);

    protected void FireOnClose(WebSocketCloseEventArgs args) => OnClose?.Invoke(this, args);

    protected void FireOnError(WebSocketErrorEventArgs args) => OnError?.Invoke(this, args);
}

public abstract class WebSocketFactoryBase
{
    public WebSocketBase New() => CreateWebSocket();

    protected abstract WebSocketBase CreateWebSocket();
}

public sealed class WebSocketFactory : WebSocketFactoryBase
{
    protected override WebSocketBase CreateWebSocket() => new WebSocketSharpWrapper();
}

public sealed class WebSocketSharpWrapper : WebSocketBase
{
    private bool hasSocket;

    public override ReadyState ReadyState => HasSocket() ? ReadyState.Connecting : ReadyState.Closed;

    public override void Connect(Uri? url, string[]? protocols)
    {
        if (Preconditions.NotNull(url, "url") && Preconditions.NotNull(protocols, "protocols"))
        {
            Log<WebSocketSharpWrapper>.Trace("Connect url {0}", url);
            hasSocket = true;
        }
    }

    public override void Send(string data)
    {
        if (HasSocket())
        {
            Log<WebSocketSharpWrapper>.Trace("Send string length {0}", data.Length);
        }
    }

    public override void Send(byte[] data) => Log<WebSocketSharpWrapper>.Trace("Sending byte[] length {0}", data.Length);

    public override void Close(ushort code, string reason)
    {
        if (HasSocket())
        {
            Log<WebSocketSharpWrapper>.Trace("Close {0}, {1}", code, reason);
        }
    }

    protected override void Dispose(bool disposing)
    {
        Log<WebSocketSharpWrapper>.Trace("Dispose");
        hasSocket = false;
    }

    private bool HasSocket() => Preconditions.True(hasSocket, "websocket");
}

public sealed class WebSocketTestFactory : WebSocketFactoryBase
{
    protected override WebSocketBase CreateWebSocket() => new WebSocketSharpWrapperNoOp();
}

/// <summary>For tests: opens at once, and sends every message back.</summary>
public sealed class WebSocketSharpWrapperNoOp : WebSocketBase
{
    private ReadyState state = ReadyState.Closed;

    public override ReadyState ReadyState => state;

    public override void Connect(Uri? url, string[]? protocols)
    {
        if (Preconditions.NotNull(url, "url") && Preconditions.NotNull(protocols, "protocols"))
        {
            Log<WebSocketSharpWrapperNoOp>.Trace("Connect url {0}", url);
            state = ReadyState.Open;
            Task.Run(() => FireOnOpen(new WebSocketOpenEventArgs()));
        }
    }

    /// <summary>The text ERROR comes back as one.</summary>
    public override void Send(string data)
    {
        if (data.Equals("ERROR", StringComparison.OrdinalIgnoreCase))
        {
            FireOnError(new WebSocketErrorEventArgs());
        }
        else
        {
            FireOnMessage(new WebSocketMessageEventArgs(data));
        }
    }

    public override void Send(byte[] data) => FireOnMessage(new WebSocketMessageEventArgs(data));

    public override void Close(ushort code, string reason)
    {
        state = ReadyState.Closed;
        FireOnClose(new WebSocketCloseEventArgs(code, reason, wasClean: true));
    }
}

public sealed class QdkDependencyCoreWebSocket : Qdk.Dependency
{
    public override void Init(Qdk.Builder qdkBuilder) => qdkBuilder.SetFactory<WebSocketFactoryBase>(static _ => new WebSocketFactory());
}
