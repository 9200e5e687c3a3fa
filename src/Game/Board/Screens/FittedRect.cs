using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A rectangle that goes by the screen, and takes its size again when something else has changed it.</summary>
public abstract class FittedRect : Component
{
    private Vector2? lastSizeDelta;

    protected CanvasRect Rect => (CanvasRect)Transform;

    protected override void OnStart() => ScreenUtil.OnScreenResolutionChanged += ForgetSize;

    protected override void OnUpdate()
    {
        if (lastSizeDelta != Rect.SizeDelta)
        {
            Fit();
            lastSizeDelta = Rect.SizeDelta;
        }
    }

    protected override void OnDestroy() => ScreenUtil.OnScreenResolutionChanged -= ForgetSize;

    protected abstract void Fit();

    private void ForgetSize() => lastSizeDelta = null;
}
