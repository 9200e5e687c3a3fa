using System.Net.Sockets;

namespace Quarn.Core.Net;

/// <summary>What a transport needs of a TCP client, so that another one can take the place of the runtime's.</summary>
public abstract class TcpWrapperBase
{
    public abstract bool Connected { get; }

    /// <summary>Throws before it is connected.</summary>
    public abstract Stream GetStream();

    public abstract IAsyncResult BeginConnect(string host, int port, AsyncCallback? requestCallback, object? state);

    /// <summary>Throws what kept the connection from being made.</summary>
    public abstract void EndConnect(IAsyncResult asyncResult);

    public abstract void Close();
}

public abstract class TcpWrapperFactoryBase : DisposableBase
{
    public abstract TcpWrapperBase CreateNewTcpClient();
}

public sealed class TcpWrapperFactory : TcpWrapperFactoryBase
{
    public override TcpWrapperBase CreateNewTcpClient() => new TcpWrapper();
}

public sealed class TcpWrapper : TcpWrapperBase
{
    private readonly TcpClient _tcpClient = new();

    public override bool Connected => _tcpClient.Connected;

    public override Stream GetStream() => _tcpClient.GetStream();

    public override IAsyncResult BeginConnect(string host, int port, AsyncCallback? requestCallback, object? state) =>
        _tcpClient.BeginConnect(host, port, requestCallback, state);

    public override void EndConnect(IAsyncResult asyncResult) => _tcpClient.EndConnect(asyncResult);

    public override void Close() => _tcpClient.Close();
}
