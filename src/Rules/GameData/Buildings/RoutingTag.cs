namespace Spirefold;

/// <summary>What cars and effects may choose a building as.</summary>
[Flags]
public enum RoutingTag
{
    HOME = 1,
    SHIPPING = 2,
    EMERGENCY = 4,
    SHOP = 8,
    PARK = 16,
    OFFICE = 32,
    FACTORY = 64,
    DECORATION = 128,
    SPECIAL = 256,
}
