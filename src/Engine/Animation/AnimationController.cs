namespace Spirefold.Engine;

/// <summary>The states of an animated object, and the ways between them. The first state is where an animator begins.</summary>
/// <example><code>
/// var citizen = new AnimationController("Citizen").Bool("walking").Trigger("wave");
/// citizen.State("idle", idle);
/// citizen.State("walk", walk);
/// citizen.State("wave", wave);
/// citizen.Go("idle", "walk").If("walking").Over(0.2f);
/// citizen.Go("walk", "idle").IfNot("walking").Over(0.2f);
/// citizen.GoFromAny("wave").If("wave");
/// citizen.Go("wave", "idle").AtEnd();
/// </code></example>
public sealed class AnimationController : DataAsset
{
    [Authored] private readonly List<AnimationParameter> parameters = [];
    [Authored] private readonly List<AnimationState> states = [];
    [Authored] private readonly List<AnimationTransition> transitions = [];
    private ControllerPlan? plan;

    public AnimationController()
    {
    }

    public AnimationController(string name) => Name = name;

    public IReadOnlyList<AnimationParameter> Parameters => parameters;

    public IReadOnlyList<AnimationState> States => states;

    public IReadOnlyList<AnimationTransition> Transitions => transitions;

    internal ControllerPlan Plan => plan ??= new ControllerPlan(this);

    public AnimationController Trigger(string name) => Add(name, ParameterKind.Trigger, 0);

    public AnimationController Bool(string name, bool initial = false) => Add(name, ParameterKind.Bool, initial ? 1 : 0);

    public AnimationController Int(string name, int initial = 0) => Add(name, ParameterKind.Int, initial);

    public AnimationController Float(string name, float initial = 0) => Add(name, ParameterKind.Float, initial);

    public AnimationState State(string name, AnimationClip? clip = null, float speed = 1, params StateBehaviour[] behaviours)
    {
        var state = new AnimationState(name, clip, speed, behaviours);
        states.Add(state);
        return state;
    }

    /// <summary>Of several ways that are open, the one that was added first is taken; those from any state come before.</summary>
    public AnimationTransition Go(string from, string to) => Add(new AnimationTransition(from, to));

    /// <summary>From any state; from its own target only by a trigger, which begins it anew.</summary>
    public AnimationTransition GoFromAny(string to) => Add(new AnimationTransition(null, to));

    private AnimationController Add(string name, ParameterKind kind, float initial)
    {
        parameters.Add(new AnimationParameter(name, kind, initial));
        return this;
    }

    private AnimationTransition Add(AnimationTransition transition)
    {
        transitions.Add(transition);
        return transition;
    }
}
