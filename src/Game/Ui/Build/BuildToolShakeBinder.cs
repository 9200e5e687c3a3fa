using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shakes its object as the host says. Only differences are applied, so that other movements go on.</summary>
public sealed class BuildToolShakeBinder : UIBinderBase
{
    // The host changes its record in place.
    private (Vector3 Offset, float Turn, float Scale) last = (Vector3.Zero, 0, 1);

    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    [Authored] public int BindIndex { get; set; } = -1;

    protected override bool Reads(string member) => member == BindProperty;

    protected override void OnBind()
    {
        if (GetPropertyValue<BuildToolShake>(BindProperty, BindIndex) is not { } shake)
        {
            return;
        }

        Transform.LocalPosition += shake.offset - last.Offset;
        Transform.LocalEulerAngles = new Vector3(0, 0, Transform.LocalEulerAngles.Z + shake.zRot - last.Turn);
        Transform.LocalScale = new Vector3(Transform.LocalScale.X + shake.scale - last.Scale);
        last = (shake.offset, shake.zRot, shake.scale);
    }
}
