using System.Numerics;

namespace Spirefold.Engine;

/// <summary>What every event handler is given.</summary>
public class BaseEvent;

/// <summary>The state of one finger or of the mouse. Positions are window pixels, y upwards.</summary>
public sealed class PointerEvent(int finger = 0) : BaseEvent
{
    public int Finger { get; } = finger;

    public Vector2 Position { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>Since the last frame.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>What it met when it went down.</summary>
    public PointerHit Hit { get; set; }

    /// <summary>The object whose drag handlers hear of the movement. Another one may be put in its place in the midst of a drag: it begins there, and ends with the old one.</summary>
    public SceneObject? DragTarget { get; set; }

    /// <summary>Its coming down has done what the player meant: it clicks and holds nothing more.</summary>
    public bool OnlyDrags { get; set; }

    /// <summary>It comes down here, or begins anew from here.</summary>
    public void StartAt(Vector2 position) => (Position, PressPosition, Delta, OnlyDrags) = (position, position, Vector2.Zero, false);
}
