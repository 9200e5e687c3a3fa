using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Lies over the whole board, and makes cars and people easy to tap: a tap goes to the one that is nearest to the finger.
/// Drags and holds go through to the board, and so does a tap with none of them near.
/// </summary>
public sealed class CityMembrane : Component, IPointerDownHandler, IPointerClickHandler, IAllowsDragInput
{
    private static readonly PerHost<CityMembrane?> Current = new(static () => null);

    /// <summary>What a lesson asks for may be missed by so many times as much.</summary>
    private const float Ease = 2.5f;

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

            var shown = camera.WorldToScreen(place.Position);
            var distance = Vector2.DistanceSquared(new Vector2(shown.X, shown.Y), press) / (ReferenceEquals(handler, QuestHints.WantedCar) ? Ease * Ease : 1);
            if (distance < best)
            {
                (nearest, best) = (handler, distance);
            }
        }

        return nearest;
    }
}
