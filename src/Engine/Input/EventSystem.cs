using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Finds what lies under a pointer, and brings events there.</summary>
public static class EventSystem
{
    private static readonly BaseEvent SelectionEvent = new();
    private static readonly PointerRouter Router = new();

    // Calls nest, and a handler may add or remove others: each call has a list of its own.
    private static readonly Stack<List<Component>> FreeLists = new();

    /// <summary>What turns the frame's input into calls of handlers. Without one, an own simple way does.</summary>
    public static PointerModule? Module { get; internal set; }

    /// <summary>The object that keys go to.</summary>
    public static SceneObject? Selected { get; private set; }

    public static void Select(SceneObject? target)
    {
        if (Selected == target)
        {
            return;
        }

        var old = Selected;
        Selected = target;
        Call(old, SelectionEvent, static (IDeselectHandler h, BaseEvent e) => h.OnDeselect(e));
        Call(target, SelectionEvent, static (ISelectHandler h, BaseEvent e) => h.OnSelect(e));
    }

    /// <summary>Everything under a point of the window, front to back: the interface, then what lies in the scene.</summary>
    public static void HitTest(Vector2 position, List<PointerHit> hits) => HitScan.Run(position, hits);

    /// <summary>Calls all handlers of a kind on one object. What one of them throws is logged, and ends only its own call.</summary>
    /// <example><code>EventSystem.Call(target, data, static (IDragHandler h, PointerEvent e) => h.OnDrag(e));</code></example>
    public static bool Call<T, TEvent>(SceneObject? target, TEvent data, Action<T, TEvent> call)
        where T : class
    {
        if (target == null)
        {
            return false;
        }

        if (!FreeLists.TryPop(out var handlers))
        {
            handlers = [];
        }

        foreach (var component in target.ComponentList)
        {
            if (component is T && !component.IsDestroyed)
            {
                handlers.Add(component);
            }
        }

        foreach (var handler in handlers)
        {
            try
            {
                call((handler as T)!, data);
            }
            catch (Exception exception)
            {
                EngineConsole.Exception(exception, handler);
            }
        }

        var hasAny = handlers.Count > 0;
        handlers.Clear();
        FreeLists.Push(handlers);
        return hasAny;
    }

    /// <summary>Tells the selected object that a frame has come.</summary>
    public static void UpdateSelected() =>
        Call(Selected, SelectionEvent, static (IUpdateSelectedHandler h, BaseEvent e) => h.OnUpdateSelected(e));

    internal static void Run()
    {
        if (Module != null)
        {
            Guard.Run(Module, static m => m.Process());
        }
        else
        {
            Router.Process();
        }
    }

    internal static void Restart()
    {
        Selected = null;
        Router.Restart();
    }
}
