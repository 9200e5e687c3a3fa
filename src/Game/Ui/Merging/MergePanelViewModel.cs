namespace Spirefold;

/// <summary>A panel beside a held building: what it would become, and a button for that.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class MergePanelViewModel : ViewModelBase
{
    private MergeHandleViewModel? mergeHandle;
    private TileCoordinates mergeCoords;

    public TileData? GetMergeData => GameboardModel.Instance.Get(mergeCoords);

    public string GetTypeName => GetMergeData is { Id: var id } ? GameHelper.T("Dialogs", id + "_name") : "";

    /// <summary>As players count: the first level is 1.</summary>
    public int GetDensity => (Building?.Level(ModelRoot.Instance.ProtoDB) ?? 0) + 1;

    public int GetNextDensity => GetDensity + 1;

    public string GetHintColor => "0095FF";

    public int GetUpgradeCost => Building?.GetUpgradeCost(ModelRoot.Instance.ProtoDB) ?? 0;

    private ProtoBuilding? Building => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(GetMergeData?.Id ?? "");

    public void Initialize(MergeHandleViewModel viewModel, TileCoordinates coords)
    {
        (mergeHandle, mergeCoords) = (viewModel, coords);
        base.Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void OnUpgradButtonPressed() => mergeHandle?.MergeButton();
}
