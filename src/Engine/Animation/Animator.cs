/*
 * Runs a state machine for one object: each frame OnAnimate passes the clock's step to Advance,
 * which moves the time on, sends the clip's events, tries the ways out of the state and poses the
 * object. Bind must come first; on first need it makes the pose, the behaviour copies and the
 * parameter values from the plan that the controller shares among its animators. Events and
 * listeners run other code in the middle of a step, and that code may set the state back to -1 or
 * drop the plan. This is why Advance, Enter and Show test the state again.
 */
namespace Spirefold.Engine;

/// <summary>
/// Moves its object and what lies below it through the states of a controller. When the object is deactivated
/// it goes back to the first state and the initial parameters. Setting a parameter that the controller lacks does nothing.
/// </summary>
public sealed class Animator : Component
{
    /// <summary>
    /// Null until Bind has succeeded; pose, values and behaviours may be used only while it is set.
    /// </summary>
    private ControllerPlan? plan;
    private Pose pose = null!;
    /// <summary>
    /// One for each parameter of the plan, in the same order, so an index found there fits here.
    /// </summary>
    private float[] values = [];
    private StateBehaviour[][] behaviours = [];
    /// <summary>
    /// Index into the plan's states. At -1 none is entered, and the next Advance begins with state
    /// 0.
    /// </summary>
    private int state = -1;
    /// <summary>
    /// Seconds of the clip since the state was entered, with both speeds counted in. It is not
    /// folded back when a clip loops, so an exit time of 2 waits for two rounds.
    /// </summary>
    private float time;

    [Authored]
    public AnimationController? Controller
    {
        get;
        set
        {
            if (!ReferenceEquals(field, value))
            {
                field = value;
                // Copies, state index and values fit only the old controller. Without a plan, the
                // next Bind builds them anew, and parameters start from their initial values.
                DestroyBehaviours();
                (plan, state) = (null, -1);
            }
        }
    }

    [Authored]
    public float Speed { get; set; } = 1;

    public IReadOnlyList<AnimationParameter> Parameters => Controller?.Parameters ?? [];

    /// <summary>Where it stands; an empty name before its first frame.</summary>
    public AnimationStateInfo State
    {
        get
        {
            if (plan is null || state < 0)
            {
                return new AnimationStateInfo("", 0, 1, 1, false);
            }

            var current = plan.States[state];
            var speed = current.Speed * Speed;
            // A clip of 2 seconds at a combined speed of 2 gives a Length of 1; when time is 3,
            // the normalized time is 1.5. A speed of 0 would make the length infinite, so the
            // plain length is given then.
            return new AnimationStateInfo(current.Name, time / current.Length, speed == 0 ? current.Length : current.Length / speed, speed, current.Clip is { Loops: true });
        }
    }

    public bool HasParameter(string name) => HasParameter(AnimationParameter.HashOf(name));

    public bool HasParameter(int nameHash) => IndexOf(nameHash) >= 0;

    public float GetFloat(string name) => Get(AnimationParameter.HashOf(name));

    /// <summary>
    /// The cast cuts off the fraction: 2.9 reads as 2.
    /// </summary>
    public int GetInt(string name) => (int)Get(AnimationParameter.HashOf(name));

    public bool GetBool(string name) => Get(AnimationParameter.HashOf(name)) != 0;

    public void SetFloat(string name, float value) => SetFloat(AnimationParameter.HashOf(name), value);

    public void SetInt(string name, int value) => SetInt(AnimationParameter.HashOf(name), value);

    public void SetBool(string name, bool value) => SetBool(AnimationParameter.HashOf(name), value);

    public void SetTrigger(string name) => SetTrigger(AnimationParameter.HashOf(name));

    public void SetFloat(int nameHash, float value) => Set(nameHash, value);

    public void SetInt(int nameHash, int value) => Set(nameHash, value);

    public void SetBool(int nameHash, bool value) => Set(nameHash, value ? 1 : 0);

    public void SetTrigger(int nameHash) => Set(nameHash, 1);

    /// <summary>Goes to a state at once, wherever it is. False when there is none of that name.</summary>
    public bool Play(string name, float normalizedTime = 0)
    {
        var target = Bind() ? Array.FindIndex(plan!.States, s => s.Name == name) : -1;
        if (target < 0)
        {
            return false;
        }

        Enter(target, 0);
        // Must follow Enter, which sets the time to 0. Half of a 2-second clip gives 1, and the
        // next Advance sends events only from there on.
        time = normalizedTime * plan!.States[target].Length;
        Show();
        return true;
    }

    /// <summary>Goes on by so many seconds now. A step of 0 takes the transitions that are open, and poses the object.</summary>
    public void Advance(float seconds)
    {
        if (!Bind())
        {
            return;
        }

        if (state < 0)
        {
            Enter(0, 0);
        }

        var current = plan!.States[state];
        var before = time;
        time += seconds * Speed * current.Speed;
        // Fades run on the plain seconds, so neither speed stretches or shortens them.
        pose.Advance(seconds);
        // Events come before the ways out, so a parameter that an event sets can open a way in the
        // same step. A step of 0 covers no time and sends none.
        current.Clip?.SendEvents(before, time, SceneObject);
        // An event may have put the object away.
        if (state >= 0 && !TakeWay())
        {
            Tell(static (b, animator, info) => b.OnStateUpdate(animator, info, 0));
        }

        Show();
    }

    /// <summary>This animator's own copy of a behaviour of one of its states.</summary>
    public T? GetBehaviour<T>()
        where T : StateBehaviour => GetBehaviours<T>().FirstOrDefault();

    public IEnumerable<T> GetBehaviours<T>()
        where T : StateBehaviour => Bind() ? behaviours.SelectMany(b => b).OfType<T>() : [];

    protected override void OnEnable()
    {
        // What was shown before it was put away must not flash up again.
        if (IsStarted)
        {
            Advance(0);
        }
    }

    protected override void OnStart() => Advance(0);

    protected override void OnDisable()
    {
        // Disabling only this component keeps state and parameters; they are reset when the object
        // itself is inactive. Listeners are not told of an exit.
        if (!SceneObject.ActiveInHierarchy && plan is not null)
        {
            state = -1;
            ResetValues();
        }
    }

    protected override void OnDestroy() => DestroyBehaviours();

    private protected override void OnAnimate() => Advance(Clock.Delta);

    // The copies must be real ones, also of behaviours that have no fields to copy.
    private static StateBehaviour Copy(StateBehaviour original)
    {
        var type = AuthoredType.Of(original.GetType());
        var copy = (StateBehaviour)type.New();
        type.Copy(original, copy);
        return copy;
    }

    private bool Bind()
    {
        if (plan is not null)
        {
            return true;
        }

        if (Controller == null || Controller.States.Count == 0)
        {
            return false;
        }

        plan = Controller.Plan;
        pose = new Pose(plan.Poses, SceneObject);
        behaviours = Array.ConvertAll(plan.States, s => s.Behaviours.Select(Copy).ToArray());
        values = new float[plan.Parameters.Length];
        ResetValues();
        return true;
    }

    private void ResetValues()
    {
        for (var i = 0; i < values.Length; i++)
        {
            values[i] = plan!.Parameters[i].Initial;
        }
    }

    /// <summary>
    /// Binding here lets parameters be set before the first frame. Of parameters with the same
    /// hash, the first is found.
    /// </summary>
    private int IndexOf(int nameHash) => Bind() ? Array.IndexOf(plan!.ParameterHashes, nameHash) : -1;

    private float Get(int nameHash) => IndexOf(nameHash) is var index and >= 0 ? values[index] : 0;

    private void Set(int nameHash, float value)
    {
        if (IndexOf(nameHash) is var index and >= 0)
        {
            values[index] = value;
        }
    }

    private bool TakeWay()
    {
        foreach (var way in plan!.Ways[state])
        {
            if (IsOpen(way))
            {
                // Cleared before Enter, so that a trigger which a listener sets during the exit or
                // entry stays set for a later step. Triggers that this way does not ask for also
                // stay.
                TakeTriggers(way);
                Enter(way.Target, way.Transition.Fade);
                return true;
            }
        }

        return false;
    }

    private bool IsOpen(ControllerPlan.Way way)
    {
        // The default exit time of -1 lets any time from 0 up pass. With 0.5 and a clip of 2
        // seconds, the way stays shut until time reaches 1.
        if (time < way.Transition.ExitTime * plan!.States[state].Length)
        {
            return false;
        }

        var hasTrigger = false;
        for (var i = 0; i < way.Parameters.Length; i++)
        {
            if (!way.Conditions[i].Holds(values[way.Parameters[i]]))
            {
                return false;
            }

            hasTrigger |= plan.Parameters[way.Parameters[i]].Kind == ParameterKind.Trigger;
        }

        // A way from any state that leads to the present one would otherwise reopen at each step
        // while its conditions hold, and restart the state. A way that names its state may lead
        // back to it without a trigger.
        return hasTrigger || way.Target != state || way.Transition.From is not null;
    }

    private void TakeTriggers(ControllerPlan.Way way)
    {
        foreach (var parameter in way.Parameters)
        {
            if (plan!.Parameters[parameter].Kind == ParameterKind.Trigger)
            {
                values[parameter] = 0;
            }
        }
    }

    private void Enter(int target, float fade)
    {
        if (state >= 0)
        {
            Tell(static (b, animator, info) => b.OnStateExit(animator, info, 0));
            // A listener may have deactivated the object or changed the controller on exit;
            // entering the target now would undo that reset.
            if (state < 0)
            {
                return;
            }
        }

        (state, time) = (target, 0);
        // Takes the pose shown last as the start of the fade; with 0 seconds the new pose counts
        // in full at once.
        pose.FadeOver(fade);
        Tell(static (b, animator, info) => b.OnStateEnter(animator, info, 0));
    }

    private void Show()
    {
        if (plan is not null && state >= 0)
        {
            var clip = plan.States[state].Clip;
            pose.Show(clip, clip?.TimeAt(time) ?? 0);
        }
    }

    private void Tell(Action<StateBehaviour, Animator, AnimationStateInfo> call)
    {
        var listeners = behaviours[state];
        if (listeners.Length == 0)
        {
            return;
        }

        // Taken once, so all listeners of this call get the same moment, even if one of them
        // changes the state.
        var info = State;
        foreach (var listener in listeners)
        {
            try
            {
                call(listener, this, info);
            }
            catch (Exception exception)
            {
                EngineConsole.Exception(exception, this);
            }
        }
    }

    private void DestroyBehaviours()
    {
        foreach (var listeners in behaviours)
        {
            foreach (var listener in listeners)
            {
                listener.OnDestroy();
            }
        }

        // Emptied so that OnDestroy after a change of controller does not destroy the same copies
        // twice.
        behaviours = [];
    }
}
