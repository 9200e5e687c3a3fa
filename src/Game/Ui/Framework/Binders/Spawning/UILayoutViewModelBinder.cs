using System.Collections;
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes a child for each element of a list of the host. The child's view model is given the element and its number, from 1.</summary>
public sealed class UILayoutViewModelBinder : UIBinderBase
{
    private Pool pool = new();

    /// <summary>Chooses the template by the element.</summary>
    public delegate SceneObject? PrefabProviderDelegate(object element);

    /// <summary>What every child is made of, unless the host provides.</summary>
    [Authored] public SceneObject? PrefabToSpawn { get; set; }

    /// <summary>The member that yields a <see cref="PrefabProviderDelegate"/>.</summary>
    [Authored]
    [BindableProperty]
    public string PrefabProviderProperty { get; set; } = "";

    /// <summary>Keeps the children of elements that are still listed, and announces all that they show.</summary>
    [Authored] public bool ReuseObjects { get; set; }

    [Authored] public bool DontBindIfInActive { get; set; }

    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    /// <summary>A changed list waits until somebody asks.</summary>
    [Authored] public bool ManualBind { get; set; }

    /// <summary>What stands there in the template only fills the place.</summary>
    protected override void OnAwake()
    {
        base.OnAwake();
        UIHelper.DestroyAllChildrenOf(Transform);
    }

    protected override bool Reads(string member) => !ManualBind && member == BindProperty;

    protected override void OnBind()
    {
        if (DontBindIfInActive && !SceneObject.ActiveInHierarchy)
        {
            return;
        }

        var former = pool;
        pool = new Pool();
        var unused = former.GetKnownTransforms().ToHashSet();
        var provider = Invoke(HostViewModel, PrefabProviderProperty) as PrefabProviderDelegate;
        var number = 0;
        foreach (var element in (Invoke(HostViewModel, BindProperty) as IEnumerable ?? Array.Empty<object>()).OfType<object>())
        {
            number++;
            var template = provider is null ? PrefabToSpawn : provider(element);
            var child = (ReuseObjects ? Reuse(former, element, unused) : null) ?? Spawn(template);
            if (child is null)
            {
                continue;
            }

            child.SceneObject.Name = string.Create(CultureInfo.InvariantCulture, $"{template?.Name}_{number:D2}");
            if (!child.IsInitialized)
            {
                child.Initialize(HostViewModel, [element, number]);
            }

            child.Transform.SiblingIndex = number - 1;
            pool.Add(element, child.SceneObject);
        }

        // Out of the layout at once, though their end comes with that of the frame.
        foreach (var child in unused)
        {
            child.SetParent(null);
            child.SceneObject.Destroy();
        }
    }

    private ViewModelBase? Reuse(Pool former, object element, HashSet<Transform> unused)
    {
        if (!former.TryGet<ViewModelBase>(element, out var child))
        {
            return null;
        }

        unused.Remove(child.Transform);
        child.NotifyAllPropertiesChanged();
        return child;
    }

    private ViewModelBase? Spawn(SceneObject? template)
    {
        if (template == null || GameHelper.AddChild(SceneObject, template) is not { } made)
        {
            return null;
        }

        GameHelper.MatchLocal(made.Transform, template.Transform);
        if (made.Get<ViewModelBase>() is { } viewModel)
        {
            return viewModel;
        }

        made.Destroy();
        return null;
    }
}
