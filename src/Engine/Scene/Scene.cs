namespace Spirefold.Engine;

/// <summary>What loading a scene has put into the world.</summary>
public sealed class Scene
{
    private readonly SceneObject[] roots;

    internal Scene(string name, SceneObject[] roots)
    {
        Name = name;
        this.roots = roots;
    }

    public string Name { get; }

    public bool IsLoaded { get; private set; } = true;

    public IEnumerable<SceneObject> Roots => roots.Where(r => r != null);

    internal void Unload()
    {
        IsLoaded = false;
        foreach (var root in Roots)
        {
            root.DestroyNow();
        }
    }

    /// <summary>Its objects went with the others.</summary>
    internal void MarkUnloaded() => IsLoaded = false;
}
