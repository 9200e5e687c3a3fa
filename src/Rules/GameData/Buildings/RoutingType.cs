/*
 * Tells two ways of routing apart, with ENTER as the default.
 */
namespace Spirefold;

public enum RoutingType
{
    ENTER = 0,
    ADJACENT = 1,
}
