namespace Quarn.Core.Net;

/// <summary>Where the online services are. The address is a setting of the installation and never part of the program.</summary>
public static class ServiceAddress
{
    public const string EnvironmentVariable = "SPIREFOLD_SERVICE_URL";

    // No such host can exist, so calls without a configured address end like calls without a network.
    private const string Nowhere = "https://services.invalid/";

    private static string? configured = Environment.GetEnvironmentVariable(EnvironmentVariable);

    public static bool IsConfigured => !string.IsNullOrEmpty(configured);

    /// <summary>Ends in a slash: paths are appended as they are.</summary>
    public static string Url
    {
        get => IsConfigured ? configured!.TrimEnd('/') + "/" : Nowhere;
        set => configured = value;
    }

    public static string Host => new Uri(Url).Host;
}
