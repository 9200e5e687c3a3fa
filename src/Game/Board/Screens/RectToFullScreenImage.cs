using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes its picture large enough to cover a rectangle, without distorting it.</summary>
public sealed class RectToFullScreenImage : Component
{
    private Image? image;

    [Authored] public CanvasRect? ViewportRect { get; set; }

    protected override void OnStart() => image = SceneObject.Get<Image>();

    protected override void OnLateUpdate()
    {
        if (ViewportRect is { SizeDelta: var size } && image?.Sprite is { } sprite && Transform is CanvasRect rect)
        {
            var aspect = sprite.Size.Y / sprite.Size.X;
            rect.SizeDelta = new Vector2(MathF.Max(size.X, size.Y / aspect), MathF.Max(size.Y, size.X * aspect));
        }
    }
}
