namespace Spirefold;

/// <summary>The store. It isn't open yet.</summary>
public sealed class StorePanelController : ClosedScreenController
{
    private StorePanelController(Action? onClose) => WhenClosed = onClose;

    public enum OpenSource
    {
        CoinHud = 0,
        CashHud = 1,
        ShopHud = 2,
        OutOfCoinDialog = 3,
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.Store;

    public static void Show(Action? onClose, ProtoStoreEntry.SectionType? section, OpenSource? openSource) => ToDoList.Add(new StorePanelController(onClose));
}
