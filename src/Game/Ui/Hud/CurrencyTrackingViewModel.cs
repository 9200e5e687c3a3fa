using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A counter of money: what the player has, has room for, and earns. It follows what the board shows, coin by coin.</summary>
public class CurrencyTrackingViewModel : ViewModelBase
{
    private GameboardModel? board;
    private int visibleSpeed;

    public enum BankRateState
    {
        HIDDEN,
        RECALCULATING,
        NORMAL,
    }

    [Authored] public string CurrencyId { get; set; } = PlayerBlob.CurrencyCoinId;

    public string CurrencyIcon => Record?.Icon ?? "";

    public int CurrencyAmount => Shown?.GetAmount() ?? 0;

    /// <summary>What there is room for; without a limit, what there is.</summary>
    public int CurrencyMax => Shown?.GetMaxAmount() ?? CurrencyAmount;

    public float CurrencyMaxPercent => Shown?.GetMaxAmount() is > 0 and var most ? Math.Clamp((float)CurrencyAmount / most, 0, 1) : 1;

    public bool CurrencyHasMax => Record?.MaxAmount > 0;

    /// <summary>An hour's income.</summary>
    public int CurrencyRate => board?.GetAverageCurrencyPerHourObservable(CurrencyId).Value ?? 0;

    public bool CurrencyHasRate => CurrencyRate > 0;

    /// <summary>Short, as in 187K.</summary>
    public string CurrencyRateText => UIRootViewModel.ToText(CurrencyRate);

    /// <summary>There is no room for more.</summary>
    public bool CurrencyIsFull => CurrencyHasMax && CurrencyAmount >= CurrencyMax;

    public bool CurrencyIsGrowing => CurrencyHasRate && !CurrencyIsFull;

    /// <summary>How much more that is than before; 0 when it fell.</summary>
    public int CurrencyRateDelta { get; private set; }

    public BankRateState GetBankRateState => BankRateState.NORMAL;

    private ProtoCurrency? Record => ModelRoot.InstanceOrNull?.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(CurrencyId);

    private CurrencyData? Shown => Record is { } record ? board?.GetWalletCurrency(record) : null;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        StopFollowing();
        board = ModelRoot.InstanceOrNull?.GameboardModel;
        if (board is null)
        {
            Log<CurrencyTrackingViewModel>.Error("GameboardModel.Instance null during Initialize");
            return;
        }

        visibleSpeed = CurrencyRate;
        board.WalletCurrencyChanged += OnWalletChanged;
        board.GetAverageCurrencyPerHourObservable(CurrencyId).Changed += OnAverageCurrencyPerHourChanged;
        NotifyAllPropertiesChanged();
    }

    public void UpdateVisibleSpeed(int newSpeed) => visibleSpeed = newSpeed;

    protected virtual void OnCurrencyChanged(CurrencyDataEvent currencyEvent)
    {
        NotifyPropertyChanged(nameof(CurrencyAmount));
        NotifyPropertyChanged(nameof(CurrencyMax));
        NotifyPropertyChanged(nameof(CurrencyMaxPercent));
        NotifyPropertyChanged(nameof(CurrencyIsFull));
        NotifyPropertyChanged(nameof(CurrencyIsGrowing));
    }

    protected virtual void OnAverageCurrencyPerHourChanged(object? sender, EventArgs? args)
    {
        CurrencyRateDelta = Math.Max(0, CurrencyRate - visibleSpeed);
        visibleSpeed = CurrencyRate;
        NotifyPropertyChanged(nameof(CurrencyRate));
        NotifyPropertyChanged(nameof(CurrencyHasRate));
        NotifyPropertyChanged(nameof(CurrencyRateText));
        NotifyPropertyChanged(nameof(CurrencyIsGrowing));
        NotifyPropertyChanged(nameof(CurrencyRateDelta));
    }

    protected override void OnDestroy()
    {
        StopFollowing();
        base.OnDestroy();
    }

    private void OnWalletChanged(CurrencyDataEvent change)
    {
        if (change.Currency.id == CurrencyId)
        {
            OnCurrencyChanged(change);
        }
    }

    private void StopFollowing()
    {
        if (board is not null)
        {
            board.WalletCurrencyChanged -= OnWalletChanged;
            board.GetAverageCurrencyPerHourObservable(CurrencyId).Changed -= OnAverageCurrencyPerHourChanged;
        }
    }
}
