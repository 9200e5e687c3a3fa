using Quarn.Payments.IAP;

namespace Spirefold;

/// <summary>Has a developer decide how each purchase ends.</summary>
public sealed class SimulatorStoreControllerGame : ISimulatorStoreController
{
    public Task<SimulatorPurchaseConfig> OnPurchase(PurchaseRequest request, AdditionalPurchaseParams? prePurchaseParams)
    {
        var outcome = new TaskCompletionSource<SimulatorPurchaseConfig>();
        ToDoList.Add(new SimulatorStoreController(outcome));
        return outcome.Task;
    }
}
