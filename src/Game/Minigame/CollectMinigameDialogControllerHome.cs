namespace Spirefold;

/// <summary>After a game in the player's own city.</summary>
public sealed class CollectMinigameDialogControllerHome : CollectMinigameDialogController
{
    private CollectMinigameDialogControllerHome(string cityId, string minigameId)
        : base(cityId, minigameId)
    {
    }

    public static void Show(string cityId, string minigameId) => ToDoList.Add(new CollectMinigameDialogControllerHome(cityId, minigameId));

    protected override CollectMinigameDialogController MakeAgain(string cityId, string minigameId) => new CollectMinigameDialogControllerHome(cityId, minigameId);
}
