namespace Spirefold;

public sealed class ComplaintViewModel : ViewModelBase, IBackButtonHandler
{
    private ComplaintDataController? controller;
    private Action<int>? onClose;

    public bool IsExpanded => controller?.Expanded.Value == true;

    public bool IsBlighted => controller is not null && ModelRoot.Instance.CityEconomy.IsBlighted(controller.TileIndex);

    /// <param name="controller">What it shows.</param>
    /// <param name="pick">The pin that it is on. Out of sight, the complaint closes.</param>
    /// <param name="onClose">Told the tile when the player has closed it.</param>
    public void Initialize(ComplaintDataController controller, GuitarPick pick, Action<int>? onClose)
    {
        Unbind();
        (this.controller, this.onClose) = (controller, onClose);
        Initialize(null, null);
        controller.Initialize();
        controller.Expanded.Changed += HandleChanged;
        pick.OnHidden = controller.HandleHidden;
        HandleChanged(null, null);
    }

    public void Close()
    {
        if (controller is not null)
        {
            controller.OnClose();
            onClose?.Invoke(controller.TileIndex);
        }
    }

    public bool OnBackButton()
    {
        if (!IsExpanded)
        {
            return false;
        }

        Close();
        return true;
    }

    protected override void OnDestroy()
    {
        Unbind();
        base.OnDestroy();
    }

    private void Unbind()
    {
        if (controller is not null)
        {
            controller.Expanded.Changed -= HandleChanged;
        }
    }

    private void HandleChanged(object? sender, EventArgs? change)
    {
        SceneObject.Get<GuitarPick>()?.IsInFront = IsExpanded;
        NotifyPropertyChanged(nameof(IsExpanded));
        NotifyPropertyChanged(nameof(IsBlighted));
    }
}
