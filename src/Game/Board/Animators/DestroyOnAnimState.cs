using Spirefold.Engine;

namespace Spirefold;

/// <summary>Takes its object away as soon as its animator reaches one of some states.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class DestroyOnAnimState : Component
{
    private Animator? animator;

    [Authored]
    public string[] AnimStateNames { get; set; } = [];

    protected override void OnStart() => animator = SceneObject.Get<Animator>();

    protected override void OnUpdate()
    {
        if (animator is not null && Array.IndexOf(AnimStateNames, animator.State.Name) >= 0)
        {
            SceneObject.Destroy();
        }
    }
}
