using Spirefold.Engine;

namespace Spirefold;

/// <summary>Says over a reward of the second row that it comes with the pass, and sells that.</summary>
public sealed class BattlePassTierRewardTooltipViewModel : ViewModelBase
{
    private BattlePassDialogController? dialogController;

    public bool IsPremiumPurchased => SeasonPass.IsOwned;

    public bool IsIapPurchaseEnabled => SeasonPass.CanCostMoney;

    public bool IsPremiumPurchaseable => SeasonPass.IsForSale;

    public string Price => SeasonPass.Price;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out BattlePassDialogController? controller, out Transform? container))
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        dialogController = controller;
        Transform.Position = container.Position;
        NotifyAllPropertiesChanged();
    }

    public void PurchasePremium()
    {
        if (!IsPremiumPurchased)
        {
            dialogController?.PurchasePremium();
            Tooltip.Hide();
        }
    }
}
