using Earning = Spirefold.InspectRevenueTooltipViewModel.Earning;

namespace Spirefold;

/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class InspectRevenueTooltipCellViewModel : ViewModelBase
{
    private Earning? earning;

    public float GetBase => earning?.Amount ?? 0;

    public float GetMultiplied => earning is null ? 0 : earning.Amount * earning.Times;

    public string GetCurrencyIcon => Currency?.Icon ?? "";

    public string GetCurrencyFontSprite => Currency?.FontSprite ?? "";

    private ProtoCurrency? Currency => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(earning?.CurrencyId ?? "");

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        earning = models is [Earning shown, ..] ? shown : null;
        NotifyAllPropertiesChanged();
    }
}
