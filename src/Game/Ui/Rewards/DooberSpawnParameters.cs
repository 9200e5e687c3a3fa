namespace Spirefold;

/// <summary>How many icons come, and where each of them begins.</summary>
public sealed record DooberSpawnParameters
{
    public int NumDoobersToSpawn { get; init; } = 1;

    public int DoobersPerSpawn { get; init; } = 1;

    /// <summary>Seconds.</summary>
    public float DelayBetweenSpawns { get; init; } = 0.1f;

    public DooberSpawnPattern SpawnPattern { get; init; }

    /// <summary>The pattern's radius; in a spiral that of one step.</summary>
    public float PatternParam1 { get; init; } = 1;
}

public enum DooberSpawnPattern
{
    Single = 0,

    /// <summary>Anywhere on a circle.</summary>
    CircleArea = 1,

    /// <summary>At the twelve hours of a clock.</summary>
    CircleEdge = 2,

    Spiral = 3,
}
