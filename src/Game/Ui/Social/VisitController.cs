namespace Spirefold;

/// <summary>On top while somebody else's city is visited.</summary>
public abstract class VisitController : GameController
{
    /// <summary>Whose city it is.</summary>
    public abstract long Host { get; }

    /// <summary>Says at the end which building the visitor likes.</summary>
    public EmojiHandleViewModel? EmojiHandle { get; set; }

    /// <summary>Travels to a city of the game's own people. There are no journeys yet.</summary>
    public static void Show(ProtoNpcCity city) => ToDoList.Add(new ClosedVisit());

    /// <summary>The one of the visited city, if it has one.</summary>
    public abstract void PlayMinigame();

    private sealed class ClosedVisit : ClosedScreenController;
}
