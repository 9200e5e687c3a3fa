using Spirefold.Engine;

namespace Spirefold;

/// <summary>Takes its object away after a while, or as soon as it is hidden.</summary>
public sealed class SelfDestruct : Component
{
    private bool started;

    [Authored]
    public float Seconds { get; set; } = 1;

    protected override void OnStart()
    {
        started = true;
        After(Seconds, SceneObject.Destroy);
    }

    protected override void OnDisable()
    {
        if (started)
        {
            SceneObject.Destroy();
        }
    }
}
