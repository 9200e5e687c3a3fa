namespace Spirefold.Engine;

/// <summary>
/// Code that goes with a state of a controller. Every animator has a copy of its own; all fields are authored,
/// and references point to what the controller can reach: assets, not objects of the scene.
/// </summary>
public abstract class StateBehaviour
{
    public virtual void OnStateEnter(Animator animator, AnimationStateInfo state, int layer) { }

    /// <summary>Each frame from the one after the entry on.</summary>
    public virtual void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer) { }

    public virtual void OnStateExit(Animator animator, AnimationStateInfo state, int layer) { }

    /// <summary>Its animator has been destroyed.</summary>
    public virtual void OnDestroy() { }
}
