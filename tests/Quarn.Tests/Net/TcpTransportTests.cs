using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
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

    [Theory]
    [InlineData("localhost", true, "secret")]
    [InlineData("localhost", false, "")]
    [InlineData("127.0.0.1", true, "")]
    public async Task AnEncryptedConnectionTellsNothingToAStranger(string host, bool isKnown, string expected)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var certificate = MakeCertificate("localhost");
        var hearing = Hear(listener, certificate);
        var trust = new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, RevocationMode = X509RevocationMode.NoCheck };
        trust.CustomTrustStore.Add(certificate);

        using (var transport = new TlsTransportFactory(isKnown ? trust : null).CreateTransport())
        {
            var connected = await transport.Connect(host, ((IPEndPoint)listener.LocalEndpoint).Port);
            Assert.Equal((expected.Length > 0, expected.Length > 0), (connected.IsSuccessful, transport.Connected));
            Assert.Equal(expected.Length > 0, (await transport.Write("secret")).IsSuccessful);
        }

        Assert.Equal(expected, await hearing);
    }

    private static async Task<string> Hear(TcpListener listener, X509Certificate2 certificate)
    {
        using var peer = await listener.AcceptTcpClientAsync();
        using var stream = new SslStream(peer.GetStream());
        try
        {
            await stream.AuthenticateAsServerAsync(certificate);
            return await new StreamReader(stream).ReadToEndAsync();
        }
        catch (Exception exception) when (exception is IOException or System.Security.Authentication.AuthenticationException)
        {
            return "";
        }
    }

    private static X509Certificate2 MakeCertificate(string host)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest($"CN={host}", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName(host);
        request.CertificateExtensions.Add(names.Build());
        using var made = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        return X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pfx), null);
    }
}
