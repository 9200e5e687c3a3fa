/*
 * Builds a complete sample screen under a given rectangle: bars along its edges and a card in the
 * middle with text, controls, a list of orders and buttons. The constructor does all the work, and
 * the properties keep the elements that a caller may want to press or read. Buttons with an action
 * leave a word in Said, so a caller can tell which one was pressed last. Nothing is random, so two
 * sheets built on equal parents are alike.
 */
using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>A screen with every element of the theme, as a game would build it.</summary>
internal sealed class Sheet
{
    public Sheet(CanvasRect screen)
    {
        BuildBars(screen);
        var card = screen.Card("Autumn market", () => Said = "closed").At(Align.Center, 0, 10);
        // One text with the kinds of markup together: a colour, a sprite, and a link with a colour
        // nested inside it.
        card.Text("Stalls line the square, and <color=#F08A4B>everyone</color> wants lanterns. Deliver 20 of them for <sprite name=\"coin\"> 4,500 and <link=\"rules\"><color=#3C97CC>a surprise</color></link>.");
        // The card gets its parts in the order of these calls: text, controls, orders, buttons.
        BuildControls(card);
        Orders = BuildOrders(card);
        var buttons = card.Row(Theme.Gap, Align.Right);
        buttons.Button("Later", () => Said = "later", ButtonLook.Soft);
        Deliver = buttons.Button("Deliver", () => Said = "delivered", ButtonLook.Main, Icons.Check);
        Deliver.Badge("3");
    }

    /// <summary>
    /// Empty until an action has run; each action overwrites the word before it.
    /// </summary>
    public string Said { get; set; } = "";

    /// <summary>
    /// Set in BuildBars, which the constructor calls, so it isn't null once the sheet exists. The
    /// same holds for the properties that BuildControls sets.
    /// </summary>
    public Counter Coins { get; private set; } = null!;

    public Button Deliver { get; }

    public Toggle Lanterns { get; private set; } = null!;

    public Toggle Music { get; private set; } = null!;

    public Slider Volume { get; private set; } = null!;

    public TextField Name { get; private set; } = null!;

    public ScrollView Orders { get; }

    private void BuildBars(CanvasRect screen)
    {
        var wealth = screen.Row().At(Align.TopLeft, Theme.Margin, Theme.Margin);
        Coins = wealth.Counter(Icons.Coin, 12_480);
        wealth.Counter(Icons.Gem, 145);

        var score = screen.Panel("Score").AsColumn(12, new Edges(36, 22)).At(Align.TopRight, Theme.Margin, Theme.Margin);
        score.Text("City score <color=#24455E>1,260</color>", Theme.Note);
        score.ProgressBar(0.66f);

        var tools = screen.Row(28).At(Align.Bottom, 0, Theme.Margin);
        tools.Button("Build", () => Said = "build", ButtonLook.Main, Icons.Build);
        // Roads, Store and the gear have no action, so pressing them leaves Said as it was.
        tools.Button("Roads", null, ButtonLook.Plain, Icons.Road);
        tools.Button("Store", null, ButtonLook.Plain, Icons.Store).Badge("2");
        tools.Button("", null, ButtonLook.Plain, Icons.Gear);
    }

    private void BuildControls(CanvasRect card)
    {
        var row = card.Row(40);
        Lanterns = row.CheckBox("Lanterns", true);
        row.Picture(Icons.Music, 48, Theme.Quiet);
        // The slider takes up the width that the other controls leave in the row.
        Volume = row.SlideBar(0.4f).Growing();
        Music = row.Switch(false);
        // As wide as the scroll view of the orders, which is 856 too; change both together to keep
        // the card's edges even.
        Name = card.Field("Name your market", null, 856);
    }

    private static ScrollView BuildOrders(CanvasRect card)
    {
        // Six rows with pictures of 52 need at least 312, more than the 260 of the view, so there
        // is something to scroll.
        var scroll = card.Scroll(856, 260, 14);
        string[] goods = ["Lanterns", "Pumpkins", "Warm scarves", "Apple cake", "Wooden toys", "Chestnuts"];
        for (var i = 0; i < goods.Length; i++)
        {
            var row = scroll.Content!.Group(goods[i]).AsRow(20, new Edges(24, 12));
            row.Inlay(24);
            // Even rows show an accented gift, odd ones a star without a tint. The first row reads
            // "2 of 20" and the last "7 of 15".
            row.Picture(i % 2 == 0 ? Icons.Gift : Icons.Star, 52, i % 2 == 0 ? Theme.Accent : null);
            row.Text(goods[i]).Growing();
            row.Text($"{i + 2} of {20 - i}", Theme.Note);
        }

        return scroll;
    }
}
