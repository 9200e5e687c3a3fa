namespace Spirefold;

public sealed class ComplaintViewModel : NoteViewModel
{
    private ComplaintDataController? controller;
    private Action<int>? onClose;

    public bool IsBlighted => controller is not null && ModelRoot.Instance.CityEconomy.IsBlighted(controller.TileIndex);

    /// <param name="controller">What it shows.</param>
    /// <param name="pick">The pin that it is on. Out of sight, the complaint closes.</param>
    /// <param name="onClose">Told the tile when the player has closed it.</param>
    public void Initialize(ComplaintDataController controller, GuitarPick pick, Action<int>? onClose)
    {
        (this.controller, this.onClose, pick.OnHidden) = (controller, onClose, controller.HandleHidden);
        controller.Initialize();
        Show(controller);
    }

    public override void Close()
    {
        base.Close();
        if (controller is not null)
        {
            onClose?.Invoke(controller.TileIndex);
        }
    }
}
