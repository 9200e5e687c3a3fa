namespace Spirefold;

/// <summary>How a contest ended. There are none yet.</summary>
public sealed class ContestResultsDialogController : ClosedScreenController
{
    public static bool AnyCompletedContests() => false;

    public static void Show() => ToDoList.Add(new ContestResultsDialogController());
}
