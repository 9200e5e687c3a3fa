using Plugins.Game.GrantHelpers;
using Spirefold.Engine;
using static Spirefold.ProtoStoreEntry;
using EntryConfig = Spirefold.StorePanelEntryViewModel.EntryConfig;

namespace Spirefold;

/// <summary>What is on the shelves of the store.</summary>
public sealed class StorePanelViewModel : ViewModelBase
{
    private StorePanelController? controller;
    private StorePanelController.OpenSource? openSource;
    private bool iapProcessing;
    private TabView tab;

    public enum TabView
    {
        Deals = 0,
        CoinsCash = 1,
    }

    /// <summary>Leads to the crates that the player has and hasn't opened.</summary>
    [Authored] public LootPackButtonViewModel? LootPack { get; set; }

    /// <summary>What a single crate is shown with.</summary>
    [Authored] public SceneObject? TemplateLootPack { get; set; }

    /// <summary>The same for any other deal.</summary>
    [Authored] public SceneObject? TemplateBundle { get; set; }

    /// <summary>The player pays real money at this moment.</summary>
    public bool IapProcessing { get => iapProcessing; set => SetProperty(ref iapProcessing, value); }

    public TabView Tab
    {
        get => tab;
        private set
        {
            if (SetProperty(ref tab, value))
            {
                NotifyPropertyChanged(nameof(SellsForCoins));
                NotifyPropertyChanged(nameof(SellsGems));
            }
        }
    }

    public IReadOnlyList<EntryConfig> EntriesDeals { get; private set; } = [];

    public IReadOnlyList<EntryConfig> EntriesCoins { get; private set; } = [];

    public IReadOnlyList<EntryConfig> EntriesCash { get; private set; } = [];

    public bool SellsGems => Tab == TabView.CoinsCash && EntriesCash.Count > 0;

    /// <summary>Free, or for gems. The free crate keeps its place while it rests.</summary>
    public IReadOnlyList<EntryConfig> OnShelf { get; private set; } = [];

    /// <summary>Buildings that coins buy. One that rests keeps its place too.</summary>
    public IReadOnlyList<EntryConfig> OffersForCoins { get; private set; } = [];

    public bool SellsForCoins => Tab == TabView.Deals && OffersForCoins.Count > 0;

    public UILayoutViewModelBinder.PrefabProviderDelegate DealsTemplateProvider => deal =>
        deal is EntryConfig { StoreEntry: var entry }
        && GrantPreview.FromGrants(entry.Grants, LocalPlayerInfo.Instance.Blob) is [GrantPreviewDirect { Source: { GrantType: ProtoGrantItemType.LootPack, Amount: 1 } }]
            ? TemplateLootPack
            : TemplateBundle;

    public void Initialize(StorePanelController controller, SectionType? section, StorePanelController.OpenSource? source)
    {
        (this.controller, openSource) = (controller, source);
        base.Initialize(null, null);
        LootPack?.Initialize(controller, LocalPlayerInfo.Instance.Blob.LootPacks);
        Refresh();

        // Where gems aren't sold, crates show what they are good for.
        Tab = section == SectionType.Coins || (section == SectionType.Cash && EntriesCash.Count > 0) ? TabView.CoinsCash : TabView.Deals;
        TrackView();
    }

    public void Refresh()
    {
        var now = ModelRoot.Instance.TimeContext.UtcNow;
        var deals = Build(SectionType.LootPacks);
        EntriesDeals = [.. deals.Where(IsReady)];
        EntriesCoins = [.. Build(SectionType.Coins).Where(IsReady)];
        EntriesCash = ModelRoot.Instance.ProtoDB.GetSetting(Settings.FfIap) ? Build(SectionType.Cash) : [];
        OffersForCoins = [.. deals.Where(static d => d.StoreEntry.CostCurrencyId == PlayerBlob.CurrencyCoinId)];
        OnShelf = [.. deals.Except(OffersForCoins)];
        NotifyAllPropertiesChanged();

        bool IsReady(EntryConfig offer) => StoreOffers.GetRest(offer.StoreEntry, now) == TimeSpan.Zero;
    }

    public void PressDeals() => Open(TabView.Deals);

    public void PressCoinsCash() => Open(TabView.CoinsCash);

    public void Close() => controller?.OnBackButton();

    public static string GetOpenSourceStr(StorePanelController.OpenSource? source) => source switch
    {
        StorePanelController.OpenSource.CoinHud => "coin_hud",
        StorePanelController.OpenSource.CashHud => "cash_hud",
        StorePanelController.OpenSource.ShopHud => "shop_hud",
        _ => "unknown",
    };

    private List<EntryConfig> Build(SectionType section) => [.. StoreOffers.Of(section).Select(e => new EntryConfig(controller!, e))];

    private void Open(TabView view)
    {
        Tab = view;
        TrackView();
    }

    private void TrackView() => StorePanelController.Track("game_action", Tab == TabView.Deals ? "pack" : "cash", "view", GetOpenSourceStr(openSource));
}
