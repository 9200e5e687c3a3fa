/*
 * Turns a path into its template and leaves the pooling to a MultiPoolPrefab. Loaded templates are
 * remembered, so that a path leads to the same template, and thereby the same pool, each time.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The same pools, for those who know only a template's path.</summary>
public sealed class MultiPoolPrefabPath(MultiPoolPrefab multiPoolPrefab) : MultiPool<string, SceneObject>
{
    private readonly Dictionary<string, SceneObject> templates = [];

    public MultiPoolPrefabPath(SceneObject container)
        : this(new MultiPoolPrefab(container))
    {
    }

    public override void Allocate(string? path) => multiPoolPrefab.Allocate(TemplateAt(path));

    /// <summary>Null when there is no such template.</summary>
    public override SceneObject? Get(string? path) => multiPoolPrefab.Get(TemplateAt(path));

    public override void Return(SceneObject? pooled) => multiPoolPrefab.Return(pooled);

    public override void Dispose()
    {
        templates.Clear();
        // Disposes the inner pools even when they were passed in, so whoever shares them loses
        // them too.
        multiPoolPrefab.Dispose();
    }

    private SceneObject? TemplateAt(string? path)
    {
        if (string.IsNullOrEmpty(path))
        {
            return null;
        }

        // A template destroyed since it was loaded doesn't count as known; it is loaded again and
        // replaces the old entry.
        if (templates.GetValueOrDefault(path) is { IsDestroyed: false } known)
        {
            return known;
        }

        var template = KvAssetManager.Load<SceneObject>(path);
        // A failed load is not remembered, so the next call tries again. The null makes Allocate
        // do nothing and Get return null.
        if (template != null)
        {
            templates[path] = template;
        }

        return template;
    }
}
