namespace Spirefold;

public sealed class LockedBuildingDialogViewModel : ViewModelBase
{
    private LockedBuildingDialogController? controller;

    public string? BuildingName => controller?.GetBuildingName;

    /// <summary>For its picture.</summary>
    public string? BuildingId => controller?.BuildingId;

    public string? PaletteId => controller?.PaletteId;

    public bool NeedsCityScore => CityScoreNeeded > ModelRoot.Instance.CityScoreMonitoringSystem.CityScore.Value;

    /// <summary>The land waits for the player to take it.</summary>
    public bool IsOffered => !NeedsCityScore;

    public int CityScoreNeeded => controller?.GetCityScoreNeeded ?? 0;

    public void Initialize(LockedBuildingDialogController controller)
    {
        Initialize(null, null);
        this.controller = controller;
        NotifyAllPropertiesChanged();
    }

    public void GoToSign() => controller?.GoToSign();

    public void CloseDialog() => controller?.OnBackButton();
}
