using Spirefold.Engine;

namespace Spirefold;

/// <summary>Plays a state a little faster or slower, so that many of a kind don't move in step.</summary>
public sealed class RandomSpeedBehavior : StateBehaviour
{
    public float MinSpeed = 0.9f;
    public float MaxSpeed = 1.1f;

    /// <summary>Another speed each time, instead of one for good.</summary>
    public bool RerollEveryTime;

    /// <summary>The speed stays when the state is left.</summary>
    public bool DoNotReset;

    private float? speedMultiplier;
    private float oldSpeed = 1;

    public override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer)
    {
        oldSpeed = animator.Speed;
        if (RerollEveryTime || speedMultiplier is null)
        {
            speedMultiplier = SharedRandom.Float(MinSpeed, MaxSpeed);
        }

        animator.Speed = speedMultiplier.Value;
    }

    public override void OnStateExit(Animator animator, AnimationStateInfo state, int layer)
    {
        if (!DoNotReset)
        {
            animator.Speed = oldSpeed;
        }
    }
}
