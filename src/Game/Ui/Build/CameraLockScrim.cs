using static Spirefold.CameraLockSystem;

namespace Spirefold;

/// <summary>Tells the interface whether the board's camera is locked.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class CameraLockScrim : ViewModelBase
{
    private CameraLockSystem? system;

    public LockState GetState => system?.State.Value ?? LockState.FREE;

    protected override void OnStart()
    {
        system = Instance;
        system.State.Changed += OnStateChanged;
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        if (system is not null)
        {
            system.State.Changed -= OnStateChanged;
        }

        base.OnDestroy();
    }

    private void OnStateChanged(object? sender, EventArgs? args) => NotifyPropertyChanged(nameof(GetState));
}
