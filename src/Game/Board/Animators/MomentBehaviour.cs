using Spirefold.Engine;

namespace Spirefold;

/// <summary>Acts once in each stay in its state: when it is entered, when it is left, or some time in between.</summary>
public abstract class MomentBehaviour : StateBehaviour
{
    public StateMoment When;

    /// <summary>Seconds from the entry, for <see cref="StateMoment.AfterDelay"/>.</summary>
    public float Delay;

    private bool done;

    public sealed override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer)
    {
        if (When == StateMoment.OnEnter)
        {
            Act(animator);
            done = true;
        }
    }

    public sealed override void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer)
    {
        if (!done && When == StateMoment.AfterDelay && Delay <= state.NormalizedTime * state.Length)
        {
            Act(animator);
            done = true;
        }
    }

    public sealed override void OnStateExit(Animator animator, AnimationStateInfo state, int layer)
    {
        if (When == StateMoment.OnExit)
        {
            Act(animator);
        }

        done = false;
    }

    protected abstract void Act(Animator animator);
}
