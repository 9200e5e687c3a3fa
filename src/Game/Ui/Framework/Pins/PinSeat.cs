using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where a pin lies on the canvas, and what it covers there.</summary>
/// <param name="Place">The point that it was given to.</param>
/// <param name="Low">Its lower left corner.</param>
/// <param name="High">Its upper right corner.</param>
public readonly record struct PinSeat(Vector3 Place, Vector3 Low, Vector3 High)
{
    public bool IsUnderMouse
    {
        get
        {
            var mouse = UIContext.Instance.UICamera!.ScreenToWorld(new Vector3(Input.PointerPosition, 0));
            return Covers(mouse, mouse);
        }
    }

    /// <summary>The point of the ground that is seen there.</summary>
    public Vector3 Ground
    {
        get
        {
            var view = UIContext.Instance.UICamera!.WorldToViewport(Place);
            return UIContext.Instance.CityCamera!.ViewportRay(new Vector2(view.X, view.Y)).MeetsPlane(0, out var point) ? point : default;
        }
    }

    public bool Covers(Vector3 low, Vector3 high) => Low.X < high.X && low.X < High.X && Low.Y < high.Y && low.Y < High.Y;
}
