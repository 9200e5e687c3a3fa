using System.Numerics;

namespace Spirefold.Engine;

public enum TouchPhase
{
    Began,
    Held,
    Ended,
}

/// <summary>A finger on the screen, or the left mouse button as finger 0. In window pixels, y upwards.</summary>
public readonly record struct Touch(int Finger, TouchPhase Phase, Vector2 Position);
