/*
 * Builds the requests that cover many blobs or players, and the append and counter operations on
 * one blob. The many-blob methods prepare a path, a payload and the list of ids, then go to
 * RequestMany, mostly by way of RequestBlobs, RequestCas or RequestCounters. RequestMany posts
 * once and looks up one entry for each id, and ReadEntry turns that entry into a value or an
 * error. So a multi result can succeed as a whole while single entries in it have failed.
 * Operations on one blob go through Request instead, which also reads the answer of a refused
 * call.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Storage;

/// <summary>The blobs of many players at once, texts that only grow, and counters.</summary>
public sealed partial class StorageService
{
    private const string NoPids = "Pids parameter can not be null";

    public override Task<MultiBlobDataResult> GetBlobs(IEnumerable<BlobId> blobIds, bool isAppend, bool deleteOnGet)
    {
        // The sequence is copied because both the payload and the reading of the answer walk it; a
        // lazy one could yield different ids the second time.
        BlobId[] ids = [.. blobIds];
        return RequestBlobs($"{WordFor(isAppend)}s/users/get", NameBlobs(ids), ids, hasCas: !deleteOnGet);
    }

    public override Task<MultiBlobDataResult> GetBlobs(Pid[] pids, string blobName, bool isAppend, bool deleteOnGet)
    {
        // For an append blob named "a b" with deletion, the path ends in
        // appendBlob/a%20b/users/get?delete-on-get=true; without deletion it has no query.
        var path = $"{WordFor(isAppend)}/{ToSegment(blobName)}/users/get{(deleteOnGet ? "?delete-on-get=true" : "")}";
        return RequestBlobs(path, NamePlayers(pids), ToIds(pids, blobName), hasCas: !deleteOnGet);
    }

    /// <summary>
    /// Takes the same route as GetBlobs, but cas-only=1 is added and only the version is read from
    /// each entry.
    /// </summary>
    public override Task<MultiCasResult> GetBlobsCas(IEnumerable<BlobId> blobIds, bool isAppend)
    {
        BlobId[] ids = [.. blobIds];
        return RequestCas($"{WordFor(isAppend)}s/users/get?cas-only=1", NameBlobs(ids), ids);
    }

    public override Task<MultiCasResult> GetBlobsCas(Pid[] pids, string blobName, bool isAppend) =>
        RequestCas($"{WordFor(isAppend)}/{ToSegment(blobName)}/users/get?cas-only=1", NamePlayers(pids), ToIds(pids, blobName));

    public override Task<AppendResult> AppendToBlob(BlobId blobId, string blobData, long? ttl = null)
    {
        Log<StorageService>.Trace("Append to blob called, blobId = {0}", blobId);
        var payload = new Dictionary<string, object?> { ["ttl"] = ttl ?? 0, ["value"] = blobData };
        // Unknown as the default means that a failure with an unrecognised reason stays Unknown.
        return Request(WebMethod.Put, blobId, BlobType.Append, "", payload, StorageError.Unknown, ReadLength, static e => new AppendResult(e));
    }

    /// <summary>
    /// A null text is passed on as a null list, so that the overload's check refuses it; wrapped in
    /// a list, the null would get past that check.
    /// </summary>
    public override Task<MultiAppendResult> AppendToBlobs(string blobName, Pid[] pids, string blobData, bool deleteOnGet) =>
        AppendToBlobs(blobName, pids, blobData is null ? null! : [blobData], deleteOnGet);

    public override Task<MultiAppendResult> AppendToBlobs(string blobName, Pid[] pids, IEnumerable<string> blobData, bool deleteOnGet)
    {
        Log<StorageService>.Trace("Append to blobs called, blobData = {0}", blobData);
        // Gathers the failed checks, so that one error message can cover them. The path and
        // payload are built only in the successful branch, because escaping a null name or listing
        // null pids would throw.
        var checks = default(MultiPreconditions);
        checks.NotNull(blobName);
        checks.NotNull(pids);
        checks.NotNull(blobData);
        checks.True(serviceClient.HasUserAuth, "No user session set for service calls.");
        return checks.IsSuccessful
            ? RequestMany(
                $"appendBlob/{ToSegment(blobName)}/users/put?delete-on-get={ToText(deleteOnGet)}",
                new() { ["values"] = blobData.ToList(), ["ids"] = ToTexts(pids) },
                ToIds(pids, blobName),
                static result => ReadEntry(result, ReadLength, static e => new AppendResult(e)),
                static appends => new MultiAppendResult(appends),
                static e => new MultiAppendResult(e))
            : Task.FromResult(new MultiAppendResult(Refused(checks.ErrorMessage)));
    }

    public override Task<Result<StorageError>> CreateIncrementBlob(BlobId blobId, BlobType type, int blobData, long? ttl = null)
    {
        Log<StorageService>.Trace("Create increment blob called, blobId = {0}", blobId);
        var payload = new Dictionary<string, object?> { ["ttl"] = ttl ?? 0, ["value"] = blobData };
        // A negative start is refused without a request, while 0 goes through. For other failures
        // without a known reason AlreadyExists is assumed, since this call creates the counter.
        return blobData < 0
            ? Task.FromResult(Result<StorageError>.Error(StorageError.NegativeInitialValue))
            : Request(WebMethod.Post, blobId, BlobType.Increment, "", payload, StorageError.AlreadyExists, Succeed, Fail);
    }

    public override Task<IncrementResult> IncrementBlob(BlobId blobId, BlobType type, int value, bool returnNewValue, long? ttl, bool createOnNull)
    {
        Log<StorageService>.Trace("Increment blob called, blobId = {0}", blobId);
        // The flags travel as the words "true" and "false", the numbers as numbers.
        var payload = new Dictionary<string, object?>
        {
            ["create-on-null"] = ToText(createOnNull),
            ["ttl"] = ttl ?? 0,
            ["return-blob"] = ToText(returnNewValue),
            ["value"] = value,
        };
        return Request(WebMethod.Put, blobId, BlobType.Increment, "", payload, StorageError.Unknown, ReadCounter, static e => new IncrementResult(e));
    }

    public override Task<MultiIncrementResult> IncrementBlobs(Pid[] pids, string blobName, int[]? values)
    {
        // Without values a single 1 is sent, however many players there are.
        values ??= [1];
        var check = Preconditions.NotNull(pids, NoPids);
        // Runs only when pids is not null, since it reads the length. Three players accept up to
        // three values; an empty pids is refused even without values, because the default list
        // already holds one.
        check = check ? Preconditions.True(values.Length <= pids.Length, "increments parameter cannot be longer than pids parameter") : check;
        return check
            ? RequestCounters(
                $"incBlob/{ToSegment(blobName)}/users/put",
                new() { ["ids"] = ToTexts(pids), ["values"] = values, ["return-blob"] = "true" },
                ToIds(pids, blobName))
            : Task.FromResult(new MultiIncrementResult(Refused(check.ErrorMessage)));
    }

    public override Task<MultiIncrementResult> GetIncrementBlobs(Pid[] pids, string blobName)
    {
        // A null pids gives a failed result here; the conditional keeps ToTexts and ToIds from
        // running on it.
        var check = Preconditions.NotNull(pids, NoPids);
        return check
            ? RequestCounters($"incBlob/{ToSegment(blobName)}/users/get", NamePlayers(pids), ToIds(pids, blobName))
            : Task.FromResult(new MultiIncrementResult(Refused(check.ErrorMessage)));
    }

    public override Task<MultiIncrementResult> GetIncrementBlobs(IEnumerable<BlobId> blobIds)
    {
        BlobId[] ids = [.. blobIds];
        return RequestCounters("incBlobs/users/get", NameBlobs(ids), ids);
    }

    private static string WordFor(bool isAppend) => isAppend ? "appendBlob" : "blob";

    /// <summary>
    /// Used for arguments that fail a check, so such a refusal reaches the caller as InternalError
    /// with the check's message, not as an exception.
    /// </summary>
    private static ErrorInfo<StorageError> Refused(string? message) => new(StorageError.InternalError, message);

    private static List<string> ToTexts(IEnumerable<Pid> pids) => [.. pids.Select(static pid => pid.ToString())];

    /// <summary>
    /// Must pair the players with the same name that stands in the path, since FindResult looks
    /// entries up by both.
    /// </summary>
    private static BlobId[] ToIds(Pid[] pids, string blobName) => [.. pids.Select(pid => new BlobId(pid, blobName))];

    private static Dictionary<string, object?> NamePlayers(Pid[] pids) => new() { ["ids"] = ToTexts(pids) };

    /// <summary>
    /// The two lists run in parallel: entry i of ids belongs to entry i of blob-names. A player
    /// with two blobs is therefore listed twice, and neither list may be sorted or stripped of
    /// duplicates alone.
    /// </summary>
    private static Dictionary<string, object?> NameBlobs(BlobId[] ids) => new()
    {
        ["ids"] = ToTexts(ids.Select(static id => id.UserId)),
        ["blob-names"] = ids.Select(static id => id.BlobName).ToList(),
    };

    private static AppendResult ReadLength(IDictionary<string, object?> result) => new(result.GetLongOrThrow("appendBlobSize"));

    /// <summary>
    /// Reads data leniently, unlike RequestCounters, which demands it: an increment may ask for no
    /// new value, and NewValue can then be null.
    /// </summary>
    private static IncrementResult ReadCounter(IDictionary<string, object?> result) => new(result.GetDictionaryOrDefault("data").GetNullableLong("blob"));

    /// <summary>
    /// With hasCas false, as for reads that delete, the version is not looked for and stays 0;
    /// demanding it would throw on an entry without one and so fail the whole request.
    /// </summary>
    private static BlobDataResult ReadManyBlobs(IDictionary<string, object?> result, bool hasCas)
    {
        var data = result.GetDictionaryOrThrow("data");
        return new BlobDataResult(new BlobData(
            data.GetStringOrThrow("blob"), hasCas ? new Cas(data.GetLongOrThrow("cas")) : default, IsBlobChanged: true));
    }

    /// <summary>
    /// Keeps a failed entry as a value of its own kind, so it does not disturb its neighbours.
    /// There is no default error as in Request: an unrecognised reason remains Unknown, and its
    /// text is not passed on.
    /// </summary>
    private static T ReadEntry<T>(
        IDictionary<string, object?> result, Func<IDictionary<string, object?>, T> read, Func<ErrorInfo<StorageError>, T> fail) =>
        GetStorageError(result) is { } error ? fail(new ErrorInfo<StorageError>(error)) : read(result);

    private Task<MultiBlobDataResult> RequestBlobs(string path, Dictionary<string, object?> payload, BlobId[] ids, bool hasCas) => RequestMany(
        path,
        payload,
        ids,
        result => ReadEntry(result, r => ReadManyBlobs(r, hasCas), static e => new BlobDataResult(e)),
        static blobs => new MultiBlobDataResult(blobs),
        static e => new MultiBlobDataResult(e));

    private Task<MultiCasResult> RequestCas(string path, Dictionary<string, object?> payload, BlobId[] ids) => RequestMany(
        path,
        payload,
        ids,
        static result => ReadEntry(result, ReadCas, static e => new CasResult(e)),
        static versions => new MultiCasResult(versions),
        static e => new MultiCasResult(e));

    /// <summary>
    /// Adds the query itself, so the given path must not bring one.
    /// </summary>
    private Task<MultiIncrementResult> RequestCounters(string path, Dictionary<string, object?> payload, BlobId[] ids) => RequestMany(
        path + "?delete-on-get=false&cas-only=false",
        payload,
        ids,
        static result => ReadEntry(result, static r => new IncrementResult(r.GetDictionaryOrThrow("data").GetNullableLong("blob")), static e => new IncrementResult(e)),
        static counters => new MultiIncrementResult(counters),
        static e => new MultiIncrementResult(e));

    /// <summary>All or nothing: an answer that lacks one of them can't be trusted for the others.</summary>
    private async Task<TMany> RequestMany<T, TMany>(
        string path,
        Dictionary<string, object?> payload,
        BlobId[] ids,
        Func<IDictionary<string, object?>, T> read,
        Func<Dictionary<BlobId, T>, TMany> succeed,
        Func<ErrorInfo<StorageError>, TMany> fail)
    {
        var call = await Call(Root + path, WebMethod.Post, payload);
        // A failed call ends here with its error attached; its body is not searched for entries,
        // as Request would do.
        if (!call.IsSuccessful)
        {
            return fail(new ErrorInfo<StorageError>(StorageError.InternalError, "Error communicating with service.", call.ErrorInfo));
        }

        try
        {
            var results = new Dictionary<BlobId, T>();
            foreach (var id in ids)
            {
                // The same id given twice fills one slot, as BlobId compares by value. A missing
                // entry throws and so fails the whole request, whereas an empty list of ids gives
                // an empty dictionary.
                results[id] = read(FindResult(call.ResponseValue, id));
            }

            return succeed(results);
        }
        catch (Exception exception)
        {
            return fail(new ErrorInfo<StorageError>(
                StorageError.InternalError, "Could not read data from multi blob get operation.", exception: exception));
        }
    }
}
