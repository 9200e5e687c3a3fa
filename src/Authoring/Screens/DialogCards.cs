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

    /// <summary>The buttons at the end of a card, the main one last.</summary>
    public static CanvasRect Buttons(this CanvasRect card) => card.Group("Buttons").AsRow(Theme.Gap, new Edges(0, 0, 16, 8), Align.Right);
}
