namespace Spirefold;

public sealed class BattlePassUpsellViewModel : ViewModelBase
{
    private BattlePassUpsellController? dialogController;

    public bool IsPremiumPurchased => SeasonPass.IsOwned;

    public string Price => SeasonPass.Price;

    /// <summary>The crate at the end of the way.</summary>
    public string LastPack
    {
        get
        {
            var (database, blob) = (ModelRoot.Instance.ProtoDB, LocalPlayerInfo.Instance.Blob);
            return BattlePassSeasonHelper.FindPlayerActiveSeason(database, ModelRoot.Instance.TimeContext.UtcNow, blob) is { } season
                && BattlePassSeasonHelper.FindTiersForSeason(database, season) is [.., { PremiumGrant: { GrantType: ProtoGrantItemType.LootPack, Id: { } pack } }]
                    ? pack
                    : "";
        }
    }

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out BattlePassUpsellController? controller))
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        dialogController = controller;
        NotifyAllPropertiesChanged();
        SeasonStats.Track("premium_info", "view");
    }

    public void Close() => dialogController?.Close();

    public void PurchasePremium()
    {
        if (!IsPremiumPurchased)
        {
            dialogController?.PurchasePremium();
        }
    }
}
