using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A state of the screen that takes it over for a while: a dialog, a mode, a lesson. A static <c>Show</c> makes it and adds it to a <see cref="ToDoList"/>,
/// which says when it comes to the top. It ends itself, by <see cref="Exit"/>.
/// </summary>
public abstract class GameController : IBackButtonHandler
{
    private ToDoList? system;

    public abstract string Name { get; }

    public abstract ToDoList.Priority Priority { get; }

    /// <summary>The player hasn't asked for it. It waits until his hand has rested, so that it never comes under a click that was meant for something else, and, unless it is urgent, until a lesson has said what it has to say.</summary>
    public virtual bool ComesByItself => false;

    /// <summary>Whatever its priority, only what is urgent comes over it by itself.</summary>
    public virtual bool IsUndisturbed => false;

    /// <summary>What takes input while this is on top; null for everything.</summary>
    public abstract IEnumerable<Transform>? EnabledUI { get; }

    public virtual void Init(ToDoList system) => this.system = system;

    /// <summary>Asked each frame while it could come to the top.</summary>
    public virtual ToDoList.State CheckState() => ToDoList.State.READY;

    public abstract void Enter();

    /// <summary>Another one comes on top.</summary>
    public virtual void Suspend() { }

    public virtual void Resume() { }

    public virtual void Exit() => system?.Continue(this);

    /// <summary>The last call, once, in whatever way it ended, also without having been on top. What it took is given back here.</summary>
    public virtual void Cleanup() { }

    public virtual bool OnBackButton() => false;

    /// <summary>Whether an object may get an event of this kind of handler.</summary>
    public virtual bool FilterInput(Type type, SceneObject go) => true;
}
