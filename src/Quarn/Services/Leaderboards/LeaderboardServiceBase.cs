/*
 * Sets out what a leaderboard service can do, as an interface and as the abstract class that the
 * packages hand out. The class repeats the interface and adds the page around a player, which
 * can't be reached through the interface. Outcomes come back as results that hold either data or a
 * LeaderboardError.
 */
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Leaderboards;

public interface ILeaderboardV2Service
{
    Task<Result<LeaderboardError>> SetScore(LeaderboardId leaderboard, long value, string? tier, string? extra, Pid? targetPid);

    /// <summary>
    /// The value is an amount to add, not the new score.
    /// </summary>
    Task<Result<LeaderboardError>> IncrementScore(LeaderboardId leaderboard, long value, string? defaultTier, string? extra, Pid? targetPid);

    /// <summary>
    /// A text asked for by extra or includeTier must be in the answer for each player, or the whole
    /// read fails.
    /// </summary>
    Task<GetScoresFromListResult> GetScoresFromList(Pid[] playerIds, LeaderboardId leaderboard, bool extra, bool includeTier, int? periodOffset);

    /// <summary>
    /// Tier and Bucket are filled only with details, Rank only with withRank.
    /// </summary>
    Task<GetPlayerDataResult> GetPlayerData(Pid playerId, bool extra, bool allPeriods, bool withRank, bool details);

    /// <summary>
    /// A negative before or after is left out of the request, while 0 is sent.
    /// </summary>
    Task<GetLeaderboardDataResult> GetLeaderboardData(
        LeaderboardId leaderboard, long? rank, int before, int after, string? tier, bool cardinality, bool extra, int? periodOffset, bool details);

    Task<Result<LeaderboardError>> DeleteScore(LeaderboardId leaderboard, Pid? targetPid, long? periodOffset);
}

/// <summary>
/// Scores by leaderboard, which the service may split by period, tier and bucket: 0 is the current period. Without a target, a score is the
/// signed-in player's. The game asks for none.
/// </summary>
public abstract class LeaderboardServiceBase : ILeaderboardV2Service
{
    public abstract Task<Result<LeaderboardError>> SetScore(LeaderboardId leaderboard, long value, string? tier, string? extra, Pid? targetPid);

    public abstract Task<Result<LeaderboardError>> IncrementScore(
        LeaderboardId leaderboard, long value, string? defaultTier, string? extra, Pid? targetPid);

    public abstract Task<GetScoresFromListResult> GetScoresFromList(
        Pid[] playerIds, LeaderboardId leaderboard, bool extra, bool includeTier, int? periodOffset);

    public abstract Task<GetPlayerDataResult> GetPlayerData(Pid playerId, bool extra, bool allPeriods, bool withRank, bool details);

    public abstract Task<GetLeaderboardDataResult> GetLeaderboardData(
        LeaderboardId leaderboard, long? rank, int before, int after, string? tier, bool cardinality, bool extra, int? periodOffset, bool details);

    public abstract Task<Result<LeaderboardError>> DeleteScore(LeaderboardId leaderboard, Pid? targetPid, long? periodOffset);

    /// <summary>
    /// Takes no tier: the entries get theirs from the page's metadata, and null if there is none.
    /// </summary>
    public abstract Task<GetLeaderboardDataResult> GetLeaderboardDataForPlayerId(
        LeaderboardId leaderboard, Pid playerId, long? rank, int before, int after, bool cardinality, bool extra, int? periodOffset, bool details);
}
