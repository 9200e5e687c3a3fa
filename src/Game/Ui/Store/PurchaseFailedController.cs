using Spirefold.Engine;

namespace Spirefold;

/// <summary>Says that a payment didn't go through, and why.</summary>
public sealed class PurchaseFailedController(InAppPurchaseManager.PurchaseFailed failed) : DialogController
{
    private static readonly RecordName<ProtoPrefab> PurchaseFailed = new("PurchaseFailed");

    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    public override RecordName<ProtoPrefab> ID => PurchaseFailed;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot3;

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<PurchaseFailedViewModel>(go, viewModel => viewModel.Initialize(this, failed));
    }
}
