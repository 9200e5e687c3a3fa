using Spirefold.Engine;

namespace Spirefold;

/// <summary>One finger, and the objects that take part in its gesture.</summary>
internal sealed class TouchData(int id)
{
    public readonly int id = id;

    /// <summary>The same for every touch of this finger.</summary>
    public readonly PointerEvent eventData = new(id);

    /// <summary>Lifted in this frame. A finger that has just come down counts as lifted too, so that a pointer-down handler can give it away.</summary>
    public bool released = true;

    /// <summary>Hears of nothing more until it comes down again, or goes on with another drag.</summary>
    public bool done;

    /// <summary>What it will drag once its present gesture has ended.</summary>
    public SceneObject? pendingDragHandler;

    public SceneObject? buttonHandler;

    /// <summary>What the player has pressed, though it doesn't answer now.</summary>
    public SceneObject? refused;

    public SceneObject? heldHandler;

    public SceneObject? dragHandler;

    /// <summary>The partner in a gesture of two fingers.</summary>
    public TouchData? otherFinger;

    /// <summary>What the two do together.</summary>
    public TwoFingerGesture? pair;

    /// <summary>Forgets what is pressed before that hears of it: a handler may cancel input itself.</summary>
    public SceneObject? TakeButton()
    {
        var button = buttonHandler;
        buttonHandler = null;
        return button;
    }

    public void CancelClick()
    {
        refused = null;
        if (TakeButton() is { } button)
        {
            InputGate.Call<IAntiClickHandler>(button, eventData, static (h, e) => h.OnAntiClick(e));
            InputGate.Call<IPointerUpHandler>(button, eventData, static (h, e) => h.OnPointerUp(e));
        }
    }

    public void CancelHold()
    {
        var held = heldHandler;
        heldHandler = null;
        InputGate.Call<IHoldHandler>(held, eventData, static (h, e) => h.OnEndHold(e));
    }
}
