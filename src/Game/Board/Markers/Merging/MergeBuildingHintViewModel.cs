namespace Spirefold;

public sealed class MergeBuildingHintViewModel : NoteViewModel
{
    private MergeBuildingHintDataController? controller;

    public void Initialize(MergeBuildingHintDataController controller) => Show(this.controller = controller);

    /// <summary>Takes the building up: those that it could merge with light up.</summary>
    public void ShowPartners()
    {
        if (controller is { } hint)
        {
            Close();
            MergeController.ShowPartners(hint.Transform.ToTileCoordinates().index);
        }
    }
}
