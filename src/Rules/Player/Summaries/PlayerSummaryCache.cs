/*
 * Fetches player summaries from the storage service and keeps the parsed result for each player.
 * Both public methods first ask FindFresh, then go to storage for what is absent or too old, and
 * store what comes back. The single fetch lets a parsing error reach its caller, while the fetch
 * of many logs it and goes on.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>Other players, as their summaries in the storage service show them. Each is fetched again when it is old.</summary>
public sealed class PlayerSummaryCache(StorageServiceBase storage, IProtoDatabase protodata, ITimeContext timeContext)
{
    /// <summary>
    /// An expired entry stays here until a new fetch replaces it; FindFresh merely passes it over.
    /// </summary>
    private readonly Dictionary<Pid, CustomPlayerInfo> infos = [];

    public int GetSummaryExpirationSeconds() => protodata.GetSetting(Settings.PlayerSummaryExpireSeconds);

    /// <summary>Null when the player has no summary, or the service did not answer.</summary>
    public async Task<CustomPlayerInfo?> GetPlayerSummary(Pid playerId, bool checkCache = true)
    {
        // With checkCache false the lookup is skipped, but the fetched summary is still stored for
        // later callers.
        if (checkCache && FindFresh(playerId, GetSummaryExpirationSeconds()) is { } known)
        {
            return known;
        }

        var result = await storage.GetBlob(new BlobId(playerId, PlayerBlob.kSummaryBlobName), BlobType.Regular);
        return result.IsSuccessful ? Keep(playerId, result.Blob!) : null;
    }

    /// <summary>Players whose summary can't be had are left out.</summary>
    public async Task<Dictionary<Pid, CustomPlayerInfo>> GetPlayerSummaries(IEnumerable<Pid> playerIds, bool checkCache = true)
    {
        // Read once, so that all players in the call are measured by the same limit.
        var expireSeconds = GetSummaryExpirationSeconds();
        var found = new Dictionary<Pid, CustomPlayerInfo>();
        var missing = new List<Pid>();
        foreach (var playerId in playerIds)
        {
            if (checkCache && FindFresh(playerId, expireSeconds) is { } known)
            {
                found[playerId] = known;
            }
            else
            {
                missing.Add(playerId);
            }
        }

        // When the cache answers for everybody, or nobody was asked for, no request is sent.
        if (missing.Count == 0)
        {
            return found;
        }

        var result = await storage.GetBlobs([.. missing], PlayerBlob.kSummaryBlobName, isAppend: false, deleteOnGet: false);
        // If the whole request fails, the loop has nothing to walk and the caller still gets the
        // players found in the cache.
        foreach (var (id, blob) in result.IsSuccessful ? result.Blobs! : [])
        {
            // A single player's failure, in storage or in parsing, leaves out that player alone.
            if (blob.IsSuccessful && TryKeep(id.UserId, blob.Blob!) is { } info)
            {
                found[id.UserId] = info;
            }
        }

        return found;
    }

    private CustomPlayerInfo? FindFresh(Pid playerId, int expireSeconds) =>
        infos.GetValueOrDefault(playerId) is { } info && !info.IsExpired(expireSeconds) ? info : null;

    /// <summary>
    /// The constructor runs before the assignment, so a text that can't be parsed leaves the older
    /// entry in place.
    /// </summary>
    private CustomPlayerInfo Keep(Pid playerId, BlobData blob) => infos[playerId] = new CustomPlayerInfo(playerId, blob.Blob, timeContext);

    // Another player's text must not take everybody else from the list.
    private CustomPlayerInfo? TryKeep(Pid playerId, BlobData blob)
    {
        try
        {
            return Keep(playerId, blob);
        }
        catch (Exception exception)
        {
            Log<PlayerSummaryCache>.Error(exception, "The summary of player {0} can't be read.", playerId);
            return null;
        }
    }
}
