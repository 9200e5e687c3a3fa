using System.Net;
using System.Net.Sockets;
using System.Text;
using Quarn.Core.Net;

namespace Quarn.Tests.Net;

public sealed class TcpTransportTests
{
    [Fact]
    public async Task CarriesBytesInTheirOrderUntilEitherSideCloses()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var port = ((IPEndPoint)listener.LocalEndpoint).Port;
        using var transport = new TcpTransportFactory().CreateTransport();
        var buffer = new byte[8];

        Assert.True((await transport.Connect("127.0.0.1", port)).IsSuccessful && transport.Connected);
        using (var peer = await listener.AcceptTcpClientAsync())
        {
            await Task.WhenAll(transport.Write("one"), transport.Write("twö"), transport.Write("three"));
            var received = new byte[12];
            await peer.GetStream().ReadExactlyAsync(received);
            Assert.Equal("onetwöthree", Encoding.UTF8.GetString(received));

            await peer.GetStream().WriteAsync("ab"u8.ToArray());
            Assert.Equal((2, (byte)'a'), ((await transport.Read(buffer, 1, 7)).BytesRead, buffer[1]));
        }

        Assert.True(await transport.Read(buffer, 0, 8) is { IsSuccessful: true, BytesRead: 0 });
    }

    [Fact]
    public async Task FailsWithoutThrowingAndEndsAReadWhenDisposed()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var port = ((IPEndPoint)listener.LocalEndpoint).Port;
        var transport = new TcpTransport();
        Assert.False((await transport.Read(new byte[1], 0, 1)).IsSuccessful);
        await transport.Connect("127.0.0.1", port);
        listener.Stop();
        Assert.Equal($"Error connecting to 127.0.0.1:{port}", (await new TcpTransport().Connect("127.0.0.1", port)).ErrorInfo!.Message);

        var reading = transport.Read(new byte[1], 0, 1);
        transport.Dispose();

        Assert.Equal(0, (await reading).BytesRead);
        Assert.Equal("TcpTransport is disposed", (await transport.Write("x")).ErrorInfo!.Message);
        Assert.False(transport.Connected);
    }
}
