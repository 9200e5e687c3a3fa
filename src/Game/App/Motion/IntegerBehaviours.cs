using Spirefold.Engine;

namespace Spirefold;

/// <summary>Sets a number of the animator when the state begins.</summary>
public sealed class SetIntegerBehavior : StateBehaviour
{
    [Authored] public string ParameterName { get; set; } = "";

    [Authored] public int Value { get; set; }

    public override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer) => animator.SetInt(ParameterName, Value);
}

/// <summary>Draws a number for the animator when the state begins.</summary>
public sealed class RandomIntegerAnimationBehavior : StateBehaviour
{
    [Authored] public string ParameterName { get; set; } = "";

    [Authored] public int InclusiveMin { get; set; }

    [Authored] public int ExclusiveMax { get; set; } = 100;

    public override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer) =>
        animator.SetInt(ParameterName, SharedRandom.Int(InclusiveMin, ExclusiveMax));
}

/// <summary>Tells code when the state begins and ends.</summary>
public sealed class StateTransitionMonitor : StateBehaviour
{
    public event Action<Animator, AnimationStateInfo, int>? StateEntered;

    public event Action<Animator, AnimationStateInfo, int>? StateExited;

    public override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer) => StateEntered?.Invoke(animator, state, layer);

    public override void OnStateExit(Animator animator, AnimationStateInfo state, int layer) => StateExited?.Invoke(animator, state, layer);
}
