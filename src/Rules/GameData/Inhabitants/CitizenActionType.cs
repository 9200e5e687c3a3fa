namespace Spirefold;

public enum CitizenActionType
{
    SELF = 0,
    RANDOM_BUILDING = 1,
    SPECIFIC_BUILDING = 2,
    WILDERNESS = 3,
    CRITTER = 4,
    CITIZEN = 5,
}
