using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes one child, from a template of its own or from one that the host names.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIPrefabSpawnBinder : ViewModelBinder
{
    private SceneObject? spawnInstance;
    private string? oldPrefabName;

    /// <summary>A child was made.</summary>
    public event Action? OnSpawned;

    [Authored] public SceneObject? PrefabToSpawn { get; set; }

    /// <summary>Where the child goes; by default onto the binder's own object.</summary>
    [Authored] public SceneObject? SpawnAnchor { get; set; }

    /// <summary>Looks for the host's template again each time.</summary>
    [Authored] public bool ClearPrefabToSpawnOnBind { get; set; }

    /// <summary>The child goes when the binder is disabled.</summary>
    [Authored] public bool DestroyOnUnload { get; set; }

    /// <summary>Asked again, it takes the child away.</summary>
    [Authored] public bool BindIsToggle { get; set; }

    /// <summary>Asked again, it does nothing.</summary>
    [Authored] public bool KeepInstance { get; set; }

    /// <summary>The member that yields the template's path.</summary>
    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    [Authored] public int PropertyIndex { get; set; } = -1;

    /// <summary>Gives the child's view model a value of the host, in place of <see cref="ViewModelBinder.BindProperties"/>.</summary>
    [Authored] public bool InitializeSpawnedViewModel { get; set; }

    [Authored]
    [BindableProperty]
    public string InitializeBindProperty { get; set; } = "";

    [Authored] public int InitializePropertyIndex { get; set; } = -1;

    /// <summary>Keeps the child as long as the host names the same template.</summary>
    [Authored] public bool OnlyRespawnOnChange { get; set; }

    public void FreeInstance()
    {
        if (spawnInstance != null)
        {
            if (ViewModel is not null)
            {
                ViewModel.OnDestroyed -= OnSpawnInstanceDestroyed;
            }

            spawnInstance.Destroy();
        }

        (spawnInstance, ViewModel) = (null, null);
    }

    protected override void OnDisable()
    {
        if (DestroyOnUnload)
        {
            FreeInstance();
        }
    }

    protected override bool Reads(string member) => false;

    protected override void HandlePropertyChanged(object? sender, System.ComponentModel.PropertyChangedEventArgs e)
    {
        if (e.PropertyName == BindProperty)
        {
            OnSpawn();
        }
    }

    protected override void OnSpawn()
    {
        if ((!OnlyRespawnOnChange && IsDoneWithInstance()) || !FindPrefab() || (OnlyRespawnOnChange && IsDoneWithInstance()))
        {
            return;
        }

        Spawn();
        if (!InitializeSpawnedViewModel)
        {
            OnBind();
        }
    }

    /// <summary>Makes room for another child. True when there is to be none.</summary>
    private bool IsDoneWithInstance()
    {
        if (spawnInstance == null)
        {
            return false;
        }

        if (!KeepInstance)
        {
            FreeInstance();
        }

        return KeepInstance || BindIsToggle;
    }

    /// <summary>False when the host names the template that the child is made of already.</summary>
    private bool FindPrefab()
    {
        if (ClearPrefabToSpawnOnBind)
        {
            PrefabToSpawn = null;
        }

        if (PrefabToSpawn != null || BindProperty.Length == 0)
        {
            return true;
        }

        var path = GetPropertyValue<string>(BindProperty, PropertyIndex);
        if (!string.IsNullOrEmpty(path))
        {
            if (OnlyRespawnOnChange && path == oldPrefabName)
            {
                return false;
            }

            PrefabToSpawn = KvAssetManager.Load<SceneObject>(path);
        }

        oldPrefabName = path;
        return true;
    }

    private void Spawn()
    {
        var parent = SpawnAnchor ?? SceneObject;
        if (GameHelper.AddChild(parent, PrefabToSpawn) is not { } child)
        {
            return;
        }

        GameHelper.SetLayer(child, parent.Layer);
        spawnInstance = child;
        ViewModel = child.Get<ViewModelBase>();
        if (ViewModel is not null)
        {
            ViewModel.OnDestroyed += OnSpawnInstanceDestroyed;
            if (InitializeSpawnedViewModel && !ViewModel.IsInitialized)
            {
                ViewModel.Initialize(HostViewModel, InitializeBindProperty.Length > 0 ? [GetPropertyValue<object>(InitializeBindProperty, InitializePropertyIndex)] : []);
            }
        }

        OnSpawned?.Invoke();
    }

    private void OnSpawnInstanceDestroyed() => spawnInstance = null;
}
