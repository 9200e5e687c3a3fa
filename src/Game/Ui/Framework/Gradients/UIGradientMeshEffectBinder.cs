using Spirefold.Engine;

namespace Spirefold;

/// <summary>Runs a gradient from one of the host's colours to another.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIGradientMeshEffectBinder : UIBinderBase
{
    [Authored] public GradientMeshEffect? _target;
    [Authored][BindableProperty] public string bindColorStart = "";
    [Authored] public int bindIndexStart = -1;
    [Authored][BindableProperty] public string bindColorStop = "";
    [Authored] public int bindIndexStop = -1;

    protected override bool Reads(string member) => member == bindColorStart || member == bindColorStop;

    protected override void OnBind()
    {
        _target ??= SceneObject.Get<GradientMeshEffect>();
        if (_target != null)
        {
            _target.EffectGradient = Gradient.Of(Read(bindColorStart, bindIndexStart), Read(bindColorStop, bindIndexStop));
        }
    }

    // Colours without alpha keys of their own are solid.
    private Color Read(string member, int index) =>
        (BoundColor.Of(member.Length > 0 ? GetPropertyValue<object>(member, index) : null) ?? Color.White).WithAlpha(1);
}
