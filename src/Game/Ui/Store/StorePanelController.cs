namespace Spirefold;

/// <summary>The store. It closes at once, since it isn't open yet.</summary>
public sealed class StorePanelController : ClosedScreenController
{
    private readonly Action? onClose;

    private StorePanelController(Action? onClose) => this.onClose = onClose;

    public enum OpenSource
    {
        CoinHud = 0,
        CashHud = 1,
        ShopHud = 2,
        OutOfCoinDialog = 3,
    }

    public static void Show(Action? onClose, ProtoStoreEntry.SectionType? section, OpenSource? openSource) => ToDoList.Add(new StorePanelController(onClose));

    public override void Cleanup() => onClose?.Invoke();
}
