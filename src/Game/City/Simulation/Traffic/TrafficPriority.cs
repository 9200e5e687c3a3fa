namespace Spirefold;

/// <summary>Who is let onto the roads first.</summary>
public enum TrafficPriority
{
    LOW = 0,
    NORMAL = 1,
    HIGH = 2,
    MAX = 3,
}
