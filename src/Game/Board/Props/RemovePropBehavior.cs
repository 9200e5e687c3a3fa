using Spirefold.Engine;

namespace Spirefold;

/// <summary>Takes away what <see cref="AttachPropBehavior"/> brought.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class RemovePropBehavior : MomentBehaviour
{
    public string PropName = "";

    public RemovePropBehavior() => When = StateMoment.OnExit;

    protected override void Act(Animator animator)
    {
        if (PropName.Length > 0)
        {
            animator.SceneObject.Get<AnimationEventHelper>()?.RemoveProp(PropName, destroy: true);
        }
    }
}
