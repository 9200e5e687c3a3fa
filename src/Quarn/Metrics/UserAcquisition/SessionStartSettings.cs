/*
 * Holds the tracker's default settings and the checked identity of a tracked session. The
 * constructor gathers all its checks first and assigns the values together or not at all, so
 * readers must expect null properties.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Metrics.UserAcquisition;

public sealed record UATrackerSettings(TrackerEnvironment TrackerEnvironment = TrackerEnvironment.Sandbox, TrackerLogLevel TrackerLogLevel = TrackerLogLevel.Verbose);

/// <summary>Whose session is tracked. Bad values leave all of them unset.</summary>
public sealed class SessionStartSettings
{
    private const long IdsPerRange = 10_000_000_000;

    public SessionStartSettings(string? qid, string? gameId, TrackerEnvironment environment, string? gameBundleVersion)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(qid, "qid");
        // A null qid fails this check too, as it can't be parsed, so two checks fail for it.
        checks.True(IsValidQID(qid), "IsValidQID(qid)");
        checks.NotNull(gameId, "gameId");
        checks.NotNull(gameBundleVersion, "gameBundleVersion");
        if (checks.IsSuccessful)
        {
            (QID, GameID, Environment, GameBundleVersion) = (qid, gameId, environment, gameBundleVersion);
        }
    }

    /// <summary>The player's account, in digits.</summary>
    public string? QID { get; }

    public string? GameID { get; }

    public TrackerEnvironment Environment { get; }

    public string? GameBundleVersion { get; }

    /// <summary>
    /// Set by the initializer after the constructor, so it holds even when the checks failed.
    /// </summary>
    public TrackerLogLevel LogLevel { get; init; } = TrackerLogLevel.Info;

    /// <summary>Whether it lies in a range that the attribution service knows.</summary>
    public static bool IsValidQID(string? qid)
    {
        if (!StringUtil.TryParseInvariant(qid, out long number))
        {
            Log<SessionStartSettings>.Error("Invalid QID.");
            return false;
        }

        // Integer division drops the last ten digits: 20_000_000_005 gives 2 and passes,
        // 50_000_000_000 gives 5 and fails. The highest accepted id is 99_999_999_999_999.
        return (number / IdsPerRange) is (>= 2 and <= 4) or (>= 7 and <= 9_999);
    }
}
