namespace Spirefold;

/// <summary>The advisors' projects side by side; one of them is in view.</summary>
public sealed partial class EnhancementDialogViewModel : ViewModelBase
{
    private EnhancementDialogController? controller;

    /// <summary>In the order in which they are shown.</summary>
    public IEnumerable<ProtoProjectSchedule> GetSchedules =>
        ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoProjectSchedule>().Where(static s => s.IsUnlocked(LocalPlayerInfo.Instance.Blob)).OrderBy(static s => s.UISortIndex);

    public int CurrentFocusIndex { get; private set; }

    public string CurrentFocus => GetSchedules.FirstOrDefault(s => s.UISortIndex == CurrentFocusIndex)?.id ?? "";

    public void Initialize(EnhancementDialogController controller)
    {
        this.controller = controller;
        Initialize(null, null);
        CurrentFocusIndex = controller.StartingIndex;
        NotifyAllPropertiesChanged();
    }

    public void FocusOnEnhancement(int index)
    {
        CurrentFocusIndex = index;
        NotifyPropertyChanged(nameof(CurrentFocusIndex));
        NotifyPropertyChanged(nameof(CurrentFocus));
    }

    public void Close() => controller?.OnBackButton();
}
