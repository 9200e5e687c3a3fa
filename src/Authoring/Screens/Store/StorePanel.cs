using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Store;

/// <summary>A market stall: crates on its shelf, the free one first, and below them what coins buy.</summary>
internal static class StorePanel
{
    private const float Roof = 84;
    private const float HeadHeight = 140;
    private const float Side = 48;

    // Below the counters.
    private const float WideTop = 190;
    private const float UprightTop = 300;
    private const float SellerWidth = 320;
    private const float WideWidth = 1880;
    private const float UprightWidth = 1330;
    private const float OfferHeight = 206;
    private const float UprightOfferHeight = 168;

    public static ScreenContent Screen { get; } = new(
        nameof(StorePanel),
        Build,
        static () => StorePanelController.Show(null, null, StorePanelController.OpenSource.ShopHud),
        static () => StorePanelController.Show(null, ProtoStoreEntry.SectionType.Coins, StorePanelController.OpenSource.CoinHud));

    private static SceneObject Build()
    {
        var panel = CanvasRect.New("StorePanel").Over();
        var store = panel.SceneObject.Add<StorePanelViewModel>();
        var slide = panel.SceneObject.Add<DialogTween>();
        (slide.InSeconds, slide.OutSeconds) = (0.25f, 0.2f);
        (store.TemplateLootPack, store.TemplateBundle) = (StoreShelf.Crate.Template, StoreShelf.Bundle.Template);

        // The counters above it stay free.
        var stall = CanvasRect.New("Stall", panel).At(Align.Top, 0, WideTop).AsColumn(0, new Edges(0, 0, Roof, 36)).Fitted();
        var ground = stall.Plate(Theme.CardColor, Theme.CardRadius);
        (ground.ShadowOffset, ground.ShadowSoftness) = (new Vector2(0, -14), 40);
        var head = stall.Group("Head").AsRow(24, new Edges(Side, Side, 28, 0), Align.Center).Asking(-1, HeadHeight);
        head.Require<LayoutSize>().FlexibleWidth = 1;
        head.Fill(StoreShelf.Wall);
        AddTabs(head, store);
        AddWaiting(head, store);

        var counter = stall.Row(0, Align.TopLeft);
        var shape = stall.SceneObject.Add<StallShape>();
        (shape.Seller, shape.WidthWithSeller, shape.WideTop, shape.UprightTop) = (AddSeller(counter), WideWidth + SellerWidth + (2 * Theme.Margin), WideTop, UprightTop);
        AddShelf(counter, nameof(StorePanelViewModel.OnShelf), 2, 0);
        AddShelf(counter, nameof(StorePanelViewModel.EntriesCoins), 3, 1);

        // Where the seller has no room, the colours are explained below the shelf.
        var legend = stall.Group("Legend").AsRow(0, new Edges(0, 0, 20, 0), Align.Center);
        AddRarities(legend.Row(36));
        shape.Legend = legend.SceneObject;

        var offers = stall.Group("ForCoins").AsGrid(3, 600, OfferHeight, 0, new Edges(Side - StoreShelf.OfferMargin, Side - StoreShelf.OfferMargin, 22, 0));
        Spread(offers, WideWidth + SellerWidth, UprightWidth, 1).UprightHeight = UprightOfferHeight;
        offers.Lists(nameof(StorePanelViewModel.OffersForCoins), StoreShelf.Offer).ShownWhen(nameof(StorePanelViewModel.SellsForCoins));
        offers.SceneObject.Get<UILayoutViewModelBinder>()!.ReuseObjects = true;

        var gems = stall.Group("Gems").AsGrid(6, 360, StoreShelf.GemsHeight, 0, new Edges(0, 0, 12, 0));
        Spread(gems, WideWidth + SellerWidth, UprightWidth, 3);
        gems.Lists(nameof(StorePanelViewModel.EntriesCash), StoreShelf.Gems).ShownWhen(nameof(StorePanelViewModel.SellsGems));

        AddAwning(stall);
        stall.RoundFace(Icons.Close, ButtonLook.Plain, 92).At(Align.TopRight, -18, -16).Calls(nameof(StorePanelViewModel.Close)).Require<LayoutSize>().IsOutside = true;
        AddWait(stall);
        return panel.SceneObject;
    }

    private static void AddTabs(CanvasRect head, StorePanelViewModel store)
    {
        var tabs = head.Tabs("Crates", "Coins");
        tabs.SceneObject.Add<UITabBinder>().BindProperty = nameof(StorePanelViewModel.Tab);
        foreach (var (tab, word, method) in tabs.Tabs.Zip(["Crates", "Coins"], [nameof(StorePanelViewModel.PressDeals), nameof(StorePanelViewModel.PressCoinsCash)]))
        {
            tab.RectOf().Says(word);
            tab.Clicked.Listen(store, method);
        }
    }

    /// <summary>Crates that the player has and hasn't opened.</summary>
    private static void AddWaiting(CanvasRect head, StorePanelViewModel store)
    {
        var place = head.Row(0);
        store.LootPack = place.SceneObject.Add<LootPackButtonViewModel>();
        place.Require<LayoutSize>().IsOutside = true;
        place.At(Align.Right, Side, -14);
        var button = place.ButtonFace("…", ButtonLook.Plain, Icons.Gift).Says("Your crates").Asking(-1, 88).Calls(nameof(LootPackButtonViewModel.Select));
        ((CanvasRect)button.Badge("").Shows(nameof(LootPackButtonViewModel.CountLabel)).Transform.Parent!).SceneObject.Name = "Count";
        button.ShownWhen(nameof(LootPackButtonViewModel.ShowCount));
    }

    private static SceneObject AddSeller(CanvasRect counter)
    {
        var place = counter.Group("Place").AsColumn(0);
        var cell = CanvasRect.New("Seller", place).Asking(SellerWidth, StoreShelf.Height);
        StoreShelf.AddBoard(cell);
        var behind = CanvasRect.New("Behind", cell).Sized(SellerWidth + 60, StoreShelf.Stage + HeadHeight - 40).At(Align.TopLeft, 0, 40 - HeadHeight);
        behind.SceneObject.Add<ClipArea>();
        CanvasRect.New("Hero", behind).Sized(372, 560).At(Align.Top, 12, 100).ShowsHero(Heroes.Ids[2], CitizenState.READY);
        behind.SceneObject.GetBelow<UICitizenHeroBinder>(includeInactive: true)!.LocalEulerAngles = new Vector3(0, 158, 0);
        AddRarities(cell.Column(2, Align.Left).At(Align.BottomLeft, Side, 20));
        return cell.SceneObject;
    }

    /// <summary>What the colours of the chances stand for.</summary>
    private static void AddRarities(CanvasRect legend)
    {
        legend.ShownWhen(nameof(StorePanelViewModel.Tab), StorePanelViewModel.TabView.Deals);
        legend.Line("", Theme.Note with { Color = Theme.Ink }).Says("Chance per reward");
        foreach (var rarity in Rarities.All.Cast<ProtoRarity>())
        {
            var line = legend.Row(14);
            var dot = CanvasRect.New("Dot", line).Sized(22, 22).SceneObject.Add<Box>();
            (dot.Color, dot.Radius, dot.TakesInput) = (Color.Parse("#" + rarity.Color!.Header), 11, false);
            line.Line("", Theme.Note).Says(new TextName(rarity.Name.Package!, rarity.Name.Key!));
        }
    }

    private static void AddShelf(CanvasRect counter, string entries, int uprightColumns, int tab)
    {
        var shelf = counter.Group("Shelf").AsGrid(4, WideWidth / 4, StoreShelf.Height, 0);
        Spread(shelf, WideWidth, UprightWidth, uprightColumns);
        var binder = shelf.SceneObject.Add<UILayoutViewModelBinder>();
        (binder.BindProperty, binder.PrefabProviderProperty, binder.ReuseObjects) = (entries, nameof(StorePanelViewModel.DealsTemplateProvider), true);
        shelf.ShownWhen(nameof(StorePanelViewModel.Tab), (StorePanelViewModel.TabView)tab);
    }

    private static ShelfGrid Spread(CanvasRect shelf, float wide, float upright, int uprightColumns)
    {
        var grid = shelf.SceneObject.Add<ShelfGrid>();
        (grid.WideWidth, grid.NarrowWidth, grid.UprightWidth, grid.UprightColumns) = (wide, WideWidth, upright, uprightColumns);
        grid.Height = grid.UprightHeight = shelf.SceneObject.Get<GridLayout>()!.CellSize.Y;
        return grid;
    }

    /// <summary>While a payment is under way nothing else can be bought.</summary>
    private static void AddWait(CanvasRect stall)
    {
        var veil = CanvasRect.New("Paying", stall).Over();
        veil.Require<LayoutSize>().IsOutside = true;
        var box = veil.SceneObject.Add<Box>();
        (box.Color, box.Radius) = (Theme.CardColor.WithAlpha(0.8f), Theme.CardRadius);
        veil.Line("", Theme.Title, Align.Center).Says("One moment…").Over();
        veil.ShownWhen(nameof(StorePanelViewModel.IapProcessing));
    }

    // Its stripes grow with the stall.
    private static void AddAwning(CanvasRect stall)
    {
        const int Stripes = 17;
        const float Height = 128;
        const float Reach = 40;
        var awning = CanvasRect.New("Awning", stall);
        awning.Require<LayoutSize>().IsOutside = true;
        (awning.AnchorMin, awning.AnchorMax, awning.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        (awning.AnchoredPosition, awning.SizeDelta) = (new Vector2(0, 34), new Vector2(Reach * 2, Height));
        awning.SceneObject.Add<Animator>().Controller = StoreMoves.Awning;
        for (var i = 0; i < Stripes; i++)
        {
            var hem = Stripe("Hem", i, Height).Fill(ColorOf(i), 62);
            (hem.ShadowColor, hem.ShadowOffset, hem.ShadowSoftness) = (Theme.Shadow, new Vector2(0, -8), 8);
        }

        for (var i = 0; i < Stripes; i++)
        {
            Stripe("Cloth", i, Height * 0.54f).Fill(ColorOf(i), i is 0 or Stripes - 1 ? 14 : 0).Sheen = 0.12f;
        }

        CanvasRect Stripe(string name, int number, float height)
        {
            var stripe = CanvasRect.New(name, awning);
            (stripe.AnchorMin, stripe.AnchorMax, stripe.Pivot) = (new Vector2((float)number / Stripes, 1), new Vector2((float)(number + 1) / Stripes, 1), new Vector2(0.5f, 1));
            (stripe.AnchoredPosition, stripe.SizeDelta) = (Vector2.Zero, new Vector2(0.5f, height));
            return stripe;
        }

        static Color ColorOf(int stripe) => Color.Rgb(stripe % 2 == 0 ? 0xE2604Au : 0xFFF6E8u);
    }
}
