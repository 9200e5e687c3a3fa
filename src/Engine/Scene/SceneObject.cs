using System.Diagnostics.CodeAnalysis;

namespace Spirefold.Engine;

/// <summary>A node of the scene: a name, a place in the tree, and components.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> components = [];
    private readonly bool isTemplate;
    private bool active = true;
    private int layer;

    public SceneObject(string name = "SceneObject", SceneObject? parent = null)
        : this(name, new Transform(), parent)
    {
    }

    internal SceneObject(string name, Transform transform, SceneObject? parent, bool active = true)
    {
        MainThread.Require();
        Name = name;
        this.active = active;
        Transform = transform;
        isTemplate = parent is null && Template.IsBeingAuthored;
        Place(transform, ComponentType.Of(transform.GetType()));
        transform.Join(parent?.Transform);
        RefreshActivity();
    }

    /// <summary>The counterpart of an original, still without its place in the tree and its components.</summary>
    internal SceneObject(SceneObject original, Transform transform, bool isRoot)
    {
        Name = original.Name;
        isTemplate = isRoot && Template.IsBeingAuthored;
        active = original.active;
        layer = original.layer;
        HideFlags = original.HideFlags;
        Transform = transform;
        Place(transform, original.Transform.Kind);
    }

    public Transform Transform { get; }

    public IReadOnlyList<Component> Components => components;

    /// <summary>The same list, for loops that every instance runs through.</summary>
    internal List<Component> ComponentList => components;

    /// <summary>The object's own flag; whether it acts also depends on its ancestors.</summary>
    public bool Active
    {
        get => active;
        set
        {
            MainThread.Require();
            if (active != value)
            {
                active = value;
                RefreshActivity();
            }
        }
    }

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Part of a template: it is there to be read and copied, and never comes to life itself.</summary>
    public bool IsTemplate => Transform.Parent is { } parent ? parent.SceneObject.IsTemplate : isTemplate;

    /// <summary>0..31; cameras see the layers of their mask. Not inherited.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (layer != value)
            {
                layer = value;
                LayerChanged?.Invoke();
            }
        }
    }

    /// <summary>Kept for those who set it; nothing here hides an object.</summary>
    public int HideFlags { get; set; }

    /// <summary>A root that stays when another scene is loaded.</summary>
    public bool SurvivesLoads { get; set; }

    internal event Action? LayerChanged;

    public void SetLayerBelow(int value)
    {
        Layer = value;
        foreach (var child in Transform.ChildList)
        {
            child.SceneObject.SetLayerBelow(value);
        }
    }

    /// <summary>Constructor, awake and enable run before this returns, when the object is active.</summary>
    public T Add<T>()
        where T : Component, new()
    {
        MainThread.Require();
        return (T)Add(new T());
    }

    public Component Add(Type type)
    {
        MainThread.Require();
        return Add((Component)Activator.CreateInstance(type, nonPublic: true)!);
    }

    /// <summary>The first own component of a class or interface.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
        {
            if (component is T match && !component.IsDestroyed)
            {
                return match;
            }
        }

        return null;
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? component)
        where T : class => (component = Get<T>()) is not null;

    public List<T> GetAll<T>()
        where T : class
    {
        var found = new List<T>();
        CollectOwn(found);
        return found;
    }

    /// <summary>The first on this object or below it, parents before children.</summary>
    public T? GetBelow<T>(bool includeInactive = false)
        where T : class
    {
        if (IsDestroyed || !(includeInactive || ActiveInHierarchy))
        {
            return null;
        }

        if (Get<T>() is { } own)
        {
            return own;
        }

        foreach (var child in Transform.ChildList)
        {
            if (child.SceneObject.GetBelow<T>(includeInactive) is { } match)
            {
                return match;
            }
        }

        return null;
    }

    /// <summary>All on this object and below it, in the order of the hierarchy.</summary>
    public List<T> GetAllBelow<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        CollectBelow(found, includeInactive);
        return found;
    }

    /// <summary>The first on this object or the nearest ancestor that has one.</summary>
    public T? GetAbove<T>()
        where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
        {
            if (at.SceneObject.Get<T>() is { } match)
            {
                return match;
            }
        }

        return null;
    }

    /// <summary>A descendant by its path ("a/b/c"); inactive ones count. "Name(Clone)" answers to "Name".</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            at = at.FindChild(path.AsSpan(part));
            if (at is null)
            {
                return null;
            }
        }

        return at;
    }

    public bool IsCalled(ReadOnlySpan<char> name) =>
        Name.AsSpan().StartsWith(name, StringComparison.Ordinal)
        && (Name.Length == name.Length || Name.AsSpan(name.Length) is "(Clone)");

    /// <summary>Marks this whole subtree: it takes no further part, and goes at the end of the frame.</summary>
    public override void Destroy()
    {
        MainThread.Require();
        if (!IsDestroyed)
        {
            MarkDestroyed();
            SceneGraph.Doom(this);
        }
    }

    /// <summary>Runs the disable and destroy hooks before it returns.</summary>
    public void DestroyNow()
    {
        MainThread.Require();
        MarkDestroyed();
        Bury();
    }

    internal void CollectBelow<T>(List<T> found, bool includeInactive)
        where T : class
    {
        if (IsDestroyed || !(includeInactive || ActiveInHierarchy))
        {
            return;
        }

        CollectOwn(found);
        foreach (var child in Transform.ChildList)
        {
            child.SceneObject.CollectBelow(found, includeInactive);
        }
    }

    /// <summary>Puts a component in place without waking it; templates do that once the whole tree stands.</summary>
    internal void Place(Component component, ComponentType kind)
    {
        component.Attach(this, kind);
        components.Add(component);
    }

    /// <summary>Takes over the parent's activity; awakens, enables or disables what lies below.</summary>
    internal void RefreshActivity()
    {
        var now = active && !IsDestroyed && (Transform.Parent is { } parent ? parent.SceneObject.ActiveInHierarchy : !isTemplate);
        if (now == ActiveInHierarchy)
        {
            return;
        }

        ActiveInHierarchy = now;
        for (var i = 0; i < components.Count && ActiveInHierarchy == now; i++)
        {
            components[i].RefreshLife();
            if (!now)
            {
                components[i].StopAllRoutines();
            }
        }

        RefreshChildren(now);
    }

    /// <summary>The end of what was marked; a second burial finds nothing left to do.</summary>
    internal void Bury()
    {
        while (Transform.Children is [var child, ..])
        {
            child.SceneObject.MarkDestroyed();
            child.SceneObject.Bury();
        }

        foreach (var component in components.ToArray())
        {
            component.End();
        }

        ActiveInHierarchy = false;
        Transform.Detach();
    }

    internal void Bury(Component component)
    {
        if (components.Remove(component))
        {
            component.End();
        }
    }

    // A hook may move children about while we walk them; the refresh is idempotent, so starting over is safe.
    private void RefreshChildren(bool now)
    {
        var children = Transform.Children;
        for (var i = 0; i < children.Count && ActiveInHierarchy == now; i++)
        {
            var version = Transform.ChildrenVersion;
            children[i].SceneObject.RefreshActivity();
            if (version != Transform.ChildrenVersion)
            {
                i = -1;
            }
        }
    }

    private Component Add(Component component)
    {
        var kind = ComponentType.Of(component.GetType());
        if (kind.NeedsRect && Transform is not CanvasRect)
        {
            throw new InvalidOperationException($"{Name} has no rectangle for a {component.GetType().Name}: make it with {nameof(CanvasRect)}.{nameof(CanvasRect.New)}.");
        }

        Place(component, kind);
        component.RefreshLife();
        return component;
    }

    private void CollectOwn<T>(List<T> found)
        where T : class
    {
        foreach (var component in components)
        {
            if (component is T match && !component.IsDestroyed)
            {
                found.Add(match);
            }
        }
    }

    private SceneObject? FindChild(ReadOnlySpan<char> name)
    {
        foreach (var child in Transform.ChildList)
        {
            if (!child.SceneObject.IsDestroyed && child.SceneObject.IsCalled(name))
            {
                return child.SceneObject;
            }
        }

        return null;
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var component in components)
        {
            component.MarkDestroyed();
        }

        foreach (var child in Transform.ChildList)
        {
            child.SceneObject.MarkDestroyed();
        }
    }
}
