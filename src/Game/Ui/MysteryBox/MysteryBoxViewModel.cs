using Spirefold.Engine;

namespace Spirefold;

/// <summary>A closed box, and what it costs to open it at once.</summary>
public sealed class MysteryBoxViewModel : ViewModelBase
{
    private MysteryBoxController? controller;
    private TileCoordinates tileCoordinates;
    private BuyButtonViewModel.Config? price;

    [Authored] public BuyButtonViewModel? BuyButton { get; set; }

    public string? BuildingId => TileData?.Id;

    [Observe(ObserveFrequency.Second)]
    public string TimeLeftFormatted => GameHelper.LocalizedDuration(TimeLeft, 2);

    /// <summary>In cash. It sinks with the time that is left.</summary>
    [Observe(ObserveFrequency.Second)]
    public int RushCost
    {
        get
        {
            var cost = TimeLeft > TimeSpan.Zero ? LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).Currency.QuantityForTime(TimeLeft) : 0;
            if (price?.CurrencyQuantity != cost)
            {
                price = new() { CurrencyId = PlayerBlob.CurrencyCashId, CurrencyQuantity = cost };
                BuyButton?.Initialize(this, [price]);
            }

            return cost;
        }
    }

    private TileData? TileData => ModelRoot.Instance.GameboardModel.Get(tileCoordinates);

    private TimeSpan TimeLeft => MysteryBoxTimerDataController.CalculateTimeLeft(ModelRoot.Instance, TileData);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out MysteryBoxController? shownBy, out TileCoordinates coord))
        {
            LogInvalidArguments();
            return;
        }

        (controller, tileCoordinates) = (shownBy, coord);
        SetupObservableProperties();
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
        _ = RushCost;
    }

    public void Rush() => controller?.Rush();

    public void Close() => controller?.OnBackButton();
}
