namespace Spirefold;

/// <summary>How often a property that announces nothing itself is looked at.</summary>
public enum ObserveFrequency
{
    /// <summary>Every 0.1 s.</summary>
    Frame,
    Second,
    Minute,
}
