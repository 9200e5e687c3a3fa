using Quarn.Core.Net;

namespace Quarn.Qdk.Services.Common;

// What the service library offers beside the container's own package. The game uses none of it.

/// <summary>A service client for a program without a container.</summary>
public sealed class ServicesCommonPackage(NetPackageBase net, ServicesSettings settings) : ServicesCommonPackageBase
{
    public override ServicesSettings Settings { get; } = settings;

    public override ServiceClientBase Client { get; } = new ServiceClient(net.WebClient, settings);

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            Client.Dispose();
        }
    }
}

public sealed class ServiceException(string category, string msg, IReadOnlyDictionary<string, string> responseHeaders)
    : Exception($"Service error: {category} - {msg}")
{
    public string ServiceMessage { get; } = msg;

    public string ErrorCategory { get; } = category;

    public IReadOnlyDictionary<string, string> ResponseHeaders { get; } = responseHeaders;
}
