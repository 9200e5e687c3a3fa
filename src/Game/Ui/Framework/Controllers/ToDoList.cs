using System.Collections;
using Quarn.Core.QLogger;
using Quarn.Game.CrashReporting;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The controllers that want the screen. One is on top; a newcomer of higher priority suspends it, and when that one ends it goes on.
/// The others wait, by priority and then by arrival. The outer list, for what stays above all screens, is asked first.
/// </summary>
/// <remarks>A controller that throws is logged and dropped; the list goes on.</remarks>
public sealed partial class ToDoList(CrashReporter crashReporter)
{
    // The last one suspended comes first.
    private readonly List<GameController> suspended = [];
    private readonly List<GameController> pending = [];
    private GameController? top;
    private bool enabled;
    private bool running;
    private Routine? polling;

    /// <summary>There may be another one on top.</summary>
    public event Action? OnControllerChanged;

    public static ToDoList Instance => ModelRoot.Instance.InnerToDoList;

    public static ToDoList OuterInstance => ModelRoot.Instance.OuterToDoList;

    public static GameController? Controller => Instance.top;

    public static GameController? OuterController => OuterInstance.top;

    public static bool Busy => Controller is not null;

    /// <summary>What may have input; null for everything.</summary>
    public static IEnumerable<Transform>? EnabledUI => OuterController?.EnabledUI ?? Controller?.EnabledUI;

    private bool HasNewcomer => pending is [var first, ..] && Outranks(first);

    public static void Add(GameController item) => Add(Instance, item);

    public static void Add(ToDoList system, GameController item) => system.AddItem(item);

    /// <summary>Whether the one on top lets an object have an event; one that fails to say so does.</summary>
    public static bool FilterInput(Type type, SceneObject go)
    {
        if ((OuterController ?? Controller) is not { } asked)
        {
            return true;
        }

        try
        {
            return asked.FilterInput(type, go);
        }
        catch (Exception exception)
        {
            Log<ToDoList>.Error(exception, "{0} could not say what may have input.", asked.Name);
            return true;
        }
    }

    /// <summary>Whether there is one, on top, suspended or still waiting.</summary>
    public static bool HasController<T>(Func<T, bool>? predicate = null)
        where T : GameController => All<T>().Any(predicate ?? (static _ => true));

    /// <summary>The one that is nearest to the top.</summary>
    public static T? Find<T>()
        where T : GameController => All<T>().FirstOrDefault();

    /// <summary>Until then controllers only wait.</summary>
    public void Enable()
    {
        enabled = true;
        TryUpdate();
    }

    /// <summary>The game ends: who still comes, as from a purchase that was going on, finds no screen any more.</summary>
    public void End() => enabled = false;

    /// <summary>Lets go of a controller that has ended. The one below it goes on, unless another one outranks that.</summary>
    public void Continue(GameController item)
    {
        if (item == top)
        {
            top = null;
            ResumeLast(item);
            TryUpdate();
            if (top is null)
            {
                AnnounceChange();
            }
        }
        else if (!suspended.Remove(item) && !pending.Remove(item))
        {
            return;
        }

        CleanUp(item);
    }

    private static IEnumerable<T> All<T>() => Instance.suspended.Prepend(Instance.top).Concat(Instance.pending).OfType<T>();

    private void AddItem(GameController item)
    {
        Trace("Init", item);
        item.Init(this);
        var place = pending.FindIndex(p => p.Priority < item.Priority);
        pending.Insert(place < 0 ? pending.Count : place, item);
        TryUpdate();
    }

    // At once, so a controller that is ready is on top when the call returns. Those that aren't are asked again each frame.
    private void TryUpdate()
    {
        if (!enabled || running)
        {
            return;
        }

        running = true;
        try
        {
            AskPending();
        }
        finally
        {
            running = false;
        }

        if (HasNewcomer && polling is not { IsRunning: true })
        {
            polling = GameComponent.Instance.StartRoutine(Poll());
        }
    }

    private IEnumerator Poll()
    {
        yield return null;
        while (HasNewcomer)
        {
            TryUpdate();
            yield return null;
        }
    }

    private void AskPending()
    {
        for (var i = 0; i < pending.Count && Outranks(pending[i]);)
        {
            var item = pending[i];
            switch (Ask(item))
            {
                case State.PENDING:
                    i++;
                    break;
                case State.ABORT:
                    pending.Remove(item);
                    CleanUp(item);
                    break;
                default:
                    pending.Remove(item);
                    Enter(item);
                    break;
            }
        }
    }

    private bool Outranks(GameController item) => top is null || item.Priority > top.Priority;

    private void Enter(GameController item)
    {
        if (top is { } previous)
        {
            Trace("Suspend", item);
            suspended.Insert(0, previous);
            top = item;
            Call(previous, static c => c.Suspend());
        }

        SetTop(item);
        Trace("Enter", item);
        Call(item, static c => c.Enter());
        ModelRoot.Instance.InputSystem.CancelInput();
    }

    private void ResumeLast(GameController ended)
    {
        if (suspended is not [var last, ..])
        {
            SetBackButtonHandler(null);
            return;
        }

        suspended.RemoveAt(0);
        Trace("Resume", ended);
        SetTop(last);
        Call(last, static c => c.Resume());
    }

    private void SetTop(GameController item)
    {
        top = item;
        SetBackButtonHandler(item);
        AnnounceChange();
    }

    private void SetBackButtonHandler(GameController? item)
    {
        var stack = ModelRoot.Instance.BackButtonStack;
        if (this == OuterInstance)
        {
            stack.OuterToDoListHandler = item;
        }
        else
        {
            stack.InnerToDoListHandler = item;
        }
    }

    private static State Ask(GameController item)
    {
        try
        {
            var state = item.CheckState();
            var hand = ModelRoot.Instance.InputSystem;
            var isPlayerBusy = hand.IsHandBusy || hand.IsHandReaching
                || (item.Priority < Priority.MAX && (FTUEController.IsAnySpeaking || Controller is { IsUndisturbed: true }));
            return state == State.READY && item.ComesByItself && isPlayerBusy ? State.PENDING : state;
        }
        catch (Exception exception)
        {
            Log<ToDoList>.Error(exception, "{0} could not say whether it is ready, and is dropped.", item.Name);
            return State.ABORT;
        }
    }

    private void Call(GameController item, Action<GameController> step)
    {
        try
        {
            step(item);
        }
        catch (Exception exception)
        {
            Log<ToDoList>.Error(exception, "{0} failed and is dropped.", item.Name);
            Drop(item);
        }
    }

    private void Drop(GameController item)
    {
        try
        {
            item.Exit();
        }
        catch (Exception exception)
        {
            Log<ToDoList>.Error(exception, "{0} failed again while it was dropped.", item.Name);
        }

        Continue(item);
    }

    private void CleanUp(GameController item)
    {
        Trace("Cleanup", item);
        try
        {
            item.Cleanup();
        }
        catch (Exception exception)
        {
            Log<ToDoList>.Error(exception, "{0} may not have given back all that it took.", item.Name);
        }
    }

    private void AnnounceChange()
    {
        foreach (var handler in Delegate.EnumerateInvocationList(OnControllerChanged))
        {
            try
            {
                handler();
            }
            catch (Exception exception)
            {
                Log<ToDoList>.Error(exception, "A change of the controller on top was not followed.");
            }
        }
    }

    private void Trace(string action, GameController cause) =>
        crashReporter.Trace("ToDoList", new Dictionary<string, string> { ["Action"] = action, ["Controller"] = cause.GetType().FullName! });
}
