using System.Numerics;
using Plugins.Game.GrantHelpers;
using Quarn.Core.QLogger;
using Spirefold.Engine;
using static Spirefold.ProtoStoreEntry;
using ResultType = Spirefold.StoreEntryPurchaseResult.ResultType;

namespace Spirefold;

/// <summary>The store. What the player owns stays bright above it.</summary>
public sealed class StorePanelController : DialogController, IStoreController
{
    private static readonly RecordName<ProtoPrefab> StorePanel = new("StorePanel");

    private readonly Action? closeCallback;
    private readonly SectionType? section;
    private readonly OpenSource? openSource;
    private StorePanelViewModel? viewModel;
    private IDisposable? brightBar;

    private StorePanelController(Action? closeCallback, SectionType? section, OpenSource? openSource) =>
        (this.closeCallback, this.section, this.openSource) = (closeCallback, section, openSource);

    public enum OpenSource
    {
        CoinHud = 0,
        CashHud = 1,
        ShopHud = 2,
        OutOfCoinDialog = 3,
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.Store;

    public override RecordName<ProtoPrefab> ID => StorePanel;

    /// <param name="section">What the player wants to see first.</param>
    public static void Show(Action? callback, SectionType? section, OpenSource? source) => ToDoList.Add(new StorePanelController(callback, section, source));

    public void Purchase(string storeEntryId)
    {
        if (FindEntry(storeEntryId) is { } entry)
        {
            Track("game_action", PhylumOf(entry.Section), "click", storeEntryId);
            PurchaseAsync(entry).LogExceptions();
        }
    }

    public void Details(string storeEntryId)
    {
        if (FindEntry(storeEntryId) is { } entry)
        {
            ToDoList.Add(new StoreEntryDetailsController(this, entry));
        }
    }

    public void OnViewLootPacksButton()
    {
        Track("game_action", "pack_inventory", "click", null);
        LootPackCollectionController.Show();
    }

    /// <summary>The details of an entry show it.</summary>
    public void ShowLootPackDropRate(string storeEntryId) => Log<StorePanelController>.Error("not expected to be called");

    /// <inheritdoc cref="ShowLootPackDropRate"/>
    public void ShowPreviewTooltip(ViewModelBase parent, GrantPreviewDirect grantPreviewDirect, Vector3 tooltipPosition) =>
        throw new NotImplementedException("Previews belong to the details of an entry.");

    public override void Cleanup()
    {
        base.Cleanup();
        if (brightBar is not null)
        {
            brightBar.Dispose();
            brightBar = null;
            WholeHud.GiveBack(WholeHud.BottomParts);
        }

        closeCallback?.Invoke();
    }

    internal static void Track(string counter, string phylum, string @class, string? family) =>
        StatManager.TrackCount(counter, "store", phylum, @class, family, ModelRoot.Instance.CityScoreText, 1);

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        brightBar = UIContext.Instance.KeepTopBarBright();
        WholeHud.Take(WholeHud.BottomParts);
        InitializeOrExit<StorePanelViewModel>(go, panel =>
        {
            viewModel = panel;
            panel.Initialize(this, section, openSource);
        });
    }

    private static ProtoStoreEntry? FindEntry(string id) => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>(id);

    private async Task PurchaseAsync(ProtoStoreEntry entry)
    {
        HoldWaitingCrates(true);
        try
        {
            var outcome = await StoreEntryHelper.PurchaseAsync(entry, ShowProcessing, () => ShowPayment(entry));
            if (entry.CostCase == CostOneofCase.InAppPurchase)
            {
                Track("dialog", "cash", ClassOf(outcome.Result), entry.id);
            }
        }
        finally
        {
            HoldWaitingCrates(false);
        }
    }

    /// <summary>Gems and coins fly from their counter to the price.</summary>
    private Task ShowPayment(ProtoStoreEntry entry)
    {
        var price = viewModel == null ? null : viewModel.SceneObject.GetAllBelow<StorePanelEntryViewModel>().FirstOrDefault(e => e.Config?.StoreEntry == entry)?.SceneObject.GetBelow<BuyButtonViewModel>();
        return price?.CurrencyId is { Length: > 0 } currency ? PaymentFlight.Show(currency, price.SceneObject) : Task.CompletedTask;
    }

    // The player may have left meanwhile.
    private void HoldWaitingCrates(bool holds)
    {
        if (viewModel != null)
        {
            viewModel.LootPack?.Hold(holds);
        }
    }

    private void ShowProcessing(bool isProcessing)
    {
        if (viewModel != null)
        {
            viewModel.IapProcessing = isProcessing;
            if (!isProcessing)
            {
                viewModel.Refresh();
            }
        }
    }

    private static string PhylumOf(SectionType section)
    {
        switch (section)
        {
            case SectionType.Cash:
                return "cash";
            case SectionType.Coins:
                return "coin";
            case SectionType.LootPacks:
                return "pack";
            default:
                Log<StorePanelController>.Error("Unknown store section {0}", section);
                return "unknown";
        }
    }

    private static string ClassOf(ResultType result) => result switch
    {
        ResultType.Success => "success",
        ResultType.Failed => "failed",
        _ => "canceled",
    };
}
