/*
 * Values for ProtoBuildingConstruction.UpgradeXpProgression, which is NONE unless set.
 */
namespace Spirefold;

public enum BuildingXPProgression
{
    NONE = 0,
    CRITTER = 1,
    GRANT = 2,
}
