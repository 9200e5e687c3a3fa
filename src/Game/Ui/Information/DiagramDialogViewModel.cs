namespace Spirefold;

public sealed class DiagramDialogViewModel : ViewModelBase
{
    private DiagramDialogController? controller;

    public enum State
    {
        ROAD_BUILDING,
        CAR_ECONOMY,
        MERGING,
        EP,
    }

    public State GetState => controller?.Diagram ?? default;

    public string GetTitle => $"Diagram_{GetState}_title";

    public string GetBody => $"Diagram_{GetState}_body";

    public string GetCTA => $"Diagram_{GetState}_cta";

    public void Initialize(DiagramDialogController controller)
    {
        this.controller = controller;
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void CloseDialog() => controller?.CloseDialog();
}
