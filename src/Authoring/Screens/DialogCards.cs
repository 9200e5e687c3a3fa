using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>What dialogs begin with.</summary>
internal static class DialogCards
{
    /// <summary>A white card in the middle of the screen that slides in from below, with its view model on it.</summary>
    public static CanvasRect New<T>(float width = 960)
        where T : ViewModelBase, new()
    {
        var card = CanvasRect.New("Card").At(Align.Center).AsCard(width);
        card.SceneObject.Add<T>();
        var slide = card.SceneObject.Add<DialogTween>();
        (slide.InSeconds, slide.OutSeconds) = (0.25f, 0.2f);
        return card;
    }

    /// <summary>The card's title, and what closes it. The label may be told what to say.</summary>
    public static Label Title(this CanvasRect card, string? closeMethod = null)
    {
        var head = card.Row().Asking(height: 80);
        head.SceneObject.Name = "Head";
        var title = head.Text("", Theme.Title, "Title").Growing();
        if (closeMethod is not null)
        {
            head.RoundFace(Icons.Close).Calls(closeMethod);
        }

        return title;
    }

    /// <summary>A picture that stands on the card's upper edge, in front of a light disc. What is shown goes onto the returned rectangle.</summary>
    public static CanvasRect Crown(this CanvasRect card, float size = 320)
    {
        const float Ring = 14;
        const float UsualHeight = 560;
        var below = size * 0.42f;

        // Picture and card together stand in the middle.
        card.Pivot = card.Pivot with { Y = 0.5f + ((size - below) / 2 / UsualHeight) };
        card.Group("Room").Asking(height: below - Theme.Gap);
        var disc = CanvasRect.New("Crown", card).Sized(size, size).At(Align.Top, 0, below - size);
        disc.Require<LayoutSize>().IsOutside = true;
        disc.Plate(Theme.CardColor, size / 2).TakesInput = false;
        var ground = CanvasRect.New("Ground", disc).Over(new Edges(Ring));
        Fill(ground, 0xD6EEF4);
        return CanvasRect.New("Picture", disc).Sized(size * 0.86f, size * 0.86f).At(Align.Center, 0, size * 0.05f);
    }

    /// <summary>A crown with a piece of the country, for a building to stand on.</summary>
    public static CanvasRect Place(this CanvasRect card, float size = 380)
    {
        var place = card.Crown(size);
        var ground = (CanvasRect)place.Parent!.Children[0];
        ground.SceneObject.Add<ClipArea>().Radius = ground.SceneObject.Get<Box>()!.Radius;
        AddRound(0.16f, 0.3f, 0.3f, 0xFFF3C4);
        AddRound(1.1f, -0.42f, -0.56f, 0xB9DC93);
        AddRound(1.3f, 0.3f, -0.68f, 0xA4D07A);
        AddRound(1.7f, 0, -0.92f, 0x8CC35F);
        return place;

        void AddRound(float diameter, float x, float y, uint color) =>
            Fill(CanvasRect.New("Country", ground).Sized(diameter * size, diameter * size).At(Align.Center, x * size, y * size), color);
    }

    private static void Fill(CanvasRect round, uint color)
    {
        var box = round.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.TakesInput) = (Color.Rgb(color), 1000, false);
    }

    /// <summary>A line in the middle of the card.</summary>
    public static Label Centred(this CanvasRect card, TextLook look)
    {
        var label = card.Text("", look);
        label.Alignment = Align.Center;
        return label;
    }

    /// <summary>One of several things to know, with its sign.</summary>
    public static void Fact(this CanvasRect card, Icon icon, string english)
    {
        var fact = card.Group("Fact").AsRow(24, new Edges(28, 28, 16, 16));
        fact.Inlay(28).TakesInput = false;
        fact.Picture(icon, 64, icon.IsColored ? Color.White : Theme.Ink);
        fact.Text("", Theme.Body).Growing().Says(english);
    }

    /// <summary>The one button of a card that only tells something.</summary>
    public static CanvasRect Answer(this CanvasRect card, string method) => card.Answers().ButtonFace("…", ButtonLook.Main).Calls(method);

    /// <summary>What a card that is centred can be answered with, the main button last.</summary>
    public static CanvasRect Answers(this CanvasRect card) => card.Group("Buttons").AsRow(Theme.Gap, new Edges(0, 0, 16, 8), Align.Center);

    /// <summary>The buttons at the end of a card, the main one last.</summary>
    public static CanvasRect Buttons(this CanvasRect card) => card.Group("Buttons").AsRow(Theme.Gap, new Edges(0, 0, 16, 8), Align.Right);
}
