namespace Spirefold;

public enum CitizenType
{
    BASIC = 0,
    HERO = 1,
}
