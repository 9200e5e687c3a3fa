/*
 * Numbers the kinds of zone; an unset value reads as EMPTY.
 */
namespace Spirefold;

public enum ZoneType
{
    EMPTY = 0,
    ROAD = 1,
    FROSTING = 2,
    HOME = 3,
    SHOP = 4,
    OFFICE = 5,
    FACTORY = 6,
    HOLE = 7,
}
