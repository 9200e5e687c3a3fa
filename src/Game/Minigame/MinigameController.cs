namespace Spirefold;

/// <summary>A game in the city. It isn't open yet.</summary>
public sealed class MinigameController : ClosedScreenController
{
    /// <param name="host">Whose city it is in; 0 for the player's own.</param>
    public static void Show(long host, string minigameId) => ToDoList.Add(new MinigameController());
}
