namespace Spirefold;

/// <summary>What a car shows of its errand.</summary>
public enum CarState
{
    EMPTY_OUT = 0,
    EMPTY_BACK = 1,
    MONEY = 2,
    TAPPED = 3,
}
