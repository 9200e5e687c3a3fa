using Spirefold.Engine;

namespace Spirefold;

/// <summary>Who may have input at this moment: the screen on top can keep it to parts of the interface.</summary>
internal static class InputGate
{
    // Before there is a game, there are no screens either.
    private static bool HasScreens => ModelRoot.InstanceOrNull is not null;

    /// <summary>No new finger is heard.</summary>
    public static bool IsClosed => HasScreens && InputDisablerSystem.IsDisabled;

    public static bool IsOpenFor(SceneObject? go) =>
        go != null && (go.Get<BypassForcedInputFlows>() is not null || !HasScreens || LiesIn(go, ToDoList.EnabledUI));

    /// <summary>Calls all handlers of a kind on an object, if the screen on top lets them. False when nobody was called.</summary>
    public static bool Call<T>(SceneObject? go, PointerEvent data, Action<T, PointerEvent> call)
        where T : class =>
        go != null
        && (go.Get<BypassForcedInputFlows>() is not null || !HasScreens || ToDoList.FilterInput(typeof(T), go))
        && EventSystem.Call(go, data, call);

    /// <summary>Whether it is one of these parts, or below one; null stands for everything.</summary>
    public static bool LiesIn(SceneObject go, IEnumerable<Transform>? enabled)
    {
        if (enabled is null)
        {
            return true;
        }

        foreach (var root in enabled)
        {
            for (var at = go.Transform; at is not null; at = at.Parent)
            {
                if (at == root)
                {
                    return true;
                }
            }
        }

        return false;
    }
}
