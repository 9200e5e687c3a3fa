using Spirefold.Engine;

namespace Spirefold;

/// <summary>Says that a payment has arrived, and what it brought.</summary>
public sealed class PurchaseSuccessfulController(InAppPurchaseManager.PaymentSuccessful success) : DialogController
{
    private static readonly RecordName<ProtoPrefab> PurchaseSuccessful = new("PurchaseSuccessful");

    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    public override RecordName<ProtoPrefab> ID => PurchaseSuccessful;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot3;

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<PurchaseSuccessfulViewModel>(go, viewModel => viewModel.Initialize(this, success));
    }
}
