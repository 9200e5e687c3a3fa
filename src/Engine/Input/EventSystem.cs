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
        Call<IDeselectHandler>(old, static h => h.OnDeselect(SelectionEvent));
        Call<ISelectHandler>(target, static h => h.OnSelect(SelectionEvent));
    }

    /// <summary>Everything under a point of the window, front to back: the interface, then what lies in the scene.</summary>
    public static void HitTest(Vector2 position, List<PointerHit> hits) => HitScan.Run(position, hits);

    /// <summary>Calls all handlers of a kind on one object. What one of them throws is logged, and ends only its own call.</summary>
    public static bool Call<T>(SceneObject? target, Action<T> call)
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

        foreach (var component in target!.ComponentList)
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
                call((handler as T)!);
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
    public static void UpdateSelected() => Call<IUpdateSelectedHandler>(Selected, static h => h.OnUpdateSelected(SelectionEvent));

    internal static void Run()
    {
        if (Module != null)
        {
            Module.Process();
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
