/*
 * Bundles independent helpers for server programs: reading several blobs at once, handling
 * unwanted transactions, looking up players' guilds, and reading and writing experiment variants.
 * GuildsContext works in two steps: players are registered first, then FetchRequestedData fills in
 * their guilds. OxaInfoBlob reads two text formats but writes only JSON, so old data changes over
 * when it is saved again. The remaining types are small and share no state with these.
 */
using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Guilds;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

// What the transaction library offers to other programs of the game server. The game uses none of it.

public static class BlobHelper
{
    /// <summary>In the order of the names.</summary>
    public static async Task<BlobDataResult[]> FetchMultipleRegularBlobsOrThrow(StorageServiceBase storageService, Pid playerID, params string[] blobNames)
    {
        BlobId[] ids = [.. blobNames.Select(name => new BlobId(playerID, name))];
        var result = await storageService.GetBlobs(ids, isAppend: false, deleteOnGet: false);
        // The results are picked by id in the order of the request, whatever order the service
        // answers in. A failed request throws with code 500 instead of giving a partial list.
        return result.IsSuccessful ? [.. ids.Select(id => result.Blobs![id])] : throw new ResultCodeException(500, result.ToString());
    }
}

public sealed class ResultCodeException(int statusCode, string message) : Exception(message)
{
    public int StatusCode { get; } = statusCode;
}

/// <summary>What to do about a transaction that should not have come.</summary>
public enum RejectionMode
{
    Reject = 0,
    Log = 1,
    Ignore = 2,
}

public static class RejectionHelper
{
    /// <summary>
    /// Case does not matter and digits work too: "LOG" and "1" both give Log. Null or an unknown
    /// word gives null, so the caller can choose its own default.
    /// </summary>
    public static RejectionMode? ParseOrNull(string? text) => Enum.TryParse<RejectionMode>(text, ignoreCase: true, out var mode) ? mode : null;

    /// <summary>
    /// Reject does not return, so the caller's next lines run only in the other modes. When a rule
    /// is run by HookedRun, the exception becomes a result with this type. Log writes, for example,
    /// "InvalidQuantity (not rejecting) too many".
    /// </summary>
    public static void RejectOrLogFailure(OperationLog log, RejectionMode mode, TransactionResultType resultType, string? message = null)
    {
        if (mode == RejectionMode.Reject)
        {
            throw new TransactionResultException(resultType, message);
        }

        if (mode == RejectionMode.Log)
        {
            log.AppendLine(LogLevel.Error, $"{resultType} (not rejecting){(message is null ? "" : " " + message)}");
        }
    }
}

/// <summary>Which guilds players belong to.</summary>
public sealed class GuildsContext(OperationContext operationContext, GuildsServiceBase service)
{
    private readonly Dictionary<Pid, GuildInfo> playerToGuildInfoMap = [];

    public IReadOnlyDictionary<Pid, GuildInfo> PlayerToGuildInfoMap => playerToGuildInfoMap;

    /// <summary>
    /// Adds a placeholder that FetchRequestedData will replace. A player who is already in the map
    /// keeps the present entry.
    /// </summary>
    public void RequestGuildInfoForPlayer(Pid pid) => playerToGuildInfoMap.TryAdd(pid, new GuildInfo(null, GuildError.Unknown));

    public void SetGuildInfoForPlayer(Pid pid, GuildInfo guildInfo) => playerToGuildInfoMap[pid] = guildInfo;

    public async Task FetchRequestedData()
    {
        // The keys are copied so that players can be added while a request is awaited; those are
        // left for the next fetch.
        foreach (var pid in playerToGuildInfoMap.Keys.ToArray())
        {
            var result = await service.PlayerGuildId(pid);
            if (!result.IsSuccessful)
            {
                operationContext.OperationLog.AppendLine(LogLevel.Error, "Failed to fetch guild info");
            }

            // A failure is stored with its error and does not stop the loop, so the other players
            // still get their answer. Unknown also accompanies a success and the placeholder, so
            // it is no sign of failure by itself.
            playerToGuildInfoMap[pid] = result.IsSuccessful ? new GuildInfo(result.SuccessValue, GuildError.Unknown) : new GuildInfo(null, result.ErrorValue);
        }
    }

    public sealed record GuildInfo(GuildId? GuildId, GuildError GuildError);
}

/// <summary>The experiment variants that are active on each device, as a JSON object or, from before there were several devices, as a list.</summary>
public sealed class OxaInfoBlob
{
    public Dictionary<long, List<string>> DeviceIdToActiveVariantHashMap { get; } = [];

    /// <summary>The last text was still a list.</summary>
    public bool PerformedFormatUpdate { get; private set; }

    /// <summary>
    /// Hands out the stored list itself, so hashes added to it appear in Serialize.
    /// </summary>
    public List<string> GetOrCreateListForDeviceId(long deviceId)
    {
        if (!DeviceIdToActiveVariantHashMap.TryGetValue(deviceId, out var hashes))
        {
            DeviceIdToActiveVariantHashMap[deviceId] = hashes = [];
        }

        return hashes;
    }

    public void Deserialize(long deviceId, string blobContents)
    {
        // Reading replaces what was held before, for all devices.
        DeviceIdToActiveVariantHashMap.Clear();
        // The first character decides the format: an object starts with a brace, and anything
        // else, even an empty text, is taken as the old list.
        PerformedFormatUpdate = !blobContents.StartsWith('{');
        if (PerformedFormatUpdate)
        {
            // The old list names no device, so its hashes go to the one given by the caller. Empty
            // parts are dropped: "a;;b;" gives a and b.
            DeviceIdToActiveVariantHashMap.Add(deviceId, [.. blobContents.Split(';', StringSplitOptions.RemoveEmptyEntries)]);
            return;
        }

        foreach (var (name, value) in (Dictionary<string, object?>)Json.Deserialize(blobContents)!)
        {
            // Entries whose name is not a number or whose value is not a list are skipped, as are
            // hashes that are not text.
            if (value is List<object?> hashes && long.TryParse(name, CultureInfo.InvariantCulture, out var id))
            {
                DeviceIdToActiveVariantHashMap.Add(id, [.. hashes.OfType<string>()]);
            }
        }
    }

    public string Serialize() => Json.Serialize(DeviceIdToActiveVariantHashMap);
}

/// <summary>Marks what a check of the tests' coverage leaves out.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class SkipCoverageCheckAttribute : Attribute;

/// <summary>Calls itself a phone, whatever it is.</summary>
public sealed class DeviceInfoPassThroughClient() : DeviceInfoWrapper(new DeviceInfoDefault())
{
    /// <summary>
    /// Only the client id is set here; the rest is left to the wrapper around DeviceInfoDefault.
    /// </summary>
    public override ClientId ClientId => ClientId.iPhone;
}
