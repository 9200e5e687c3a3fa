using Spirefold.Engine;

namespace Spirefold;

/// <summary>Says what the pass brings, and sells it.</summary>
public sealed class BattlePassUpsellController : DialogController
{
    private static readonly RecordName<ProtoPrefab> BattlePassUpsellDialog = new("BattlePassUpsellDialog");

    private BattlePassUpsellController()
    {
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => BattlePassUpsellDialog;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot2;

    protected override bool GivesWay => true;

    public static void Show() => ToDoList.Add(new BattlePassUpsellController());

    /// <summary>The card goes when the payment begins or the pass is there. Who lacks gems finds it again afterwards.</summary>
    public void PurchasePremium() => StoreEntryHelper.Purchase(SeasonPass.Entry, _ => Close());

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<BattlePassUpsellViewModel>(go, viewModel => viewModel.Initialize(null, [this]));
    }
}
