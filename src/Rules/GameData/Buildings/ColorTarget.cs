namespace Spirefold;

/// <summary>The zones that a paint palette is for.</summary>
[Flags]
public enum ColorTarget
{
    HOME = 1,
    SHOP = 2,
    OFFICE = 4,
    FACTORY = 8,
}
