using Spirefold.Engine;

namespace Spirefold;

/// <summary>Takes its object away after a while, or as soon as it is hidden.</summary>
public sealed class SelfDestruct : Component
{
    private double begun;
    private bool hasStarted;
    private bool isCounting;

    [Authored]
    public float Seconds { get; set; } = 1;

    /// <summary>Where it goes after its time, to be used again.</summary>
    public MultiPoolPrefab? Pool { get; set; }

    protected override void OnEnable()
    {
        if (hasStarted)
        {
            OnStart();
        }
    }

    protected override void OnStart() => (hasStarted, isCounting, begun) = (true, true, Clock.Game);

    protected override void OnUpdate()
    {
        if (Clock.Game < begun + Seconds)
        {
            return;
        }

        isCounting = false;
        if (Pool is { } pool)
        {
            pool.Return(SceneObject);
        }
        else
        {
            SceneObject.Destroy();
        }
    }

    protected override void OnDisable()
    {
        if (isCounting)
        {
            SceneObject.Destroy();
        }
    }
}
