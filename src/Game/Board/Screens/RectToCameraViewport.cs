using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lets a camera draw inside a rectangle of the interface only.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class RectToCameraViewport : Component
{
    [Authored] public CanvasRect? ViewportRect { get; set; }

    /// <summary>Draws the interface.</summary>
    [Authored] public Camera? ParentCamera { get; set; }

    /// <summary>The camera also stands before the rectangle, and sees all of it.</summary>
    [Authored] public bool SetCameraPosition { get; set; }

    [Authored] public Camera? DestCamera { get; set; }

    protected override void OnLateUpdate()
    {
        if (ViewportRect is null || (DestCamera ??= SceneObject.Get<Camera>()) is not { } camera)
        {
            return;
        }

        Span<Vector3> corners = stackalloc Vector3[4];
        ViewportRect.GetWorldCorners(corners);
        if (ParentCamera is not null)
        {
            var (low, high) = (ParentCamera.WorldToViewport(corners[0]), ParentCamera.WorldToViewport(corners[2]));
            camera.ViewportRect = Rect.FromCorners(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
        }

        if (SetCameraPosition && camera.IsOrthographic)
        {
            camera.OrthographicSize = (corners[1].Y - corners[0].Y) / 2;
            camera.Transform.Position = ((corners[0] + corners[2]) / 2) - new Vector3(0, 0, (camera.FarPlane - camera.NearPlane) / 2);
        }
    }
}
