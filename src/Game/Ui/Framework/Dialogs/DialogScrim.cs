namespace Spirefold;

/// <summary>The dark layer behind dialogs.</summary>
public sealed class DialogScrim : ViewModelBase
{
    private DialogScrimSystem? system;

    public DialogScrimSystem.State GetState => system?.ScrimState.Value ?? DialogScrimSystem.State.NoDialogs;

    public float GetRatio => system?.ScrimRatio.Value ?? 0;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        StopFollowing();
        system = DialogScrimSystem.Instance;
        system.ScrimState.Changed += OnStateChanged;
        system.ScrimRatio.Changed += OnRatioChanged;
        NotifyAllPropertiesChanged();
    }

    protected override void OnStart() => Initialize(null, null);

    protected override void OnDestroy()
    {
        StopFollowing();
        base.OnDestroy();
    }

    private void StopFollowing()
    {
        if (system is not null)
        {
            system.ScrimState.Changed -= OnStateChanged;
            system.ScrimRatio.Changed -= OnRatioChanged;
        }
    }

    private void OnStateChanged(object? sender, EventArgs? e) => NotifyPropertyChanged(nameof(GetState));

    private void OnRatioChanged(object? sender, EventArgs? e) => NotifyPropertyChanged(nameof(GetRatio));
}
