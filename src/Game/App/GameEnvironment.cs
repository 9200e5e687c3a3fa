using Quarn.Core.Platform;
using Quarn.Qdk.Services.Oxa;

namespace Spirefold;

/// <summary>The constants that tie the game to one environment of its online services.</summary>
public sealed record GameEnvironment(
    string Name,
    string Define,
    string BaseEndpointUrl,
    string BundleId,
    long QuarnAppId,
    string QuarnIapClientKey,
    OXAEnvironment QuarnOxaEnvironment,
    long FacebookAppId,
    string FacebookAppNamespace)
{
    public static GameEnvironment Production { get; } = new(
        "Production",
        "PRODUCTION",
        "spirefold-prod",
        "com.ferncroft.lunvane",
        BuildSettings.GetNumber("APP_ID"),
        BuildSettings.Get("IAP_CLIENT_KEY") ?? "",
        OXAEnvironment.Production,
        BuildSettings.GetNumber("SOCIAL_APP_ID"),
        "block-haven");

    public static GameEnvironment Current => Production;

    /// <summary>Leaves out the key, which must not reach a log.</summary>
    public override string ToString() => Name;
}
