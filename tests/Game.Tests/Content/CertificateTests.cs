/*
 * Checks when SslCertificateValidator accepts a server certificate. The constructor makes a
 * self-signed issuer; each case signs a host certificate with it, builds a chain, pins the hash of
 * the host, of the issuer or of neither, and passes in the policy errors that the TLS layer would
 * report.
 */
using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Game.Tests.Content;

/// <summary>A content host with a certificate that the system doesn't know.</summary>
public sealed class CertificateTests : IDisposable
{
    private static readonly DateTimeOffset Yesterday = DateTimeOffset.UtcNow.AddDays(-1);

    private readonly DlcFrameworkConfig config = new();
    private readonly RSA issuerKey = RSA.Create(2048);
    private readonly X509Certificate2 issuer;

    public CertificateTests()
    {
        var request = new CertificateRequest("CN=issuer", issuerKey, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        // Without the authority flag, CertificateRequest.Create would refuse this certificate as
        // an issuer.
        request.CertificateExtensions.Add(new X509BasicConstraintsExtension(certificateAuthority: true, false, 0, critical: true));
        issuer = request.CreateSelfSigned(Yesterday, Yesterday.AddYears(1));
    }

    public void Dispose()
    {
        issuer.Dispose();
        issuerKey.Dispose();
        config.Dispose();
    }

    /// <summary>
    /// Pinning makes up for an unknown chain only. With the issuer pinned, a wrong host name still
    /// fails, and so does a host certificate of 0.5 days, which began yesterday and ended half a
    /// day ago.
    /// </summary>
    [Theory]
    [InlineData("nobody", 300, SslPolicyErrors.None, true)]
    [InlineData("nobody", 300, SslPolicyErrors.RemoteCertificateChainErrors, false)]
    [InlineData("host", 300, SslPolicyErrors.RemoteCertificateChainErrors, true)]
    [InlineData("issuer", 300, SslPolicyErrors.RemoteCertificateChainErrors, true)]
    [InlineData("issuer", 300, SslPolicyErrors.RemoteCertificateChainErrors | SslPolicyErrors.RemoteCertificateNameMismatch, false)]
    [InlineData("issuer", 0.5, SslPolicyErrors.RemoteCertificateChainErrors, false)]
    public void OnlyAPinnedHostOrOneOfAPinnedIssuerIsTrusted(string pinned, double days, SslPolicyErrors errors, bool isTrusted)
    {
        using var hostKey = RSA.Create(2048);
        using var host = new CertificateRequest("CN=host", hostKey, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .Create(issuer, Yesterday, Yesterday.AddDays(days), [1, 2, 3]);
        using var chain = new X509Chain();
        chain.ChainPolicy.RevocationMode = X509RevocationMode.NoCheck;
        // Lets the chain find the issuer without trusting it, so the issuer's hash can be
        // compared.
        chain.ChainPolicy.ExtraStore.Add(issuer);
        // The result is not needed: the chain's elements and status are filled in even when the
        // build fails.
        chain.Build(host);
        config.TrustedCertificateHashes.UnionWith(pinned switch { "host" => [host.GetCertHashString()], "issuer" => [issuer.GetCertHashString()], _ => [] });

        Assert.Equal(isTrusted, new SslCertificateValidator(config).ValidateCertificate(this, host, chain, errors));
    }
}
