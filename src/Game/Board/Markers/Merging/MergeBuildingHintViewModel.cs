namespace Spirefold;

public sealed class MergeBuildingHintViewModel : ViewModelBase, IBackButtonHandler
{
    private MergeBuildingHintDataController? controller;

    public bool IsExpanded => controller?.Expanded.Value == true;

    public void Initialize(MergeBuildingHintDataController controller)
    {
        Unbind();
        this.controller = controller;
        Initialize(null, null);
        controller.Expanded.Changed += HandleChanged;
        HandleChanged(null, null);
    }

    public void Close() => controller?.OnClose();

    /// <summary>Takes the building up: those that it could merge with light up.</summary>
    public void ShowPartners()
    {
        if (controller is { } hint)
        {
            Close();
            MergeController.ShowPartners(hint.Transform.ToTileCoordinates().index);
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
        // What the player has opened hides behind no other pin.
        SceneObject.Get<GuitarPick>()?.IsInFront = IsExpanded;
        NotifyPropertyChanged(nameof(IsExpanded));
    }
}
