using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lets a model grow and shrink with its rectangle.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class RectTo3DTransformScaler : Component
{
    [Authored] public Transform? NormalTransformToControl;

    /// <summary>The size at which the model has its reference scale; a side of 0 doesn't count.</summary>
    [Authored] public Vector2 Reference2DRect;
    [Authored] public Vector3 Reference3DScale = Vector3.One;

    private CanvasRect Rect => (CanvasRect)Transform;

    protected override void OnEnable()
    {
        Rect.Resized += Fit;
        Fit();
    }

    protected override void OnDisable() => Rect.Resized -= Fit;

    private void Fit()
    {
        var across = Reference2DRect.X > 0 ? Rect.Width / Reference2DRect.X : float.PositiveInfinity;
        var up = Reference2DRect.Y > 0 ? Rect.Height / Reference2DRect.Y : float.PositiveInfinity;
        var scale = MathF.Min(across, up);
        if (NormalTransformToControl != null)
        {
            NormalTransformToControl.LocalScale = Reference3DScale * (float.IsFinite(scale) ? scale : 1);
        }
    }
}
