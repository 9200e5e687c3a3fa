namespace Spirefold;

/// <summary>Chat, games and contests with friends. It isn't open yet.</summary>
public sealed class SocialPanelController : ClosedScreenController
{
    public static void Show() => ToDoList.Add(new SocialPanelController());
}
