using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes one child that fills the object, and makes another one when the host names another template. Its view model is given new values each time.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class SimplePrefabSpawnBinder : ViewModelBinder
{
    private SceneObject? spawnInstance;
    private string? lastPrefabName;

    [Authored] public SceneObject? PrefabToSpawn { get; set; }

    /// <summary>The member that yields the template's path.</summary>
    [Authored]
    [BindableProperty]
    public string PrefabProperty { get; set; } = "";

    protected override void OnAwake()
    {
        base.OnAwake();
        ViewModel = null;
    }

    protected override void HandlePropertyChanged(object? sender, System.ComponentModel.PropertyChangedEventArgs e)
    {
        if (e.PropertyName == PrefabProperty || (ViewModel == null && Reads(e.PropertyName!)))
        {
            OnSpawn();
        }
        else
        {
            base.HandlePropertyChanged(sender, e);
        }
    }

    protected override void OnSpawn()
    {
        ChoosePrefab();
        if (spawnInstance == null && GameHelper.AddChild(SceneObject, PrefabToSpawn) is { } child)
        {
            spawnInstance = child;
            if (child.Transform is CanvasRect rect)
            {
                (rect.SizeDelta, rect.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
            }

            ViewModel = child.Get<ViewModelBase>();
            OnBind();
        }
    }

    protected override void OnBind()
    {
        if (ViewModel != null && GetPropertiesToBind() is var values && !values.Contains(null))
        {
            ViewModel.Initialize(HostViewModel, values);
        }
    }

    private void ChoosePrefab()
    {
        if (PrefabProperty.Length == 0)
        {
            return;
        }

        var path = GetPropertyValue<string>(PrefabProperty);
        if (PrefabToSpawn != null && path == lastPrefabName)
        {
            return;
        }

        PrefabToSpawn = string.IsNullOrEmpty(path) ? null : KvAssetManager.Load<SceneObject>(path);
        lastPrefabName = path;
        spawnInstance?.Destroy();
        (spawnInstance, ViewModel) = (null, null);
    }
}
