/*
 * Values for ProtoBuildingZone.Rule, which is FREE unless set.
 */
namespace Spirefold;

public enum AdjacencyRule
{
    FREE = 0,
    ROAD = 1,
    ANY = 2,
}
