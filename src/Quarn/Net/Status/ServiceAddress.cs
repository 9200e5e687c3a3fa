using Quarn.Core.Platform;

namespace Quarn.Core.Net;

/// <summary>Where the online services are: the setting SERVICE_URL.</summary>
public static class ServiceAddress
{
    // No such host can exist, so that calls without a configured address end like calls without a network.
    private const string Nowhere = "https://services.invalid/";

    private static readonly string? Configured = BuildSettings.Get("SERVICE_URL");

    public static bool IsConfigured => Configured is not null;

    /// <summary>False for a setting that is no web address, such as one without http://. Nothing can begin with it.</summary>
    public static bool IsUsable => Uri.TryCreate(Url, UriKind.Absolute, out var address) && address is { Scheme: "http" or "https", Host.Length: > 0 };

    /// <summary>Whoever listens on the way to it learns nothing: it is encrypted, or doesn't leave this computer.</summary>
    public static bool IsPrivate => new Uri(Url) is { Scheme: "https" } or { IsLoopback: true };

    /// <summary>Ends in a slash: paths are appended as they are.</summary>
    public static string Url => Configured is null ? Nowhere : Configured.TrimEnd('/') + "/";

    public static string Host => new Uri(Url).Host;

    /// <summary>Where an online check finds somebody: the address's own port, where it names one.</summary>
    public static int CheckPort => new Uri(Url) is { IsDefaultPort: false } address ? address.Port : 80;
}
