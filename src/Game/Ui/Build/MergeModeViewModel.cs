using Spirefold.Engine;

namespace Spirefold;

/// <summary>The screen of moving, merging and storing: it stands between the handle with the building and the mode's controller.</summary>
public sealed class MergeModeViewModel : ViewModelBase
{
    private MergeController? controller;

    /// <summary>Template of the handle that holds a building.</summary>
    [Authored] public SceneObject? storageHandlePrefab;

    /// <summary>Tiles of the buildings that can merge with the held one.</summary>
    public List<int> MergeTargetIndices { get; } = [];

    public void Initialize(MergeController newController)
    {
        controller = newController;
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void SpawnMergeCompass(int index) => MergeTargetIndices.Add(index);

    public void PrepareApply() => controller?.PrepareApply();

    public void OnApplyButton() => controller?.Apply();

    public void OnCloseButton() => controller?.TryClose();

    public void ConfirmMerge2(Action confirm) => controller?.ConfirmMerge2(confirm);
}
