using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>
/// The game's own people, as players whom others meet. Their saved games come from the game data: nobody changes them, no file keeps them,
/// and so they never count as the game of a player.
/// </summary>
/// <param name="timeContext">The game's own: both must count the same contests, however the device's clock is set.</param>
public sealed class LocalResidents(Func<IProtoDatabase> getGameData, ITimeContext timeContext)
{
    /// <summary>Five balls win as much reputation on an average.</summary>
    private const int WinningsOfGame = 70;

    private readonly Dictionary<Pid, PlayerBlob> games = [];
    private Dictionary<Pid, ProtoNpcCity>? residents;

    /// <summary>One of their public blobs, as of now; null when there is none.</summary>
    public string? Find(BlobId id)
    {
        if (id.BlobName is not (PlayerBlob.kBlobName or PlayerBlob.kSummaryBlobName))
        {
            return null;
        }

        residents ??= getGameData().EnumerateDataByType<ProtoNpcCity>().Where(static r => r.PlayerId > 0).ToDictionary(static r => new Pid(r.PlayerId));
        if (!residents.TryGetValue(id.UserId, out var resident))
        {
            return null;
        }

        var game = Open(resident);
        UpdateScores(resident, game, timeContext.UtcNow);
        return id.BlobName == PlayerBlob.kBlobName ? game.SerializeAsLatestSupportedVersion() : game.SerializeSummaryAsLatestSupportedVersion();
    }

    /// <summary>What a resident has won in a contest by some time. It follows from the two alone, so that a clock that is set changes no result.</summary>
    public static int GetScore(ProtoNpcCity resident, int contest, DateTimeOffset time)
    {
        var current = AcknowledgeContest.GetContestNum(time);
        var passed = contest < current ? 1 : 1 - ((double)AcknowledgeContest.GetSecondsRemaining(time) / AcknowledgeContest.bucketDuration);
        var random = new Random(unchecked((contest * 397) + (int)resident.PlayerId));
        var score = 0;
        for (var game = 0; game < resident.GamesInContest; game++)
        {
            // Some begin at once, so that there is somebody to beat from the first minute on.
            var (played, luck) = ((game + random.NextDouble() - 0.5) / resident.GamesInContest, random.NextDouble());
            score += played <= passed ? (int)(WinningsOfGame * (0.5 + luck)) : 0;
        }

        return score;
    }

    private PlayerBlob Open(ProtoNpcCity resident)
    {
        var player = new Pid(resident.PlayerId);
        if (!games.TryGetValue(player, out var game))
        {
            games[player] = game = new PlayerBlob(getGameData(), null);
            game.Deserialize(resident.Blob!, throwIfBadJson: true);
        }

        return game;
    }

    private static void UpdateScores(ProtoNpcCity resident, PlayerBlob game, DateTimeOffset time)
    {
        game.Rep.Clear();
        var current = AcknowledgeContest.GetContestNum(time);
        for (var contest = current - AcknowledgeContest.keepBuckets + 1; contest <= current; contest++)
        {
            if (GetScore(resident, contest, time) is > 0 and var score)
            {
                game.Rep[contest] = score;
            }
        }
    }
}
