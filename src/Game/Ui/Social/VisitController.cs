namespace Spirefold;

/// <summary>On top while somebody else's city is visited.</summary>
public abstract class VisitController : GameController
{
    /// <summary>Whose city it is.</summary>
    public abstract long Host { get; }

    /// <summary>Says at the end which building the visitor likes.</summary>
    public EmojiHandleViewModel? EmojiHandle { get; set; }

    /// <summary>Travels to another player's city. There are no journeys yet.</summary>
    /// <param name="minigameId">The game that the journey is about, if any.</param>
    public static void Show(long host, string cityId, string? minigameId = null) => ToDoList.Add(new ClosedVisit());

    /// <summary>Travels to a city of the game's own people.</summary>
    public static void Show(ProtoNpcCity city) => ToDoList.Add(new ClosedVisit());

    /// <summary>The one of the visited city, if it has one.</summary>
    public abstract void PlayMinigame();

    private sealed class ClosedVisit : ClosedScreenController;
}
