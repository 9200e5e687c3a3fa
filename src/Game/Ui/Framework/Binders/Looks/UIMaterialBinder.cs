using Spirefold.Engine;

namespace Spirefold;

/// <summary>Gives a graphic the material that the host names; none brings back the usual one.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIMaterialBinder : UIBinderBase
{
    private Graphic? target;

    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    [Authored] public int BindIndex { get; set; } = -1;

    protected override bool Reads(string member) => member == BindProperty;

    protected override void OnBind()
    {
        target ??= SceneObject.Get<Graphic>();
        if (target == null)
        {
            return;
        }

        var name = GetPropertyValue<string>(BindProperty, BindIndex);
        if (string.IsNullOrEmpty(name))
        {
            target.Material = null;
        }
        else if (target.Material?.Name != name && KvAssetManager.Load<Material>(name) is { } material)
        {
            target.Material = material;
        }
    }
}
