using Spirefold.Engine;

namespace Spirefold;

/// <summary>The parked instances of one template. The last one parked is the next one used.</summary>
public sealed class PoolPrefab : IDisposable
{
    private readonly Stack<SceneObject> stack = [];
    private readonly PrefabPoolPolicy policy;
    private bool isDisposed;

    public PoolPrefab(PrefabPoolPolicy policy)
    {
        ArgumentNullException.ThrowIfNull(policy);
        this.policy = policy;
    }

    /// <summary>How many are parked.</summary>
    public int Count => stack.Count;

    public void Allocate() => Return(policy.Create());

    /// <summary>Comes active, and in the pose in which it was returned.</summary>
    public SceneObject Get()
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        var pooled = PopAlive() ?? policy.Create();
        pooled.Active = true;
        return pooled;
    }

    /// <summary>Destroys what it can't take back.</summary>
    public void Return(SceneObject pooled)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        if (policy.Return(pooled))
        {
            stack.Push(pooled);
        }
        else
        {
            pooled.Destroy();
        }
    }

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            stack.Clear();
            policy.Dispose();
        }
    }

    // Somebody may have destroyed one while it was parked.
    private SceneObject? PopAlive()
    {
        while (stack.TryPop(out var parked))
        {
            if (parked != null)
            {
                return parked;
            }
        }

        return null;
    }
}
