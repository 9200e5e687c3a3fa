using Spirefold.Authoring.Screens.Cards;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Store;

/// <summary>The cards around the store: an offer from near, its chances, crates that wait, what is missing, and how a payment ended.</summary>
internal static class StoreDialogs
{
    public static ScreenContent Details { get; } = new(
        "StoreEntryDetails", BuildDetails, static () => ToDoList.Add(new StoreEntryDetailsController(null, Samples.StoreEntry("store_pack_gold"))));

    public static ScreenContent DropRates { get; } = new("LootPackDropRate", BuildDropRates);

    public static ScreenContent Inventory { get; } = new("StoreInventory", BuildInventory, static () =>
    {
        Samples.GivePacks();
        LootPackCollectionController.Show();
    });

    public static ScreenContent OutOfCoins { get; } = new("OutOfCoinDialog", BuildOutOfCoins, static () => OutOfCoinDialogController.Show(60_000, null));

    public static ScreenContent OutOfCash { get; } = new("OutOfCashDialog", BuildOutOfCash, static () => OutOfCashDialogController.Show(120, null));

    public static ScreenContent Failed { get; } = new("PurchaseFailed", BuildFailed, static () => ToDoList.Add(new PurchaseFailedController(InAppPurchaseManager.PurchaseFailed.Cancelled)));

    public static ScreenContent Successful { get; } = new("PurchaseSuccessful", BuildSuccessful, static () =>
        ToDoList.Add(new PurchaseSuccessfulController(new("store_cash_00499", "", new PurchaseStoreEntry.InAppPurchaseInfo(), static () => { }))));

    /// <summary>One thing that can be in a crate. Tapped, it says what it is.</summary>
    public static ScreenContent Preview { get; } = new("StoreEntryPreview", static () =>
    {
        var cell = CanvasRect.New("Preview").Sized(168, 168);
        var preview = cell.SceneObject.Add<StorePanelEntryPreviewViewModel>();
        preview.tooltipPosition = cell;
        var ground = CanvasRect.New("Ground", cell).Over().Fill(Theme.Inset, 28);
        ground.SceneObject.Add<UIColorBinder>().BindProperty = nameof(StorePanelEntryPreviewViewModel.ColorHeaderGradientStart);
        CanvasRect.New("Paper", cell).Over(new Edges(7)).Fill(Theme.CardColor, 22);
        var place = CanvasRect.New("Place", cell).Over(new Edges(14));
        CanvasRect.New("Building", place).Over().ShowsBuilding(nameof(StorePanelEntryPreviewViewModel.BuildingId)).ShownWhen(nameof(StorePanelEntryPreviewViewModel.Type), StorePanelEntryPreviewViewModel.GrantResultType.Building);
        CanvasRect.New("Hero", place).Over().ShowsHero(nameof(StorePanelEntryPreviewViewModel.Id), "").ShownWhen(nameof(StorePanelEntryPreviewViewModel.Type), StorePanelEntryPreviewViewModel.GrantResultType.Hero);
        place.Picture(Icons.Gift, 120).At(Align.Center).Shows(nameof(StorePanelEntryPreviewViewModel.Icon)).ShownWhen(nameof(StorePanelEntryPreviewViewModel.IconExists));
        CanvasRect.New("Touch", cell).Over().SceneObject.Add<HitArea>().RectOf().Calls(nameof(StorePanelEntryPreviewViewModel.ShowTooltip));
        return cell.SceneObject;
    });

    private static SceneObject BuildDetails()
    {
        var card = DialogCards.New<StorePanelEntryViewModel>(1120);
        var head = card.Title(nameof(StorePanelEntryViewModel.Back));
        head.Shows(nameof(StorePanelEntryViewModel.Title));
        var top = card.Row(32);
        var stage = top.Group("Stage").Asking(380, 330);
        CanvasRect.New("Model", stage).Sized(10, 10).At(Align.Bottom, 0, 60).ShowsCrate(nameof(StorePanelEntryViewModel.PackId), 370);
        var words = top.Column(14, Align.Left).Growing();
        words.Text("", Theme.Body).Shows(nameof(StorePanelEntryViewModel.Description));
        words.Line("", Theme.Value).Shows(nameof(StorePanelEntryViewModel.CardsText));
        words.Group("Odds").AsColumn(6, default, Align.Left).Lists(nameof(StorePanelEntryViewModel.Odds), RarityLine);
        card.Text("", Theme.Note).Shows(nameof(StorePanelEntryViewModel.Contains));
        card.Group("Previews").AsGrid(6, 168, 168, 6).Lists(nameof(StorePanelEntryViewModel.Rarest), Preview);
        var buttons = card.Group("Buttons").AsRow(Theme.Gap, new Edges(0, 0, 16, 8), Align.Right);
        var info = buttons.ButtonFace("…", ButtonLook.Plain, Icons.Info).Says("All chances").Calls(nameof(StorePanelEntryViewModel.Info));
        info.ShownWhen(nameof(StorePanelEntryViewModel.ShowInfoButton));
        StoreShelf.AddPrice(buttons.Row(0), 320);
        return card.SceneObject;
    }

    public static ScreenContent RarityLine { get; } = new("StoreRarityLine", static () =>
    {
        var line = CanvasRect.New("Rarity").AsRow(14).Fitted();
        line.SceneObject.Add<RarityShareViewModel>();
        var dot = CanvasRect.New("Dot", line).Sized(22, 22).Fill(Color.White, 11);
        dot.SceneObject.Add<UIColorBinder>().BindProperty = nameof(RarityShareViewModel.Color);
        line.Line("", Theme.Body with { Size = 32 }).Shows(nameof(RarityShareViewModel.Title));
        line.Line("", Theme.Value with { Size = 32 }).Shows(nameof(RarityShareViewModel.Chance));
        return line.SceneObject;
    });

    private static SceneObject BuildDropRates()
    {
        var bubble = GenericTooltip.Bubble<LootPackDropRateViewModel>(760);
        bubble.Text("", Theme.Value).Says("{cards} cards, each one of these:", new LocReplacement { ReplacementKey = "cards", PropertyName = nameof(LootPackDropRateViewModel.Cards) });
        var list = bubble.Scroll(696, 560, 4);
        list.Content!.Lists(nameof(LootPackDropRateViewModel.Drops), DropRate);
        var tooltip = bubble.Parent!.SceneObject;
        tooltip.Get<Tooltip>()!.AllowSelfDragging = true;
        return tooltip;
    }

    public static ScreenContent DropRate { get; } = new("StoreDropRate", static () =>
    {
        var row = CanvasRect.New("Row").AsRow(0).Fitted();
        row.SceneObject.Add<LootPackDropRateEntryViewModel>();
        row.Line("", Theme.Note with { Size = 30 }).Shows(nameof(LootPackDropRateEntryViewModel.Title));
        return row.SceneObject;
    });

    private static SceneObject BuildInventory()
    {
        var card = DialogCards.New<LootPackCollectionViewModel>(1120);
        card.Title(nameof(LootPackCollectionViewModel.Close)).Says("Your crates");
        var list = card.Scroll(1040, 780);
        list.Content!.Lists(nameof(LootPackCollectionViewModel.Entries), OwnedPack);
        list.RectOf().ShownWhen(nameof(LootPackCollectionViewModel.HasEntries));
        card.Text("", Theme.Body).Says("All are open. New ones wait in the store.").ShownWhen(nameof(LootPackCollectionViewModel.HasEntries), false);
        return card.SceneObject;
    }

    public static ScreenContent OwnedPack { get; } = new("StoreOwnedPack", static () =>
    {
        var row = CanvasRect.New("Pack").AsRow(28, new Edges(24, 24, 8, 8)).Asking(1040, 190);
        row.SceneObject.Add<LootPackCollectionEntryViewModel>();
        row.Inlay(32).TakesInput = false;
        var stage = row.Group("Stage").Asking(200, 174);
        CanvasRect.New("Model", stage).Sized(10, 10).At(Align.Bottom, 0, 16).ShowsCrate(nameof(LootPackCollectionEntryViewModel.PackId), 190);
        var words = row.Column(4, Align.Left).Growing();
        words.Line("", Theme.KeyValue).Shows(nameof(LootPackCollectionEntryViewModel.Title));
        words.Text("", Theme.Note).Shows(nameof(LootPackCollectionEntryViewModel.Description));
        row.ButtonFace("…", ButtonLook.Good).Says("Open").Calls(nameof(LootPackCollectionEntryViewModel.Open));
        return row.SceneObject;
    });

    private static SceneObject BuildOutOfCoins()
    {
        var card = DialogCards.New<OutOfCoinViewModel>(1180);
        card.Title(nameof(OutOfCoinViewModel.Close)).Says("{coins} coins short", new LocReplacement { ReplacementKey = "coins", PropertyName = nameof(OutOfCoinViewModel.Missing) });
        var earn = card.Group("Earn").AsRow(20, new Edges(28, 28, 20, 20));
        earn.Inlay(28).TakesInput = false;
        earn.Picture(Icons.Clock, 64, Theme.Ink);
        earn.Text("", Theme.Body).Growing().Shows(nameof(OutOfCoinViewModel.HowToEarn));
        card.Text("", Theme.Body with { Color = Theme.Quiet }).Shows(nameof(OutOfCoinViewModel.OffersTitle)).ShownWhen(nameof(OutOfCoinViewModel.HasOffers));
        card.Group("Offers").AsRow(20, default, Align.Center).Lists(nameof(OutOfCoinViewModel.CoinStoreEntries), Money);
        return card.SceneObject;
    }

    private static SceneObject BuildOutOfCash()
    {
        var card = DialogCards.New<OutOfCashViewModel>(1180);
        card.Title(nameof(OutOfCashViewModel.Close)).Says("{gems} gems short", new LocReplacement { ReplacementKey = "gems", PropertyName = nameof(OutOfCashViewModel.Missing) });
        card.Text("", Theme.Body with { Color = Theme.Quiet }).Says("Your city earns them:");
        card.Fact(Icons.Star, "Projects of your advisors bring the most.");
        card.Fact(Icons.Gift, "Some mystery boxes hold a few.");
        card.Fact(Icons.Trophy, "Every new title of your city brings a few.");
        card.Group("Offers").AsRow(20, default, Align.Center).Lists(nameof(OutOfCashViewModel.CashStoreEntries), Money).ShownWhen(nameof(OutOfCashViewModel.HasOffers));
        card.Buttons().ButtonFace("…", ButtonLook.Main).Says("To the projects").Calls(nameof(OutOfCashViewModel.ShowProjects));
        return card.SceneObject;
    }

    /// <summary>A pack of coins or gems, in a dialog that offers it.</summary>
    public static ScreenContent Money { get; } = new("StoreMoney", static () =>
    {
        var cell = CanvasRect.New("Money").AsColumn(8, new Edges(24, 24, 16, 24), Align.Center).Fitted();
        cell.SceneObject.Add<StorePanelEntryViewModel>();
        cell.Fill(StoreShelf.Wall, 32);
        var stage = cell.Group("Stage").Asking(440, 230);
        CanvasRect.New("Model", stage).Sized(10, 10).At(Align.Bottom, 0, 54).ShowsCrate(nameof(StorePanelEntryViewModel.ModelId), 480);
        cell.Line("", Theme.KeyValue, Align.Center).Shows(nameof(StorePanelEntryViewModel.AboutText));
        StoreShelf.AddPrice(cell.Row(0, Align.Center), look: ButtonLook.Plain);
        return cell.SceneObject;
    });

    private static SceneObject BuildFailed()
    {
        var card = DialogCards.New<PurchaseFailedViewModel>(900);
        card.Centred(Theme.Title).Says("Nothing was bought");
        AddReason(InAppPurchaseManager.PurchaseFailed.Unknown, "The store has not confirmed the purchase. If you were charged, it will still arrive.");
        AddReason(InAppPurchaseManager.PurchaseFailed.Failed, "The payment did not go through. You were not charged.");
        AddReason(InAppPurchaseManager.PurchaseFailed.PendingApproval, "The payment waits for approval. What you bought comes right after.");
        AddReason(InAppPurchaseManager.PurchaseFailed.Cancelled, "You stopped the payment, and were not charged.");
        AddReason(InAppPurchaseManager.PurchaseFailed.Blocked, "Payments are switched off for this account.");
        card.Answer(nameof(PurchaseFailedViewModel.Close)).Says("Okay");
        return card.SceneObject;

        void AddReason(InAppPurchaseManager.PurchaseFailed reason, string words) =>
            card.Centred(Theme.Body).Says(words).ShownWhen(nameof(PurchaseFailedViewModel.Failure), reason);
    }

    private static SceneObject BuildSuccessful()
    {
        var card = DialogCards.New<PurchaseSuccessfulViewModel>(800);
        card.Crown(300).Picture(Icons.Gift, 210).At(Align.Center).Shows(nameof(PurchaseSuccessfulViewModel.Icon));
        card.Centred(Theme.Title).Says("Thank you!");
        card.Centred(Theme.Body).Shows(nameof(PurchaseSuccessfulViewModel.Title), "{0}: all yours.");
        card.Answer(nameof(PurchaseSuccessfulViewModel.Close)).Says("Okay");
        return card.SceneObject;
    }
}
