using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Store;

/// <summary>What stands in the store: a crate, another deal, and a building for coins.</summary>
internal static class StoreShelf
{
    public const float Stage = 400;
    public const float Height = 684;

    private const float BoardDepth = 74;

    public const float GemsHeight = 286;

    /// <summary>Around the ground of what coins buy.</summary>
    public const float OfferMargin = 12;

    public static Color Wall { get; } = Color.Rgb(0xD6EEF4);

    public static ScreenContent Crate { get; } = new("StoreCrate", static () => Build(AddCrate, DescribeCrate));

    public static ScreenContent Bundle { get; } = new("StoreBundle", static () => Build(
        static stage => CanvasRect.New("Model", stage).Sized(10, 10).At(Align.Bottom, 0, 112).ShowsCrate(nameof(StorePanelEntryViewModel.ModelId), 620),
        DescribeBundle));

    public static ScreenContent Offer { get; } = new("StoreOffer", BuildOffer);

    /// <summary>Gems for money, where a device sells them.</summary>
    public static ScreenContent Gems { get; } = new("StoreGems", static () =>
    {
        var cell = CanvasRect.New("Gems").AsColumn(2, new Edges(0, 0, 0, 8), Align.Center);
        cell.SceneObject.Add<StorePanelEntryViewModel>();
        var stage = cell.Group("Stage").Asking(240, 112);
        CanvasRect.New("Model", stage).Sized(10, 10).At(Align.Bottom, 0, 26).ShowsCrate(nameof(StorePanelEntryViewModel.ModelId), 230);
        cell.Line("", Theme.Value, Align.Center).Shows(nameof(StorePanelEntryViewModel.AboutText));
        AddPrice(cell.Row(0, Align.Center), 230);
        return cell.SceneObject;
    });

    /// <summary>The wall, and a piece of the board that crates stand on. Side by side they join.</summary>
    public static void AddBoard(CanvasRect cell)
    {
        Strip("Wall", -2, Stage - BoardDepth + 4).Fill(Wall);
        Strip("Board", Stage - BoardDepth, BoardDepth).Fill(Color.Rgb(0xE6C08F));
        Strip("Edge", Stage, 28).Fill(Color.Rgb(0xC48E5A));

        CanvasRect Strip(string name, float top, float height)
        {
            var strip = CanvasRect.New(name, cell);
            strip.Require<LayoutSize>().IsOutside = true;
            (strip.AnchorMin, strip.AnchorMax, strip.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
            (strip.AnchoredPosition, strip.SizeDelta) = (new Vector2(-1, -top), new Vector2(2, height));
            return strip;
        }
    }

    /// <summary>What it costs. The first tap asks, the second pays; while the purse doesn't suffice, a bar shows how far it has come.</summary>
    public static void AddPrice(CanvasRect till, float width = 270, ButtonLook look = ButtonLook.Soft)
    {
        var entry = till.SceneObject.GetAbove<StorePanelEntryViewModel>()!;
        var gift = till.ButtonFace("…", ButtonLook.Main).Says("Open for free").Asking(width + 40, Theme.ButtonHeight).Calls(nameof(StorePanelEntryViewModel.Purchase)).ShownWhen(nameof(StorePanelEntryViewModel.IsGift));
        gift.SceneObject.Name = "OpenGift";

        var place = till.Group("Price").AsRow(0);
        place.ShownWhen(nameof(StorePanelEntryViewModel.IsForSale));
        var buy = place.SceneObject.Add<BuyButtonViewModel>();
        buy.OnPurchase.Listen(entry, nameof(StorePanelEntryViewModel.Purchase));
        var models = place.SceneObject.Add<ViewModelBinder>();
        (models.BindProperties, models.AllowReinitialize) = ([new(nameof(StorePanelEntryViewModel.BuyButtonConfig))], true);
        AddFace(look).Words().Color = Theme.Quiet;
        var face = AddFace(ButtonLook.Good, isAffordable: true);
        var asks = CanvasRect.New("Asks", face).Over().AsColumn(0, new Edges(12, 0), Align.Center);
        asks.Require<LayoutSize>().IsOutside = true;
        asks.Fill(Theme.MainPlate, Theme.Radius);
        asks.Line("", Theme.Note with { Color = Color.White }, Align.Center).Says("Buy?");
        asks.Line("", Theme.KeyValue with { Size = 36, Color = Color.White }, Align.Center).Shows(nameof(BuyButtonViewModel.Cost)).MinFontSize = Theme.Note.Size;
        asks.ShownWhen(nameof(BuyButtonViewModel.DoubleTapShowing));

        var bar = till.ProgressBar(0, Theme.Gem, width - 70, 10).Shows(nameof(StorePanelEntryViewModel.ShareOfPrice)).At(Align.Bottom, 0, 10);
        bar.RectOf().Require<LayoutSize>().IsOutside = true;
        bar.ShownWhen(nameof(StorePanelEntryViewModel.IsTooDear));

        var rest = till.Group("Rest").AsRow(10, new Edges(0), Align.Center).Asking(width, Theme.ButtonHeight);
        rest.Picture(Icons.Clock, 40, Theme.Quiet);
        rest.Line("", Theme.Value with { Color = Theme.Quiet }).Shows(nameof(StorePanelEntryViewModel.RestText));
        rest.ShownWhen(nameof(StorePanelEntryViewModel.IsResting));

        // Green is what the purse suffices for.
        CanvasRect AddFace(ButtonLook faceLook, bool isAffordable = false)
        {
            var face = place.ButtonFace("…", faceLook).Asking(width, Theme.ButtonHeight).Calls(nameof(BuyButtonViewModel.Tap));
            face.Words().Shows(nameof(BuyButtonViewModel.Cost));
            return face.ShownWhen(nameof(BuyButtonViewModel.IsAffordable), isAffordable);
        }
    }

    private static SceneObject Build(Action<CanvasRect> show, Action<CanvasRect> describe)
    {
        var cell = CanvasRect.New("Offer").AsColumn(0, default, Align.Top);
        cell.SceneObject.Add<StorePanelEntryViewModel>();
        AddBoard(cell);
        var stage = cell.Group("Stage").Asking(300, Stage);
        show(stage);
        cell.Group("Gap").Asking(10, 42);
        describe(cell);
        AddPrice(cell.Row(0, Align.Center));
        return cell.SceneObject;
    }

    /// <summary>Its cards, and how likely one is of each rarity.</summary>
    private static void DescribeCrate(CanvasRect cell)
    {
        var name = cell.Row(12, Align.Center).OnBaseline();
        AddTitle(name);
        name.Line("", Theme.Note).Shows(nameof(StorePanelEntryViewModel.CardsText));
        cell.Group("Odds").AsRow(8, new Edges(0, 0, 6, 18), Align.Center).Asking(-1, 68).Lists(nameof(StorePanelEntryViewModel.Odds), RarityTag);
    }

    private static void DescribeBundle(CanvasRect cell)
    {
        AddTitle(cell.Row(0, Align.Center));
        cell.Row(0, Align.Center).Asking(height: 68).Line("", Theme.Value with { Color = Theme.GoodText }).Shows(nameof(StorePanelEntryViewModel.AboutText));
    }

    private static void AddTitle(CanvasRect place) => place.Line("", Theme.KeyValue with { Size = 40 }).Shows(nameof(StorePanelEntryViewModel.Title));

    /// <summary>How likely a card is of a rarity, in the colour of that.</summary>
    public static ScreenContent RarityTag { get; } = new("StoreRarityTag", static () =>
    {
        var tag = CanvasRect.New("Chance").Fitted().AsRow(0, new Edges(12, 0), Align.Center).Asking(height: 44);
        var share = tag.SceneObject.Add<RarityShareViewModel>();
        tag.Fill(Color.White, 14);
        var color = tag.SceneObject.Add<UIColorBinder>();
        (color.HostViewModel, color.BindProperty) = (share, nameof(RarityShareViewModel.Color));
        tag.Line("", Theme.Note with { Color = Theme.CardColor, Weight = FontWeight.Bold }).Shows(nameof(RarityShareViewModel.Chance));
        return tag.SceneObject;
    });

    private static void AddCrate(CanvasRect stage)
    {
        // Light behind what can be opened now.
        var glow = CanvasRect.New("Glow", stage).Sized(300, 300).At(Align.Center, 0, -10);
        var light = glow.Fill(Color.White.WithAlpha(0), 150);
        (light.ShadowColor, light.ShadowOffset, light.ShadowSoftness) = (Color.Rgb(0xFFF2B8), default, 150);
        glow.ShownWhen(nameof(StorePanelEntryViewModel.IsGift));

        var place = CanvasRect.New("Model", stage).Sized(10, 10).At(Align.Bottom, 0, 46);
        place.ShowsCrate(nameof(StorePanelEntryViewModel.PackId), 420, nameof(StorePanelEntryViewModel.IsResting));
        place.HopsWhen(nameof(StorePanelEntryViewModel.IsGift));

        var face = CanvasRect.New("Touch", stage).Over();
        face.SceneObject.Add<HitArea>();
        face.Calls(nameof(StorePanelEntryViewModel.Touch));
    }

    private static SceneObject BuildOffer()
    {
        var cell = CanvasRect.New("Offer").AsRow(12, new Edges(28, 24, 0, 0));
        cell.SceneObject.Add<StorePanelEntryViewModel>();
        var ground = CanvasRect.New("Ground", cell).Over(new Edges(OfferMargin, OfferMargin, 8, 8));
        ground.Require<LayoutSize>().IsOutside = true;
        ground.Fill(Theme.Inset, 32);
        var place = cell.Group("Place").Asking(146, 150);
        CanvasRect.New("Building", place).Sized(164, 164).At(Align.Center, 0, 8).ShowsBuilding(nameof(StorePanelEntryViewModel.NextBuildingId)).ShownWhen(nameof(StorePanelEntryViewModel.KnowsNext));
        var crate = CanvasRect.New("Crate", place).Sized(10, 10).At(Align.Bottom, 0, 26);
        crate.ShowsCrate(nameof(StorePanelEntryViewModel.PackId), 150);
        crate.ShownWhen(nameof(StorePanelEntryViewModel.KnowsNext), false);
        var score = place.Group("Score").AsRow(4, new Edges(8, 12, 0, 0), Align.Center).Asking(height: 38).At(Align.Bottom, 0, 4);
        score.Fill(Theme.CardColor, 19).TakesInput = false;
        score.Picture(Pictures.Cup, 28);
        score.Line("", Theme.Note with { Weight = FontWeight.Bold, Color = Theme.GoodText }).Shows(nameof(StorePanelEntryViewModel.NextCityScore), "+{0:N0}");
        score.ShownWhen(nameof(StorePanelEntryViewModel.KnowsNext));
        var words = cell.Column(4, Align.Left).Growing();
        words.Text("", Theme.Value with { Size = 30 }).Shows(nameof(StorePanelEntryViewModel.Title));
        words.Text("", Theme.Note).Shows(nameof(StorePanelEntryViewModel.NextText));
        AddPrice(cell.Row(0, Align.Center), 220, ButtonLook.Plain);
        return cell.SceneObject;
    }
}
