using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tapped, it explains something in a bubble.</summary>
public sealed class TooltipButton : Component, IPointerClickHandler
{
    public event Action? OnClicked;

    /// <summary>Empty for the usual bubble.</summary>
    [Authored] public string PrefabId { get; set; } = "";

    [Authored] public string HeaderKey { get; set; } = "";

    [Authored] public string LocKey { get; set; } = "";

    /// <summary>Of the tail's point, from the button.</summary>
    [Authored] public Vector2 Offset { get; set; }

    [Authored] public UITrackingBinder? TouchTrackingBinder { get; set; }

    public void OnPointerClick(PointerEvent data)
    {
        TouchTrackingBinder?.OnGesture();
        Tooltip.Show(Transform, new Vector3(Offset, 0), PrefabId, HeaderKey, LocKey);
        OnClicked?.Invoke();
    }

    protected override void OnAwake() => TouchTrackingBinder ??= SceneObject.Get<UITouchTrackingBinder>();
}
