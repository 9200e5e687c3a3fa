namespace Quarn.Qdk.Services.Leaderboards;

/// <summary>The name of a leaderboard.</summary>
public readonly record struct LeaderboardId(string? Value)
{
    public override string ToString() => Value ?? "not set";
}
