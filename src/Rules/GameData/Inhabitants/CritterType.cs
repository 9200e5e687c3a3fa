namespace Spirefold;

public enum CritterType
{
    Animal = 0,
    Balloon = 1,
}
