using System.Diagnostics.CodeAnalysis;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes a template's instances, and parks them below a container of their own.</summary>
public sealed class PrefabPoolPolicy : IDisposable
{
    private readonly SceneObject template;
    private readonly SceneObject container;
    private bool isDisposed;

    public PrefabPoolPolicy(SceneObject template, SceneObject container)
    {
        ArgumentNullException.ThrowIfNull(template);
        ArgumentNullException.ThrowIfNull(container);
        (this.template, this.container) = (template, container);
    }

    public SceneObject Create()
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        var instance = template.Instantiate();
        instance.Add<PoolSource>().AssignId(template.InstanceId);
        return instance;
    }

    /// <summary>False for what was made from another template, or elsewhere.</summary>
    public bool Return([NotNullWhen(true)] SceneObject? pooled)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        if (pooled == null || container == null || pooled.Get<PoolSource>()?.Id != template.InstanceId)
        {
            return false;
        }

        pooled.Transform.SetParent(container.Transform, keepWorldPose: false);
        pooled.Active = false;
        return true;
    }

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            container.Destroy();
        }
    }
}
