namespace Spirefold;

/// <summary>Offers the coins that are missing. The store isn't open yet.</summary>
public sealed class OutOfCoinDialogController : ClosedScreenController
{
    private OutOfCoinDialogController(Action? callback) => WhenClosed = callback;

    public override ToDoList.Priority Priority => ToDoList.Priority.OutOfCoin;

    public static void Show(int missingAmount, Action? callback) => ToDoList.Add(new OutOfCoinDialogController(callback));
}
