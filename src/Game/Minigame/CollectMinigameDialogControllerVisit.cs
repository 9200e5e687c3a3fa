namespace Spirefold;

/// <summary>After a game in somebody else's city. It comes when the player is home again.</summary>
public sealed class CollectMinigameDialogControllerVisit : CollectMinigameDialogController
{
    private CollectMinigameDialogControllerVisit(long host, string cityId, string minigameId)
        : base(cityId, minigameId) => Host = host;

    /// <summary>Whose city it was.</summary>
    public long Host { get; }

    public static void Show(long host, string cityId, string minigameId)
    {
        if (!ToDoList.HasController<CollectMinigameDialogControllerVisit>())
        {
            ToDoList.Add(new CollectMinigameDialogControllerVisit(host, cityId, minigameId));
        }
    }

    protected override CollectMinigameDialogController MakeAgain(string cityId, string minigameId) => new CollectMinigameDialogControllerVisit(Host, cityId, minigameId);
}
