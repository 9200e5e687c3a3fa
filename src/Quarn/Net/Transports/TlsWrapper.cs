using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;

namespace Quarn.Core.Net;

/// <summary>Makes encrypted connections: nobody on the way can listen, or answer in the place of the host.</summary>
/// <param name="trust">By default what the system trusts.</param>
public sealed class TlsTransportFactory(X509ChainPolicy? trust = null) : TransportFactoryBase
{
    public override TransportBase CreateTransport() => TcpTransportFactory.CreateTransport(new TlsWrapperFactory(trust));
}

public sealed class TlsWrapperFactory(X509ChainPolicy? trust) : TcpWrapperFactoryBase
{
    public override TcpWrapperBase CreateNewTcpClient() => new TlsWrapper(trust);
}

public sealed class TlsWrapper(X509ChainPolicy? trust) : TcpWrapperBase
{
    private readonly TcpClient client = new();
    private volatile SslStream? stream;

    public override bool Connected => stream is not null && client.Connected;

    public override Stream GetStream() => stream ?? throw new InvalidOperationException("It is not connected.");

    public override IAsyncResult BeginConnect(string host, int port, AsyncCallback? requestCallback, object? state) =>
        TaskToAsyncResult.Begin(Connect(host, port), requestCallback, state);

    public override void EndConnect(IAsyncResult asyncResult) => TaskToAsyncResult.End(asyncResult);

    public override void Close()
    {
        client.Close();
        stream?.Dispose();
    }

    private async Task Connect(string host, int port)
    {
        await client.ConnectAsync(host, port).ConfigureAwait(false);
        var encrypted = new SslStream(client.GetStream());
        await encrypted.AuthenticateAsClientAsync(new SslClientAuthenticationOptions { TargetHost = host, CertificateChainPolicy = trust }).ConfigureAwait(false);
        stream = encrypted;
    }
}
