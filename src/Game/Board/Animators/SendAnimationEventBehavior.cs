using Spirefold.Engine;

namespace Spirefold;

/// <summary>Calls a method on the components of the animated object.</summary>
public sealed class SendAnimationEventBehavior : MomentBehaviour
{
    public AnimationEvent? Message;

    protected override void Act(Animator animator) => Message?.Send(animator.SceneObject);
}
