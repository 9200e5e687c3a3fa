using Spirefold.Engine;

namespace Spirefold;

/// <summary>Passes an object's updates on to handlers of others. It goes with the last of them.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UpdateDelegate : Component
{
    private event Action? UpdateEvent;

    public static void RegisterForUpdate(SceneObject target, Action handler) => (target.Get<UpdateDelegate>() ?? target.Add<UpdateDelegate>()).UpdateEvent += handler;

    public static void DeregisterForUpdate(SceneObject target, Action handler)
    {
        if (target.Get<UpdateDelegate>() is { } updates)
        {
            updates.UpdateEvent -= handler;
            if (updates.UpdateEvent is null)
            {
                updates.Destroy();
            }
        }
    }

    protected override void OnUpdate() => UpdateEvent?.Invoke();
}
