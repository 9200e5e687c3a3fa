namespace Spirefold;

/// <summary>As long as there is a lock, drags and the wheel leave the board's camera where it is.</summary>
public sealed class CameraLockSystem
{
    private int refs;

    public enum LockState
    {
        FREE = 0,
        LOCKED = 1,
    }

    public static CameraLockSystem Instance => ModelRoot.Instance!.CameraLockSystem;

    public Observable<LockState> State { get; } = new(LockState.FREE);

    /// <summary>Locks until the handle is disposed.</summary>
    public static IDisposable GetHandle() => Instance.Lock();

    internal IDisposable Lock()
    {
        refs++;
        State.Value = LockState.LOCKED;
        return new DisposableRefCounter(Release);
    }

    private void Release()
    {
        refs--;
        if (refs == 0)
        {
            State.Value = LockState.FREE;
        }
    }
}
