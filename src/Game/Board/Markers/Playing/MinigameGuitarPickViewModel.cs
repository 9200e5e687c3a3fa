namespace Spirefold;

public sealed class MinigameGuitarPickViewModel : ViewModelBase
{
    private MinigameReadyDataController? controller;

    public string GetGameIcon => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoMinigame>(controller?.MinigameId ?? "")?.Icon ?? "";

    public void Initialize(MinigameReadyDataController controller)
    {
        this.controller = controller;
        Initialize(null, null);
        NotifyPropertyChanged(nameof(GetGameIcon));
    }
}
