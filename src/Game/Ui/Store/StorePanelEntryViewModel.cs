using System.Text;
using Plugins.Game.GrantHelpers;

namespace Spirefold;

/// <summary>An entry of the store, on its shelf and wherever else it is offered. Taps go to the controller that shows it.</summary>
public sealed partial class StorePanelEntryViewModel : ViewModelBase
{
    private const string Store = "Store";

    private static readonly TextName ContainsExact = new(Store, "store_entry_details_contains_exact");

    private EntryConfig? config;

    public EntryConfig? Config => config;

    public ProtoRarity? Rarity { get; private set; }

    /// <summary>Only when the entry is a single crate.</summary>
    public ProtoLootPack? LootPack { get; private set; }

    public bool IsLootPack => LootPack is not null;

    public string Title => GameHelper.NameOf(Entry?.Name);

    public bool HasTimer => Entry is not null && Entry.TimeEnd != DateTimeOffset.MinValue;

    [Observe(ObserveFrequency.Second)]
    public string Timer
    {
        get
        {
            if (!HasTimer)
            {
                return "";
            }

            var text = new StringBuilder("Ends In <sprite=24> ");
            ShortTimeFormatter.AppendFormat(Entry!.TimeEnd - ModelRoot.Instance.TimeContext.UtcNow, text);
            return text.ToString();
        }
    }

    public string Icon => LootPack?.Icon ?? Entry?.Icon ?? "";

    public string Cost => BuyButtonConfig?.Rendered ?? "";

    public bool ShowInfoButton => config?.ShowInfoButton ?? false;

    public BuyButtonViewModel.Config? BuyButtonConfig { get; private set; }

    /// <summary>All that it brings, or can bring.</summary>
    public IReadOnlyList<StorePanelEntryPreviewData> Previews { get; private set; } = [];

    public int PreviewFirstQuantity => Previews is [var first, ..] ? first.Grant.Quantity : 0;

    /// <summary>The sign of the currency that it brings.</summary>
    public string PreviewFirstFontIcon =>
        Previews is [{ Grant: var grant }, ..] && StorePanelEntryPreviewViewModel.TypeOf(grant) == StorePanelEntryPreviewViewModel.GrantResultType.Currency
            ? ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(grant.Source.Id!)?.FontSprite ?? ""
            : "";

    public bool HasSale => false;

    public string Sale => "";

    public int Style => Entry?.Style ?? 0;

    /// <summary>What stands above the previews.</summary>
    public string Contains => SmallestAmount() is > 0 and var amount ? GameHelper.T(Store, $"store_entry_details_contains_min_{amount}") : GameHelper.T(ContainsExact);

    public string? ColorHeader => Colors?.Header;

    public string? ColorHeaderAccent => Colors?.HeaderAccent;

    public string? ColorHeaderGradientStart => Colors?.HeaderGradientStart;

    public string? ColorHeaderGradientStop => Colors?.HeaderGradientStop;

    public string? ColorBody => Colors?.Body;

    public string? ColorBodyAccent => Colors?.BodyAccent;

    public string? ColorFooter => Colors?.Footer;

    public string? ColorFooterAccent => Colors?.FooterAccent;

    public string? ColorFooterGradientStart => Colors?.FooterGradientStart;

    public string? ColorFooterGradientStop => Colors?.FooterGradientStop;

    private ProtoStoreEntry? Entry => config?.StoreEntry;

    private ProtoRarity.ColorSet? Colors => Rarity?.Color;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        SetupObservableProperties();
        base.Initialize(parent, models);
        if (models is not [EntryConfig { StoreEntry: var entry } offered, ..])
        {
            return;
        }

        config = offered;
        SceneObject.Name = entry.id;
        var (database, blob) = (ModelRoot.Instance.ProtoDB, LocalPlayerInfo.Instance.Blob);
        LootPack = entry.Grants is [{ Amount: 1 }] ? database.GetDataByTypeAndId<ProtoLootPack>(entry.GetLootPack() ?? "") : null;
        Rarity = database.GetDataByTypeAndId<ProtoRarity>(entry.RarityId ?? "");
        var previews = LootPack is null ? GrantPreview.Flatten(GrantPreview.FromGrants(entry.Grants, blob)) : LootOdds.Of(LootPack, blob);
        Previews = [.. previews.Select(p => new StorePanelEntryPreviewData(p, offered.Controller))];
        BuyButtonConfig = PriceOf(entry, blob);
        FollowPurse(blob);
        NotifyAllPropertiesChanged();
    }

    public void Purchase() => config?.Controller.Purchase(config.StoreEntry.id);

    /// <summary>What can be in the crate, and how likely.</summary>
    public void Info() => config?.Controller.ShowLootPackDropRate(config.StoreEntry.id);

    public void Details() => config?.Controller.Details(config.StoreEntry.id);

    /// <summary>The crate itself: a free one opens, any other shows what can be in it.</summary>
    public void Touch()
    {
        if (IsGift)
        {
            Purchase();
        }
        else
        {
            Details();
        }
    }

    public void Back() => config?.Controller.OnBackButton();

    internal static BuyButtonViewModel.Config PriceOf(ProtoStoreEntry entry, PlayerBlob blob)
    {
        var isShare = entry.CostDynamicCashPercentWallet > 0;
        return new()
        {
            Free = entry.CostFree,
            RealMoney = string.IsNullOrEmpty(entry.CostIapProductCode) ? null : ModelRoot.Instance.InAppPurchaseManager.FindItem(entry)?.DisplayPrice ?? "",
            CurrencyId = isShare ? PlayerBlob.CurrencyCashId : entry.CostCurrencyId,
            CurrencyQuantity = isShare ? PurchaseStoreEntry.DynamicCashCost(entry, blob) : (int)entry.CostCurrencyAmount,
        };
    }

    private int SmallestAmount()
    {
        var table = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoLootTable>(LootPack?.Grants is [var first, ..] ? first.Id! : "");
        return table?.LootItems.Min(static i => i.Grant!.Amount) ?? 0;
    }

    /// <summary>An entry, and who shows it.</summary>
    /// <param name="ShowInfoButton">The chances of a crate can be asked for.</param>
    public sealed record EntryConfig(IStoreController Controller, ProtoStoreEntry StoreEntry, bool ShowInfoButton = false);
}
