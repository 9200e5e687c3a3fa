using Quarn.Core.Tasks;
using Quarn.Payments.IAP;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Who closes it without a decision buys nothing.</summary>
public sealed class SimulatorStoreController(TaskCompletionSource<SimulatorPurchaseConfig> taskCompletionSource) : DialogController
{
    private static readonly RecordName<ProtoPrefab> SimulatorStore = new("SimulatorStore");

    private bool isDecided;

    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    public override RecordName<ProtoPrefab> ID => SimulatorStore;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot3;

    public async void Decide(SimulatorPurchaseConfig outcome, TimeSpan delay)
    {
        isDecided = true;
        OnBackButton();
        await TaskUtil.Delay(delay);
        taskCompletionSource.TrySetResult(outcome);
    }

    public override void Cleanup()
    {
        base.Cleanup();
        if (!isDecided)
        {
            taskCompletionSource.TrySetResult(new SimulatorPurchaseConfig(SimulatorPurchaseStatus.Cancelled));
        }
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<SimulatorStoreViewModel>(go, viewModel => viewModel.Initialize(this));
    }
}
