using Quarn.Payments.IAP;

namespace Spirefold;

/// <summary>Names the store that handles purchases on this device. The settings decide, so that the simulated one has its own name.</summary>
public static class ActiveStoreHelper
{
    public static Store DetermineStore(InAppPurchaseSettings iapSettings) => iapSettings.DetermineStore();

    public static string GetActiveStoreName(InAppPurchaseSettings iapSettings) => InAppPurchaseSettings.GetStoreName(DetermineStore(iapSettings));
}
