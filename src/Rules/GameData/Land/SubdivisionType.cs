namespace Spirefold;

public enum SubdivisionType
{
    LockedFTUE = 0,
    LockedCityScore = 1,
    Premium = 2,
}
