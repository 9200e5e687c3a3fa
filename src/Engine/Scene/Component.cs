using System.Collections;

namespace Spirefold.Engine;

/// <summary>A piece of behaviour on a scene object. Made by <see cref="SceneObject.Add{T}"/> or by a template, never by its constructor.</summary>
/// <remarks>
/// Life: constructor, template fields, awake, enable, start before the first update, updates, disable, destroy.
/// On an object that is not active awake waits for the first activation.
/// </remarks>
public abstract class Component : EngineObject
{
    private SceneObject? sceneObject;
    [Authored] private bool enabled = true;
    private bool hasEnded;
    private List<Routine>? routines;
    private List<DelayedCall>? delayedCalls;

    public SceneObject SceneObject => sceneObject
        ?? throw new InvalidOperationException($"{GetType().Name} is not on a scene object yet.");

    public Transform Transform => SceneObject.Transform;

    public override string Name
    {
        get => sceneObject?.Name ?? GetType().Name;
        set => SceneObject.Name = value;
    }

    /// <summary>A disabled component gets no updates; its methods, subscriptions, routines and pointer handlers live on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
            {
                return;
            }

            enabled = value;
            if (sceneObject is not null)
            {
                RefreshLife();
            }
        }
    }

    /// <summary>Enabled, on an active object, and not destroyed.</summary>
    public bool IsActiveAndEnabled => IsLive && !IsDestroyed;

    internal ComponentType Kind { get; private set; } = null!;

    internal Hooks Hooks { get; private set; }

    internal bool IsAwake { get; private set; }

    /// <summary>Between its enable and its disable hook.</summary>
    internal bool IsLive { get; private set; }

    internal bool IsStarted { get; private set; }

    internal bool AwaitsStart { get; set; }

    protected virtual void OnAwake() { }

    protected virtual void OnEnable() { }

    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnLateUpdate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>The window was minimised (true) or restored (false); once a change.</summary>
    protected virtual void OnPause(bool paused) { }

    protected virtual void OnFocus(bool focused) { }

    /// <summary>The program ends; comes before the disable and destroy hooks.</summary>
    protected virtual void OnQuit() { }

    /// <summary>Runs the routine at once to its first wait. The handle has already ended when there are no steps, the object is inactive, or the routine ended there.</summary>
    public Routine StartRoutine(IEnumerator? steps)
    {
        MainThread.Require();
        var routine = new Routine(this, steps);
        if (steps is null || IsDestroyed || !SceneObject.ActiveInHierarchy)
        {
            return routine;
        }

        routines ??= [];
        routines.Add(routine);
        RoutineScheduler.Begin(routine);
        return routine;
    }

    /// <summary>Ends the routine that runs these steps, if one does; started again, they go on where they were.</summary>
    public void StopRoutine(IEnumerator steps) => routines?.Find(r => ReferenceEquals(r.Steps, steps))?.Stop();

    public void StopAllRoutines()
    {
        while (routines is [.., var last])
        {
            last.Stop();
        }
    }

    /// <summary>Calls once after that much game time, in the next frame at the earliest, also while the object is inactive.</summary>
    public DelayedCall After(float seconds, Action action) => Delay(seconds, null, action);

    /// <summary>Calls again and again, first after <paramref name="delay"/> (by default the interval itself).</summary>
    public DelayedCall Every(float interval, Action action, float? delay = null) => Delay(delay ?? interval, interval, action);

    public void CancelDelayedCalls()
    {
        while (delayedCalls is [.., var last])
        {
            last.Cancel();
        }
    }

    /// <summary>Marks this component alone; it goes at the end of the frame, its object stays.</summary>
    public override void Destroy()
    {
        MainThread.Require();
        if (!IsDestroyed)
        {
            IsDestroyed = true;
            SceneGraph.Doom(this);
        }
    }

    public void DestroyNow()
    {
        MainThread.Require();
        IsDestroyed = true;
        SceneObject.Bury(this);
    }

    /// <summary>Between the updates and the late updates: where animators, particles and trails move on.</summary>
    private protected virtual void OnAnimate() { }

    internal void Attach(SceneObject owner, ComponentType kind)
    {
        sceneObject = owner;
        Kind = kind;
        Hooks = kind.Hooks;
    }

    /// <summary>Without the box that a flag's own question needs in code that is still new: it is asked whenever something comes or goes.</summary>
    internal bool Overrides(Hooks hook) => (Hooks & hook) != 0;

    internal void MarkDestroyed() => IsDestroyed = true;

    internal void Forget(Routine routine) => routines?.Remove(routine);

    internal void Forget(DelayedCall call) => delayedCalls?.Remove(call);

    /// <summary>Brings the enable state in line with the component's flag and its object's activity.</summary>
    internal void RefreshLife()
    {
        var active = SceneObject.ActiveInHierarchy && !IsDestroyed;
        if (active && !IsAwake)
        {
            IsAwake = true;
            if (Hooks == Hooks.None)
            {
                IsLive = enabled;
                return;
            }

            SceneGraph.Enlist(this);
            if (Overrides(Hooks.Awake))
            {
                Guard.Run(this, static c => c.OnAwake());
            }

            active = SceneObject.ActiveInHierarchy && !IsDestroyed;
        }

        var live = active && enabled;
        if (live == IsLive)
        {
            return;
        }

        IsLive = live;
        if (!live)
        {
            if (Overrides(Hooks.Disable))
            {
                Guard.Run(this, static c => c.OnDisable());
            }

            return;
        }

        if (!IsStarted)
        {
            SceneGraph.AwaitStart(this);
        }

        if (Overrides(Hooks.Enable))
        {
            Guard.Run(this, static c => c.OnEnable());
        }
    }

    internal void RunStart()
    {
        IsStarted = true;
        if (Overrides(Hooks.Start))
        {
            Guard.Run(this, static c => c.OnStart());
        }
    }

    internal void RunUpdate() => OnUpdate();

    internal void RunAnimate() => OnAnimate();

    internal void RunLateUpdate() => OnLateUpdate();

    internal void RunPause(bool paused) => OnPause(paused);

    internal void RunFocus(bool focused) => OnFocus(focused);

    internal void RunQuit() => OnQuit();

    /// <summary>The end: disable and destroy hooks, then whatever still runs on its behalf.</summary>
    internal void End()
    {
        IsDestroyed = true;
        if (hasEnded)
        {
            return;
        }

        hasEnded = true;
        if (IsLive)
        {
            IsLive = false;
            if (Overrides(Hooks.Disable))
            {
                Guard.Run(this, static c => c.OnDisable());
            }
        }

        if (IsAwake && Overrides(Hooks.Destroy))
        {
            Guard.Run(this, static c => c.OnDestroy());
        }

        StopAllRoutines();
        CancelDelayedCalls();
    }

    private DelayedCall Delay(float seconds, float? interval, Action action)
    {
        MainThread.Require();
        var call = new DelayedCall(this, seconds, interval, action);
        if (!IsDestroyed)
        {
            delayedCalls ??= [];
            delayedCalls.Add(call);
            RoutineScheduler.Add(call);
        }

        return call;
    }
}
