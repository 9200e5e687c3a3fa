/*
 * Keeps one PoolPrefab for each template and makes it when the template is first used. Allocate
 * and Get find the pool by the template, Return by the PoolSource that the object carries. Dispose
 * ends all pools together.
 */
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Pools of scene objects, by the template that they are made from. Parked ones wait below a container, inactive.</summary>
public sealed class MultiPoolPrefab : MultiPool<SceneObject, SceneObject>
{
    /// <summary>
    /// By the template's InstanceId, which PoolSource.Id must equal for an object to find its way
    /// back.
    /// </summary>
    private readonly Dictionary<int, PoolPrefab> pools = [];
    private readonly SceneObject container;
    private bool isDisposed;

    public MultiPoolPrefab(SceneObject container)
    {
        ArgumentNullException.ThrowIfNull(container);
        this.container = container;
    }

    public override void Allocate(SceneObject? template)
    {
        if (template != null)
        {
            PoolOf(template).Allocate();
        }
    }

    public override SceneObject? Get(SceneObject? template) => template == null ? null : PoolOf(template).Get();

    /// <summary>Destroys what no pool here has made.</summary>
    public override void Return(SceneObject? pooled)
    {
        if (pooled == null)
        {
            return;
        }

        // After Dispose the dictionary is empty, so objects that come back late are destroyed and
        // not parked.
        if (pooled.Get<PoolSource>() is { } source && pools.TryGetValue(source.Id, out var pool))
        {
            pool.Return(pooled);
        }
        else
        {
            pooled.Destroy();
        }
    }

    public override void Dispose()
    {
        if (isDisposed)
        {
            return;
        }

        // Set before the pools are disposed, so a second call, even from within, does nothing.
        isDisposed = true;
        foreach (var pool in pools.Values)
        {
            pool.Dispose();
        }

        pools.Clear();
    }

    private PoolPrefab PoolOf(SceneObject template)
    {
        if (!pools.TryGetValue(template.InstanceId, out var pool))
        {
            var name = string.Create(CultureInfo.InvariantCulture, $"Pool_{template.InstanceId}_{template.Name}");
            // Each pool has its own node below the container: template "Tree" with id 42 gets
            // "Pool_42_Tree". The name is only a label; pools are found by id.
            pools[template.InstanceId] = pool = new PoolPrefab(new PrefabPoolPolicy(template, new SceneObject(name, container)));
        }

        return pool;
    }
}
