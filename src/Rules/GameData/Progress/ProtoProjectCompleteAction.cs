/*
 * Selects what follows the completion of a city project; None is the default.
 */
namespace Spirefold;

public enum ProtoProjectCompleteAction
{
    None = 0,
    FindBuildingPlacement = 1,
    ShowNewAdvisor = 2,
    StartZonePlacement = 3,
    SendBalloon = 4,
    PickMayorName = 5,
    CheckAutoCollect = 6,
    OpenStorage = 7,
    FindBuildingUpgrade = 8,
}
