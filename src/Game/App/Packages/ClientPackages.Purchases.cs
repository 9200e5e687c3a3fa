using Quarn.Payments.IAP;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class ClientPackages
{
    /// <summary>How the game buys where there is an app store.</summary>
    /// <param name="simulator">Decides in the simulated store.</param>
    public static InAppPurchaseSettings CreatePurchaseSettings(ISimulatorStoreController simulator) => new InAppPurchaseSettings.Builder
    {
        SimulatorStoreController = simulator,
        ClientSharedKey = QuarnConstants.IapClientKey,
        GameVersion = Device.ApplicationVersion,
        GooglePublicKey = QuarnConstants.GooglePublicKey,
        QuarnAppId = QuarnConstants.AppId,
        FacebookAppId = QuarnConstants.FacebookAppId,
        CatalogHost = Quarn.Core.Net.ServiceAddress.Host,
        CatalogMaxRetries = 2,
        CatalogRetryInitialDelay = TimeSpan.FromSeconds(20),
        RefreshCatalogDelay = TimeSpan.FromHours(2),
    }.Build();
}
