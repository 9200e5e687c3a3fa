namespace Quarn.Qdk.Services.Leaderboards;

/// <summary>The leaderboard service, as the rest of the program reaches it.</summary>
public abstract class LeaderboardPackageBase;
