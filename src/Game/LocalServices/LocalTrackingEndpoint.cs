using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>
/// Takes what the game tracks and logs, and keeps nothing. Who wants to know what came listens to <see cref="Received"/>, on any thread.
/// </summary>
public sealed class LocalTrackingEndpoint : ILocalEndpoint
{
    private const string Events = "track/events";

    /// <summary>A record has arrived, perhaps not for the first time. Its uuid and index tell it apart; a record of the log has none.</summary>
    public event Action<TrackedRecord>? Received;

    /// <summary>Saved games should never wait for it.</summary>
    public bool TakesTurns => false;

    public bool Serves(string path) =>
        path == Events || (path.StartsWith("log/v1/app/", StringComparison.Ordinal) && (path.EndsWith("/levels", StringComparison.Ordinal) || path.EndsWith("/metrics", StringComparison.Ordinal)));

    public Task<LocalAnswer> Answer(Pid player, LocalRequest request)
    {
        var body = Json.Deserialize(request.Body) as Dictionary<string, object?>;
        return Task.FromResult(body is null ? new LocalAnswer(400, "{}") : request.Path == Events ? TakeEvents(player, body) : TakeLog(player, request.Path, body));
    }

    /// <summary>Names only what it refuses.</summary>
    private LocalAnswer TakeEvents(Pid player, Dictionary<string, object?> body)
    {
        if (body.GetString("playerId") != player.ToString())
        {
            return new LocalAnswer(403, "{}");
        }

        var batches = body.GetListOrDefault<Dictionary<string, object?>>("batches");
        var refused = new List<object?>();
        foreach (var batch in batches)
        {
            var uuid = batch.GetString("batchUuid") ?? "";
            var faults = new List<object?>();
            foreach (var record in batch.GetListOrDefault<Dictionary<string, object?>>("records"))
            {
                var (kind, index) = (record.GetString("qtrackEvent") ?? "", record.GetInt("index"));
                if (kind.Length == 0)
                {
                    faults.Add(new Dictionary<string, object?> { ["index"] = index, ["httpCode"] = 400, ["errorCode"] = -1, ["errorMsg"] = "no schema" });
                }
                else
                {
                    Received?.Invoke(new TrackedRecord(player, kind, uuid, index, record));
                }
            }

            if (faults.Count > 0)
            {
                refused.Add(new Dictionary<string, object?> { ["batchUuid"] = uuid, ["httpCode"] = 200, ["records"] = faults });
            }
        }

        return new LocalAnswer(200, Json.Serialize(new Dictionary<string, object?> { ["batches"] = batches.Count, ["batchResults"] = refused }));
    }

    private LocalAnswer TakeLog(Pid player, string path, Dictionary<string, object?> body)
    {
        var entries = body.GetListOrDefault<Dictionary<string, object?>>("data");
        foreach (var entry in entries)
        {
            Received?.Invoke(new TrackedRecord(player, path, null, 0, entry));
        }

        var answers = entries.Select(static _ => new Dictionary<string, object?> { ["status_code"] = 0 }).ToList();
        return new LocalAnswer(200, Json.Serialize(new Dictionary<string, object?> { ["data"] = answers }));
    }
}

/// <param name="Kind">The schema of an event; of a log record, its path.</param>
public sealed record TrackedRecord(Pid Player, string Kind, string? BatchUuid, int Index, IReadOnlyDictionary<string, object?> Data);
