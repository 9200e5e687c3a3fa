namespace Spirefold;

public enum ArriveOptions
{
    NA = 0,
    EnterBuilding = 1,
    StaySidewalk = 2,
}
