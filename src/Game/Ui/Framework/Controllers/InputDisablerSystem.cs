namespace Spirefold;

/// <summary>No new touch is heard, and no back press gets through, while anyone holds a handle.</summary>
public sealed class InputDisablerSystem : IBackButtonHandler
{
    private int refs;

    public static InputDisablerSystem Instance => ModelRoot.Instance.InputDisablerSystem;

    public static bool IsDisabled => Instance.refs > 0;

    public Observable<bool> InputDisabled { get; } = new();

    public static IDisposable GetHandle()
    {
        var system = Instance;
        system.Count(1);
        return new DisposableRefCounter(() => system.Count(-1));
    }

    public bool OnBackButton() => InputDisabled.Value;

    private void Count(int change)
    {
        refs += change;
        InputDisabled.Value = refs > 0;
    }
}
