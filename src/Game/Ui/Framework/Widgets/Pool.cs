using System.Diagnostics.CodeAnalysis;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Remembers which objects were made for what, so that a list that is built again gives each item its own back.</summary>
public sealed class Pool
{
    private readonly Dictionary<object, Queue<SceneObject>> cache = [];

    public void Add(object item, SceneObject go)
    {
        if (!cache.TryGetValue(item, out var made))
        {
            cache[item] = made = new Queue<SceneObject>();
        }

        made.Enqueue(go);
    }

    /// <summary>Hands out the oldest that has such a component; those without are dropped on the way.</summary>
    public bool TryGet<T>(object item, [NotNullWhen(true)] out T? inst)
        where T : class
    {
        inst = null;
        while (inst is null && cache.TryGetValue(item, out var made) && made.TryDequeue(out var go))
        {
            inst = go.Get<T>();
        }

        return inst is not null;
    }

    /// <summary>All that are stored and still exist.</summary>
    public HashSet<Transform> GetKnownTransforms() =>
        [.. cache.Values.SelectMany(static made => made).Where(static go => go != null).Select(static go => go.Transform)];
}
