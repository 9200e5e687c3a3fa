using Spirefold.Engine;

namespace Spirefold;

// Parts that the system's templates may carry on the interface. Nothing reads them, and they do nothing.

public sealed class LabelWithBackground : Component
{
    [Authored] public Label? Text { get; set; }

    [Authored] public SceneObject? VisibilityObject { get; set; }
}

public sealed class InspectCakeDebugMenu : Component;

/// <summary>Names a dialog, and opens none: a screen comes up through its controller.</summary>
public sealed class UIDialogSpawnBinder : ViewModelBinder
{
    [Authored] public string DialogName { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    [Authored] public int PropertyIndex { get; set; } = -1;

    [Authored] public bool CloseDialog { get; set; }

    [Authored] public bool OnlyOpenOneAtATime { get; set; }

    [Authored]
    [BindableProperty]
    public string EnabledProperty { get; set; } = "";

    public void ForceSpawn() => OnSpawn();

    protected override void OnSpawn()
    {
    }
}
