using EntryConfig = Spirefold.StorePanelEntryViewModel.EntryConfig;

namespace Spirefold;

/// <summary>How many coins are missing, what brings them at once, and how long the city needs.</summary>
public sealed class OutOfCoinViewModel : ViewModelBase
{
    private const double LongestWaitInHours = 24;

    private static readonly TextName EarnedIn = new("Store", "EarnedIn");
    private static readonly TextName EarnedSlowly = new("Store", "EarnedSlowly");
    private static readonly TextName PurseTooSmall = new("Store", "PurseTooSmall");
    private static readonly TextName AllAtOnce = new("Store", "AllAtOnce");
    private static readonly TextName PartAtOnce = new("Store", "PartAtOnce");

    private OutOfCoinDialogController? controller;

    public IReadOnlyList<EntryConfig> CoinStoreEntries { get; private set; } = [];

    public bool HasOffers => CoinStoreEntries.Count > 0;

    /// <summary>What stands over the offers.</summary>
    public string OffersTitle => GameHelper.T(controller?.IsTooMuchToBuy == true ? PartAtOnce : AllAtOnce);

    public string Missing => GameHelper.FormatNumber(controller?.MissingCoinAmount ?? 0);

    /// <summary>"Your city earns them in 12 minutes."</summary>
    public string HowToEarn
    {
        get
        {
            var missing = controller?.MissingCoinAmount ?? 0;
            var purse = LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
            if (purse.GetMaxAmount() is { } size && (long)purse.GetAmount() + missing > size)
            {
                return GameHelper.T(PurseTooSmall);
            }

            var hours = (double)missing / Math.Max(1, GameboardModel.Instance.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId).Value);
            return hours > LongestWaitInHours ? GameHelper.T(EarnedSlowly) : GameHelper.T(EarnedIn, GameHelper.LocalizedDuration(TimeSpan.FromMinutes(Math.Ceiling(hours * 60)), 1));
        }
    }

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (ValidateArguments(models, out OutOfCoinDialogController? dialog, out ProtoStoreEntry[]? entries))
        {
            controller = dialog;
            base.Initialize(parent, models);
            CoinStoreEntries = [.. entries.Select(e => new EntryConfig(dialog, e))];
            NotifyAllPropertiesChanged();
        }
    }

    public void Close() => controller?.OnBackButton();
}
