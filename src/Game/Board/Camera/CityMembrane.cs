using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Lies over the whole board, and makes cars and people easy to tap: a tap goes to the one that is nearest to the finger.
/// Drags and holds go through to the board, and so does a tap on a building, or with none of them near.
/// </summary>
public sealed class CityMembrane : Component, IPointerDownHandler, IPointerClickHandler, IAllowsDragInput
{
    private static readonly PerHost<CityMembrane?> Current = new(static () => null);

    /// <summary>What a lesson asks for may be missed by so many times as much.</summary>
    private const float Ease = 2.5f;

    /// <summary>How far a finger that means a car may slip over the edge of a building, in widths of the screen.</summary>
    private const float Slip = 0.004f;

    /// <summary>Lawns, hedges and doorsteps are no higher, in tiles. They hide nothing, and are as good as the street beside them.</summary>
    private const float DoorstepHeight = 0.15f;

    /// <summary>Bonnet, roof and boot. What shows one of them is seen.</summary>
    private static readonly Vector3[] Parts = [new(0, DoorstepHeight, 0), new(0, DoorstepHeight, 0.12f), new(0, DoorstepHeight, -0.12f)];

    private readonly List<RayHit> met = [];
    private readonly Dictionary<IPointerClickHandler, Transform> handlers = [];
    private IPointerClickHandler? selectedHandler;

    public static CityMembrane? Instance => Current.Value;

    /// <summary>How far away a finger may be, in widths of the screen.</summary>
    [Authored]
    public float TapRadius { get; set; } = 1;

    public void AddHandler(IPointerClickHandler handler, Transform t) => handlers[handler] = t;

    public void RemoveHandler(IPointerClickHandler handler)
    {
        handlers.Remove(handler);
        if (selectedHandler == handler)
        {
            selectedHandler = null;
        }
    }

    void IPointerDownHandler.OnPointerDown(PointerEvent data)
    {
        selectedHandler = FindNearest(data.PressPosition);
        if (selectedHandler is null)
        {
            ModelRoot.Instance.InputSystem.ReleaseTouch(data, markDone: false);
        }
    }

    void IPointerClickHandler.OnPointerClick(PointerEvent data) => selectedHandler?.OnPointerClick(data);

    protected override void OnAwake() => Current.Value = this;

    private IPointerClickHandler? FindNearest(Vector2 press)
    {
        if (UIContext.Instance.CityCamera is not { } camera)
        {
            return null;
        }

        var nearest = default(IPointerClickHandler);
        var best = MathF.Pow(TapRadius * Screen.Width, 2);
        foreach (var (handler, place) in handlers)
        {
            if (place == null || !ModelRoot.Instance.InputSystem.CheckEnabledUI(place.SceneObject))
            {
                continue;
            }

            var isWanted = ReferenceEquals(handler, QuestHints.WantedCar);
            var shown = ToScreen(camera, place.Position);
            var distance = Vector2.DistanceSquared(shown, press) / (isWanted ? Ease * Ease : 1);
            if (distance < best && (isWanted || IsMeant(camera, place, shown, press)))
            {
                (nearest, best) = (handler, distance);
            }
        }

        return nearest;
    }

    private static Vector2 ToScreen(Camera camera, Vector3 place)
    {
        var shown = camera.WorldToScreen(place);
        return new Vector2(shown.X, shown.Y);
    }

    /// <summary>Who taps a building means neither what drives behind it nor what drives past it, unless the finger has only slipped.</summary>
    private bool IsMeant(Camera camera, Transform place, Vector2 shown, Vector2 press)
    {
        var way = shown - press;
        var slip = Slip * Screen.Width;
        return (IsOpen(press) || IsOpen(way.Length() > slip ? press + (Vector2.Normalize(way) * slip) : shown))
            && Array.Exists(Parts, part => FindFront(camera, place, ToScreen(camera, Vector3.Transform(part, place.WorldMatrix))) == place.SceneObject);

        bool IsOpen(Vector2 point) => FindFront(camera, place, point) is var front && (front == null || front == place.SceneObject);
    }

    /// <summary>The building that is seen there, or what is at the place, when that is in front.</summary>
    private SceneObject? FindFront(Camera camera, Transform place, Vector2 point)
    {
        RayCast.All(camera.ScreenRay(point), met, camera.CullingMask);
        var front = met.Find(hit => hit.Collider.SceneObject == place.SceneObject || (hit.Point.Y > DoorstepHeight && IsBuilding(hit.Collider.SceneObject)));
        met.Clear();
        return front.Collider?.SceneObject;
    }

    private static bool IsBuilding(SceneObject seen) => seen.Get<BuildingViewModel>() is not null || seen.Get<ConstructionState>() is not null;
}
