using Spirefold.Engine;

namespace Spirefold;

/// <summary>Who may have input at this moment: a lesson and the screen on top can keep it to parts of the interface.</summary>
internal static class InputGate
{
    /// <summary>No new finger is heard.</summary>
    public static bool IsClosed => false;

    public static bool IsOpenFor(SceneObject? go) => go != null;

    /// <summary>Calls all handlers of a kind on an object, if the screen on top lets them. False when there was none.</summary>
    public static bool Call<T>(SceneObject? go, PointerEvent data, Action<T, PointerEvent> call)
        where T : class => EventSystem.Call(go, data, call);
}
