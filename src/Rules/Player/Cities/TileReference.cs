namespace Spirefold;

/// <summary>The cell of a building's footprint: its origin, or the one beside it in one or both directions.</summary>
public enum TileReference
{
    O = 0,
    X = 1,
    Z = 2,
    XZ = 3,
}
