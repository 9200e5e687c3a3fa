using Spirefold.Engine;

namespace Spirefold;

/// <summary>Gives a price of the host to the view model that lets it roll.</summary>
public sealed class BuildCostBinder : UIBinderBase
{
    /// <summary>By default the one on the same object.</summary>
    [Authored] public BuildCostViewModel? Target { get; set; }

    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    /// <summary>Without it the level is 1.</summary>
    [Authored]
    [BindableProperty]
    public string LevelProperty { get; set; } = "";

    protected override bool Reads(string member) => member == BindProperty || member == LevelProperty;

    protected override void OnBind()
    {
        Target ??= SceneObject.Get<BuildCostViewModel>();
        if (GetPropertyValue<object>(BindProperty) is { } cost)
        {
            Target?.SetCost((float)BuildCostLabelBinder.ToNumber(cost), LevelProperty.Length == 0 ? 1 : GetPropertyValue<int>(LevelProperty));
        }
    }
}
