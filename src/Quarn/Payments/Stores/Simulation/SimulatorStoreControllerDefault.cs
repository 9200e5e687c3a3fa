/*
 * Answers with an already completed task, without reading the request, so no purchase is delayed
 * and none loses its metadata.
 */
namespace Quarn.Payments.IAP;

/// <summary>Every purchase succeeds.</summary>
public sealed class SimulatorStoreControllerDefault : ISimulatorStoreController
{
    public Task<SimulatorPurchaseConfig> OnPurchase(PurchaseRequest request, AdditionalPurchaseParams? prePurchaseParams) =>
        Task.FromResult(new SimulatorPurchaseConfig(SimulatorPurchaseStatus.Success));
}
