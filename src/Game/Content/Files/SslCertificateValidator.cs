using System.Net.Security;
using System.Security.Cryptography.X509Certificates;

namespace Spirefold;

/// <summary>
/// Accepts a content host's certificate that the system refuses, when it is pinned itself, or when its only fault is that the system does not know
/// a pinned issuer. A wrong name or a broken signature stays a fault.
/// </summary>
public sealed class SslCertificateValidator(DlcFrameworkConfig config)
{
    private const X509ChainStatusFlags UnknownIssuer = X509ChainStatusFlags.UntrustedRoot | X509ChainStatusFlags.PartialChain;

    public bool ValidateCertificate(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors sslPolicyErrors)
    {
        if (sslPolicyErrors == SslPolicyErrors.None || IsPinned(certificate) || HasPinnedIssuer(chain, sslPolicyErrors))
        {
            return true;
        }

        config.Logger.Error("SslCertificateValidator rejected certificate: {0}", certificate?.Subject);
        return false;
    }

    private bool IsPinned(X509Certificate? certificate) => certificate is not null && config.TrustedCertificateHashes.Contains(certificate.GetCertHashString());

    private bool HasPinnedIssuer(X509Chain? chain, SslPolicyErrors errors) =>
        chain is not null
        && errors == SslPolicyErrors.RemoteCertificateChainErrors
        && chain.ChainStatus.All(static status => (status.Status & ~UnknownIssuer) == 0)
        && chain.ChainElements.Any(element => IsPinned(element.Certificate));
}
