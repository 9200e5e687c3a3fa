using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lays its rectangle out like another one.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class RectTransformFollower : Component
{
    [Authored] public CanvasRect? Source;

    protected override void OnLateUpdate()
    {
        if (Source == null)
        {
            return;
        }

        var rect = (CanvasRect)Transform;
        rect.Pivot = Source.Pivot;
        (rect.AnchorMin, rect.AnchorMax) = (Source.AnchorMin, Source.AnchorMax);
        (rect.OffsetMin, rect.OffsetMax) = (Source.OffsetMin, Source.OffsetMax);
        (rect.Rotation, rect.LocalScale) = (Source.Rotation, Source.LocalScale);
    }
}
