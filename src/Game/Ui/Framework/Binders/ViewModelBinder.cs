using Spirefold.Engine;

namespace Spirefold;

/// <summary>Gives values of the host to the view model on its own object, as its models.</summary>
public class ViewModelBinder : UIBinderBase
{
    private bool hasStarted;

    [Authored] public PropertiesIndexPair[] BindProperties { get; set; } = [];

    /// <summary>When <see cref="OnSpawn"/> comes.</summary>
    [Authored] public BindEvents SpawnEvent { get; set; }

    [Authored] public bool SelfInitialize { get; set; }

    [Authored] public bool AllowReinitialize { get; set; }

    protected ViewModelBase? ViewModel { get; set; }

    public override void OnGesture()
    {
        base.OnGesture();
        SpawnOn(BindEvents.Gesture);
    }

    protected virtual void OnSpawn()
    {
        if (SelfInitialize)
        {
            OnBind();
        }
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        ViewModel = SceneObject.Get<ViewModelBase>();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (hasStarted)
        {
            SpawnOn(BindEvents.Visible);
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        SpawnOn(BindEvents.Start | BindEvents.Visible);
        hasStarted = true;
    }

    protected override bool Reads(string member) => Array.Exists(BindProperties, p => p.Property == member);

    protected override void OnBind()
    {
        if (ViewModel != null && (AllowReinitialize || !ViewModel.IsInitialized))
        {
            ViewModel.Initialize(HostViewModel, GetPropertiesToBind());
        }
    }

    protected object?[] GetPropertiesToBind() =>
        Array.ConvertAll(BindProperties, pair => string.IsNullOrEmpty(pair.Property) ? pair.Index : GetPropertyValue<object>(pair.Property, pair.Index));

    private void SpawnOn(BindEvents events)
    {
        if ((SpawnEvent & events) != 0 && SceneObject.ActiveInHierarchy)
        {
            OnSpawn();
        }
    }
}
