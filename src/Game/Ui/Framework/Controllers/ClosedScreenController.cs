using Spirefold.Engine;

namespace Spirefold;

/// <summary>A screen of a feature that isn't open yet: it ends before it begins. The HUD hides the buttons that lead there.</summary>
public abstract class ClosedScreenController : GameController
{
    public override string Name => GetType().Name;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override IEnumerable<Transform>? EnabledUI => null;

    protected Action? WhenClosed { get; init; }

    /// <summary>Whether the feature behind a screen is open: what invites to it asks first.</summary>
    public static bool IsOpen<T>()
        where T : GameController => !typeof(T).IsSubclassOf(typeof(ClosedScreenController));

    public override ToDoList.State CheckState() => ToDoList.State.ABORT;

    public override void Enter()
    {
    }

    public override void Cleanup() => WhenClosed?.Invoke();
}
