using System.Numerics;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Game.Tests.Ui;

/// <summary>A screen with every element of the theme, as a game would build it.</summary>
internal sealed class Sheet
{
    private const float Width = 960;

    private readonly bool isTemplate;

    public Sheet(CanvasRect screen)
    {
        isTemplate = screen.SceneObject.IsTemplate;
        BuildBars(screen);
        var cards = (Screen.IsPortrait ? screen.Column(40) : screen.Row(40, Align.TopLeft)).At(Align.Center);
        var market = cards.Card("Autumn market", width: Width);
        market.Head().RoundButton(Icons.Close, Saying("closed"));
        BuildMarket(market);
        var orders = cards.Card("Orders", width: Width);
        Orders = BuildOrders(orders);
        var total = orders.Row(28);
        total.Portrait(Icons.Heart.Texture);
        var buyer = total.Column(4).Growing();
        buyer.Text("Mayor Hale");
        buyer.Text("takes them all", Theme.Note);
        total.Button("4,500", Saying("sold"), ButtonLook.Good, Icons.Coin);
    }

    public string Said { get; set; } = "";

    public Counter Coins { get; private set; } = null!;

    public Button Deliver { get; private set; } = null!;

    public Toggle Lanterns { get; private set; } = null!;

    public Toggle Music { get; private set; } = null!;

    public Slider Volume { get; private set; } = null!;

    public TextField Name { get; private set; } = null!;

    public TabBar Days { get; private set; } = null!;

    public ScrollView Orders { get; }

    private Action? Saying(string word) => isTemplate ? null : () => Said = word;

    private void BuildBars(CanvasRect screen)
    {
        var wealth = screen.Row().At(Align.TopLeft, Theme.Margin, Theme.Margin);
        Coins = wealth.Counter(Icons.Coin, 12_480);
        wealth.Counter(Icons.Gem, 145);

        var score = screen.Panel("Score").AsRow(20, new Edges(20, 36, 16, 16)).At(Align.TopRight, Theme.Margin, Theme.Margin);
        score.Dial(0.66f, 84).Text("7", Theme.Body with { Weight = FontWeight.Bold }).Over().Alignment = Align.Center;
        var points = score.Column(4);
        points.Text("City score", Theme.Note);
        points.Text("1,260", Theme.Body with { Weight = FontWeight.Bold });

        var tools = screen.Row(28).At(Align.Bottom, 0, Theme.Margin);
        tools.Button("Build", Saying("build"), ButtonLook.Main, Icons.Build);
        tools.Button("Roads", null, ButtonLook.Plain, Icons.Road);
        tools.Button("Store", null, ButtonLook.Plain, Icons.Store).Badge("2");
        tools.Button("", null, ButtonLook.Plain, Icons.Gear);
    }

    private void BuildMarket(CanvasRect card)
    {
        Days = card.Tabs("Today", "Tomorrow", "Sunday");
        var row = card.Row(36, Align.TopLeft);
        var stage = row.Group("Stage").Sized(330, 330);
        stage.Inlay();
        var stand = stage.Stand(330);
        stand.SceneObject.Add<MeshFilter>().Mesh = TownModels.Shop(2);
        var paint = new Material(Shader.Lit);
        paint.EnableKeyword("_VARIANT_UI");
        stand.SceneObject.Add<MeshRenderer>().SharedMaterial = paint;
        stage.Bubble().At(Align.Top, 0, 24).Text("<sprite name=\"clock\"> 2 h", Theme.Note);
        var text = row.Column(18).Growing();
        text.Text("Stalls line the square, and <color=#F08A4B>everyone</color> wants lanterns. Deliver 20 of them for <sprite name=\"coin\"> 4,500 and <link=\"rules\"><color=#3C97CC>a surprise</color></link>.");
        text.Divider();
        Lanterns = text.CheckBox("Lanterns", true);

        var sound = card.Row(28);
        sound.Picture(Icons.Music, 48, Theme.Quiet);
        Volume = sound.SlideBar(0.4f).Growing();
        Music = sound.Switch(false);
        Name = card.Field("Name your market", null, 856);
        var buttons = card.Row(Theme.Gap, Align.Right);
        buttons.Button("Later", Saying("later"), ButtonLook.Soft);
        Deliver = buttons.Button("Deliver", Saying("delivered"), ButtonLook.Main, Icons.Check);
        Deliver.Badge("3");
    }

    private static ScrollView BuildOrders(CanvasRect card)
    {
        var scroll = card.Scroll(856, 500, 16);
        string[] goods = ["Lanterns", "Pumpkins", "Warm scarves", "Apple cake", "Wooden toys", "Chestnuts"];
        for (var i = 0; i < goods.Length; i++)
        {
            var row = scroll.Content!.Group(goods[i]).AsRow(24, new Edges(24, 18));
            row.Inlay(28);
            row.Picture(i % 2 == 0 ? Icons.Gift : Icons.Star, 60, i % 2 == 0 ? Theme.Accent : null);
            var middle = row.Column(10).Growing();
            middle.Text(goods[i]);
            middle.ProgressBar((i + 2) / (20f - i), Theme.Good, 300, 18);
            row.Text($"{i + 2} / {20 - i}", Theme.Note);
        }

        return scroll;
    }
}
