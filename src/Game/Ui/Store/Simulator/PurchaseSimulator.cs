using Quarn.Core;
using Quarn.Core.Platform;
using Quarn.Payments.IAP;
using Quarn.Payments.IAP.Impl;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// For developers: purchases for real money without any money. The setting PURCHASE_SIMULATOR opens it; then the store shows what players
/// of other platforms can buy, and asks how each purchase is to end.
/// </summary>
public static class PurchaseSimulator
{
    private static readonly PerHost<bool> isOn = new(static () => BuildSettings.GetNumber("PURCHASE_SIMULATOR") != 0);

    public static bool IsOn
    {
        get => isOn.Value;
        set => isOn.Value = value;
    }

    /// <summary>What the services inside of the program sell; null when nobody buys.</summary>
    public static LocalShop? OpenShop() => IsOn
        ? new LocalShop(
            InAppPurchaser.FindResource("IAP/SIMULATOR") ?? "",
            QuarnConstants.IapClientKey,
            static receipt => receipt.Store == InAppPurchaseSettings.GetStoreName(Store.Simulator) ? new StoreSale(null) : null)
        : null;

    public static void Register(Qdk.Builder qdkBuilder)
    {
        qdkBuilder.Set<InAppPurchaseSettings>(new SimulatorSettings(ClientPackages.CreatePurchaseSettings(new SimulatorStoreControllerGame())));
        qdkBuilder.Register<QdkDependencyPaymentsIapEngine>();
    }

    /// <summary>No device has such a store, so no device chooses it.</summary>
    private sealed record SimulatorSettings : InAppPurchaseSettings
    {
        public SimulatorSettings(InAppPurchaseSettings settings)
            : base(settings)
        {
        }

        public override Store DetermineStore() => Store.Simulator;
    }
}
