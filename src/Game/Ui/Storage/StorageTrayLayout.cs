using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lays its children side by side, each as wide as it is, and is as long itself as they need.</summary>
[NeedsRect]
public sealed class StorageTrayLayout : Component
{
    /// <summary>Before the first child and behind the last.</summary>
    [Authored] public float padding = 45;

    [Authored] public float spacing = 45;

    protected override void OnLateUpdate()
    {
        var (tray, total) = ((CanvasRect)Transform, -spacing);
        for (var i = 0; i < tray.Children.Count; i++)
        {
            total += ((CanvasRect)tray.Children[i]).Width + spacing;
        }

        tray.Width = total + (2 * padding);
        var left = -total / 2;
        for (var i = 0; i < tray.Children.Count; i++)
        {
            var child = (CanvasRect)tray.Children[i];
            child.AnchoredPosition = child.AnchoredPosition with { X = left + (child.Width / 2) };
            left += child.Width + spacing;
        }
    }
}
