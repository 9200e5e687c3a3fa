using Plugins.Game.GrantHelpers;

namespace Spirefold;

// How an entry stands on a shelf: what it costs the player now, and what is in it.
public sealed partial class StorePanelEntryViewModel
{
    private static readonly TextName Cards = new("Store", "Cards");

    private readonly Subscriptions subscriptions = new();
    private bool wasResting;

    private const int MostRarest = 6;

    public string PackId => LootPack?.id ?? "";

    /// <summary>What stands for it on a shelf. Each has the name of its picture: all sizes of a sack look the same.</summary>
    public string ModelId => LootPack?.id ?? Entry?.Icon?.Replace("icon_", "") ?? "";

    /// <summary>The best that it can bring.</summary>
    public IReadOnlyList<StorePanelEntryPreviewData> Rarest =>
        [.. Previews.OrderByDescending(static p => StorePanelEntryPreviewViewModel.RarityOf(p.Grant)?.Order).Take(MostRarest)];

    /// <summary>How much is in it.</summary>
    public string AboutText => IsLootPack ? CardsText : $"+{GameHelper.FormatNumber(PreviewFirstQuantity)}";

    /// <summary>"4 cards".</summary>
    public string CardsText => LootPack is null ? "" : GameHelper.T(Cards, LootOdds.CountCards(LootPack));

    /// <summary>From common to rare.</summary>
    public IReadOnlyList<RarityShare> Odds { get; private set; } = [];

    /// <summary>The building that comes next out of this crate, while that is certain.</summary>
    public string NextBuildingId => Next?.Id ?? "";

    public bool KnowsNext => Next is not null;

    public string NextText => Next is { } next && GrantPreview.FromGrant(next, Blob).First() is GrantPreviewDirect building ? LootPackDropRateEntryViewModel.LocTitle(building) : Description;

    /// <summary>What that building adds to the city's score.</summary>
    public int NextCityScore => ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, Next?.Id)?.CityScore ?? 0;

    /// <summary>What is meant for new land also says how many lots are free.</summary>
    public string Description => Entry is null
        ? ""
        : GameHelper.T2(Entry.Description.Package, Entry.Description.Key, "lots", GameHelper.FormatNumber(GameboardModel.Instance.FindFreeLots().Count()));

    public bool IsFree => Entry?.CostFree == true;

    /// <summary>It was taken, and comes back.</summary>
    [Observe(ObserveFrequency.Second)]
    public bool IsResting => Rest > TimeSpan.Zero;

    [Observe(ObserveFrequency.Second)]
    public string RestText => GameHelper.LocalizedDuration(Rest, 2);

    /// <summary>It can be taken now for nothing.</summary>
    public bool IsGift => IsFree && !IsResting;

    public bool IsForSale => !IsFree && !IsResting;

    public bool IsTooDear => IsForSale && ShareOfPrice < 1;

    /// <summary>How much of the price the player has.</summary>
    public float ShareOfPrice => ShareOf(BuyButtonConfig);

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private ProtoGrantEntry? Next => LootPack is null ? null : LootOdds.FindNext(LootPack, Blob);

    private TimeSpan Rest => Entry is null ? TimeSpan.Zero : StoreOffers.GetRest(Entry, ModelRoot.Instance.TimeContext.UtcNow);

    /// <summary>How much of a price the player has; all of it where money is asked for.</summary>
    internal static float ShareOf(BuyButtonViewModel.Config? cost) =>
        cost is { CurrencyId: { Length: > 0 } currency, CurrencyQuantity: > 0 and var price } ? Math.Min(1, (float)Blob.Wallet.GetCurrency(currency).GetAmount() / price) : 1;

    protected override void OnUpdate()
    {
        if (wasResting != IsResting)
        {
            wasResting = IsResting;
            NotifyAllPropertiesChanged();
        }
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void FollowPurse(PlayerBlob blob)
    {
        Odds = RarityShare.Of(Previews.Select(static p => p.Grant));
        wasResting = IsResting;
        subscriptions.Dispose();
        subscriptions.Add(() => blob.Wallet.Changed += OnPurseChanged, () => blob.Wallet.Changed -= OnPurseChanged);
    }

    private void OnPurseChanged(CurrencyDataEvent change)
    {
        NotifyPropertyChanged(nameof(ShareOfPrice));
        NotifyPropertyChanged(nameof(IsTooDear));
    }
}
