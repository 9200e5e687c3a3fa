namespace Spirefold;

/// <summary>Offers the gems that are missing. The store isn't open yet.</summary>
public sealed class OutOfCashDialogController : ClosedScreenController
{
    private OutOfCashDialogController(Action? callback) => WhenClosed = callback;

    public override ToDoList.Priority Priority => ToDoList.Priority.OutOfCash;

    public static void Show(int missingAmount, Action? callback) => ToDoList.Add(new OutOfCashDialogController(callback));
}
