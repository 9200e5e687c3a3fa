/*
 * Carries the answers of the leaderboard reads back to the caller. Each result is made in one of
 * two ways: with entries when the answer was read, or with an ErrorInfo, which leaves Entries
 * null. A page result also brings the LeaderboardMetadata of its period, and its entries can be
 * sorted in the order of the board.
 */
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Leaderboards;

public sealed class GetScoresFromListResult : Result<LeaderboardError>
{
    public GetScoresFromListResult(List<Entry> entries) => Entries = entries;

    public GetScoresFromListResult(ErrorInfo<LeaderboardError> errorInfo)
        : base(errorInfo)
    {
    }

    public List<Entry>? Entries { get; }

    /// <summary>
    /// Extra and Tier are null unless the request asked for them. PeriodOffset repeats the caller's
    /// argument and isn't read from the answer.
    /// </summary>
    public sealed record Entry(Pid PlayerId, LeaderboardId Leaderboard, long Score, string? Extra, string? Tier, long? PeriodOffset);
}

public sealed class GetPlayerDataResult : Result<LeaderboardError>
{
    public GetPlayerDataResult(List<Entry> entries) => Entries = entries;

    public GetPlayerDataResult(ErrorInfo<LeaderboardError> errorInfo)
        : base(errorInfo)
    {
    }

    public List<Entry>? Entries { get; }

    /// <summary>
    /// PeriodOffset comes from the answer here, since one leaderboard may bring several periods.
    /// Rank is null unless it was asked for.
    /// </summary>
    public sealed record Entry(
        Pid PlayerId, LeaderboardId Leaderboard, long Score, long PeriodOffset, long? Rank, string? Tier, string? Bucket, string? Extra);
}

public sealed class GetLeaderboardDataResult : Result<LeaderboardError>
{
    /// <summary>
    /// Metadata may be null beside valid entries, when the answer has none for the leaderboard.
    /// </summary>
    public GetLeaderboardDataResult(List<Entry> entries, LeaderboardMetadata? metadata) => (Entries, Metadata) = (entries, metadata);

    public GetLeaderboardDataResult(ErrorInfo<LeaderboardError> errorInfo)
        : base(errorInfo)
    {
    }

    public List<Entry>? Entries { get; }

    public LeaderboardMetadata? Metadata { get; }

    /// <summary>Sorts as the leaderboard does: the higher score first, and of equal ones the lower player id.</summary>
    public sealed class Entry(LeaderboardId leaderboard, Pid playerId, long rank, long score, string? extra, string? tier, long? periodOffset)
        : IComparable<Entry>, IEquatable<Entry>
    {
        public LeaderboardId Leaderboard { get; } = leaderboard;

        public Pid PlayerId { get; } = playerId;

        public long Rank { get; } = rank;

        public long Score { get; } = score;

        public string? Extra { get; } = extra;

        public string? Tier { get; } = tier;

        public long? PeriodOffset { get; } = periodOffset;

        /// <summary>
        /// Equality follows the sort order, so only Score and PlayerId count: entries of two
        /// leaderboards or periods with the same score and player are equal.
        /// </summary>
        public static bool operator ==(Entry? left, Entry? right) => Compare(left, right) == 0;

        public static bool operator !=(Entry? left, Entry? right) => Compare(left, right) != 0;

        public static bool operator <(Entry? left, Entry? right) => Compare(left, right) < 0;

        public static bool operator >(Entry? left, Entry? right) => Compare(left, right) > 0;

        public static bool operator <=(Entry? left, Entry? right) => Compare(left, right) <= 0;

        public static bool operator >=(Entry? left, Entry? right) => Compare(left, right) >= 0;

        /// <summary>
        /// The scores are compared in reverse: for 50 against 80, 80.CompareTo(50) is positive, so
        /// the 50 sorts after the 80. "Less" therefore means higher on the board.
        /// </summary>
        public int CompareTo(Entry? other) =>
            other is null ? 1 : other.Score != Score ? other.Score.CompareTo(Score) : PlayerId.CompareTo(other.PlayerId);

        public bool Equals(Entry? other) => CompareTo(other) == 0;

        public override bool Equals(object? obj) => Equals(obj as Entry);

        /// <summary>
        /// Uses just the two values that CompareTo reads, so that equal entries have equal hashes.
        /// </summary>
        public override int GetHashCode() => Score.GetHashCode() ^ PlayerId.GetHashCode();

        /// <summary>
        /// A null sorts before an entry, and two nulls are equal. The test must stay "is null",
        /// because == on entries calls this method again.
        /// </summary>
        private static int Compare(Entry? left, Entry? right) => left?.CompareTo(right) ?? (right is null ? 0 : -1);
    }
}

/// <summary>The period that a page belongs to. Times are in UTC.</summary>
public sealed record LeaderboardMetadata(
    bool IsActive,
    DateTime? StartTime,
    DateTime? EndTime,
    TimeSpan? TimeLeft,
    long? PeriodNumber,
    List<LeaderboardMetadata.ActiveWindow> InWindows,
    string? Tier,
    string? Bucket)
{
    public sealed record ActiveWindow(DateTime Start, DateTime End);
}
