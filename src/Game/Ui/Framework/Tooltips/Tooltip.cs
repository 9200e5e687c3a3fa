using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A bubble beside something that was asked about. There is one at most; it goes with the next tap anywhere, with a drag or a turn,
/// and when it is asked for again.
/// </summary>
public sealed partial class Tooltip : Component, IPointerUpHandler, IPointerClickHandler, IDragHandler
{
    private bool skippedFirst;

    /// <summary>Drags leave it open: its content scrolls.</summary>
    [Authored] public bool AllowSelfDragging { get; set; }

    // Whatever touches the bubble ends there.
    public void OnPointerUp(PointerEvent data) { }

    public void OnPointerClick(PointerEvent data) { }

    public void OnDrag(PointerEvent data) { }

    protected override void OnEnable()
    {
        var input = ModelRoot.Instance.InputSystem;
        input.AnyClick += OnAnyClick;
        input.AnyDrag += OnAnyDrag;
        input.AnyTiltPeek += OnAnyTurn;
        input.AnyTwistPinch += OnAnyTurn;
    }

    protected override void OnDisable()
    {
        if (ModelRoot.InstanceOrNull?.InputSystem is { } input)
        {
            input.AnyClick -= OnAnyClick;
            input.AnyDrag -= OnAnyDrag;
            input.AnyTiltPeek -= OnAnyTurn;
            input.AnyTwistPinch -= OnAnyTurn;
        }
    }

    // The first click is the one that opened it.
    private void OnAnyClick(PointerEvent data)
    {
        if (skippedFirst)
        {
            Hide();
        }

        skippedFirst = true;
    }

    private void OnAnyDrag(PointerEvent data)
    {
        if (!AllowSelfDragging && data.Delta.LengthSquared() >= 1)
        {
            Hide();
        }
    }

    private void OnAnyTurn(PointerEvent data) => Hide();
}
