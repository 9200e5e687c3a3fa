namespace Spirefold;

public enum CarType
{
    HOME = 0,
    SPECIAL = 1,
}
