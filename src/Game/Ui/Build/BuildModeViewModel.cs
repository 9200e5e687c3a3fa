namespace Spirefold;

/// <summary>The screen of laying roads.</summary>
public sealed class BuildModeViewModel : ViewModelBase
{
    private BuildAllController? controller;
    private bool showFirstToolTip;

    public enum State
    {
        UNCHANGED = 0,
        CHANGES = 1,
    }

    /// <summary>The plan holds something to apply.</summary>
    public Observable<bool> AnyChanges { get; } = new();

    public State GetState => AnyChanges.Value ? State.CHANGES : State.UNCHANGED;

    public bool ShowFirstToolTip => showFirstToolTip;

    public void Initialize(BuildAllController newController)
    {
        controller = newController;
        AnyChanges.Changed += OnAnyChangesChanged;
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void OnApplyButton() => controller?.Apply();

    public void OnCloseButton() => controller?.TryClose();

    public void InfoButtonPressed() => SetProperty(ref showFirstToolTip, !showFirstToolTip, nameof(ShowFirstToolTip));

    protected override void OnDestroy()
    {
        AnyChanges.Changed -= OnAnyChangesChanged;
        base.OnDestroy();
    }

    private void OnAnyChangesChanged(object? sender, EventArgs? args) => NotifyPropertyChanged(nameof(GetState));
}
