namespace Quarn.Payments.IAP;

/// <summary>Decides how purchases in the simulated store end.</summary>
public interface ISimulatorStoreController
{
    Task<SimulatorPurchaseConfig> OnPurchase(PurchaseRequest request, AdditionalPurchaseParams? prePurchaseParams);
}
