using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Input as it is gathered for the next frame: from the window, or from a test.</summary>
internal sealed class InputState
{
    public List<(Key Key, KeyChange Change)> Keys { get; } = [];

    /// <summary>Where each finger is that is down; the left mouse button is finger 0.</summary>
    public SortedList<int, Vector2> Fingers { get; } = [];

    public Vector2 Pointer { get; set; }

    public float Wheel { get; set; }

    public string Typed { get; set; } = "";

    /// <summary>Drops what only happens once; fingers stay where they are.</summary>
    public void ClearEvents()
    {
        Keys.Clear();
        (Wheel, Typed) = (0, "");
    }
}

internal enum KeyChange
{
    Down,
    Repeat,
    Up,
}
