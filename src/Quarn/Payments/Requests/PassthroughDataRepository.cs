/*
 * Keeps purchase requests in memory in two ordered maps, one from request id to request and one
 * from request id to transaction id, and mirrors both to a single JSON text. The constructor fills
 * the maps from storage and then merges what an earlier version left. Each changing method alters
 * the maps first and then calls Save, which writes everything anew. The finders read memory and
 * don't touch storage. Link and Forget keep the two maps in step, so changes should go through
 * them.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>One file with all requests. It is written after every change, so that a purchase outlives the program.</summary>
public sealed class PassthroughDataRepository : IPassthroughDataRepository
{
    private const string passthroughData = "passthroughData";
    private const string associatedKey = "associated";
    private const string json = "json";

    private readonly IOServiceBase ioService;
    private readonly string storageKey;

    // In the order in which they came, also after a removal.
    private readonly OrderedDictionary<string, PassthroughData> cachedPassthroughData = [];
    private readonly OrderedDictionary<string, string?> associated = [];

    /// <param name="legacySerializer">Reads the file of an earlier version once.</param>
    public PassthroughDataRepository(IOServiceBase ioService, string storageKey, IPurchaseRequestLegacySerializer? legacySerializer)
    {
        (this.ioService, this.storageKey) = (ioService, storageKey);
        // A missing text is no error, as on a first start: the maps stay empty and the first Save
        // creates it.
        if (!ioService.Exists(storageKey, json))
        {
            Log<PassthroughDataRepository>.Info(
                "PassthroughDataRepository - unable to load. Data doesn't exist in storage. key={0}, extension={1}", storageKey, json);
        }
        else if (Load() is { } stored)
        {
            (cachedPassthroughData, associated) = stored;
        }

        // The order protects the old requests: Merge ends with Save, and the old text is deleted
        // after that has succeeded. If saving fails, it stays and is merged again at the next
        // construction.
        if (legacySerializer?.Exists() == true && legacySerializer.Load() is { } legacy && Merge(legacy))
        {
            legacySerializer.Delete();
        }
    }

    public bool Add(PassthroughData? data)
    {
        if (!Preconditions.NotNull(data, nameof(data)))
        {
            return false;
        }

        // The id is the key and must not be null. A request with a known id replaces the stored
        // one, keeps its place in the order and keeps its transaction.
        cachedPassthroughData[data!.PurchaseRequestId!] = data;
        return Save();
    }

    public bool Remove(string? purchaseRequestId)
    {
        // The removal itself happens inside this check. A null or unknown id returns false without
        // writing.
        if (!Preconditions.True(purchaseRequestId is not null && Forget(purchaseRequestId), nameof(purchaseRequestId)))
        {
            return false;
        }

        return Save();
    }

    public bool Remove(IEnumerable<PassthroughData> passthroughDataCollection, Action<PassthroughData>? onRemove)
    {
        var hasRemoved = false;
        // The filter runs item by item during the loop, so a request listed twice is skipped the
        // second time, when it has already been forgotten, and onRemove sees it once.
        foreach (var data in passthroughDataCollection.Where(data => cachedPassthroughData.ContainsKey(data.PurchaseRequestId!)))
        {
            // Called before the removal, so the callback can still look up the request and its
            // transaction here.
            onRemove.SafeInvoke(Log<PassthroughDataRepository>.Instance, data);
            hasRemoved |= Forget(data.PurchaseRequestId!);
        }

        // One write covers the whole batch. When nothing was removed, nothing is written and the
        // answer is false.
        return hasRemoved && Save();
    }

    public bool Associate(string purchaseRequestId, string transactionId)
    {
        if (!cachedPassthroughData.ContainsKey(purchaseRequestId))
        {
            Log<PassthroughDataRepository>.Warn(
                "Unable to associate transaction with passthrough data because passthrough data doesn't exist. transactionId={0}, purchaseRequestId={1}",
                transactionId,
                purchaseRequestId);
            return false;
        }

        Link(purchaseRequestId, transactionId);
        return Save();
    }

    /// <summary>The transaction that the request became, if any.</summary>
    public string? GetAssociated(string? purchaseRequestId) => string.IsNullOrEmpty(purchaseRequestId) ? null : associated.GetValueOrDefault(purchaseRequestId);

    public PassthroughData? FindByPurchaseRequestId(string? purchaseRequestId) =>
        string.IsNullOrEmpty(purchaseRequestId) ? null : cachedPassthroughData.GetValueOrDefault(purchaseRequestId);

    /// <summary>
    /// Searches the links by value, so the cost grows with their number. Load may keep a link whose
    /// request could not be read; such a link is passed over.
    /// </summary>
    public PassthroughData? FindByTransactionId(string? transactionId) => string.IsNullOrEmpty(transactionId)
        ? null
        : associated
            .Where(link => link.Value == transactionId)
            .Select(link => cachedPassthroughData.GetValueOrDefault(link.Key))
            .FirstOrDefault(static data => data is not null);

    public PassthroughData? Select(Func<PassthroughData, string?, bool> matcher) => SelectMany(matcher).FirstOrDefault();

    public IEnumerable<PassthroughData> SelectMany(Func<PassthroughData, string?, bool> matcher) =>
        cachedPassthroughData.Where(entry => matcher(entry.Value, GetAssociated(entry.Key))).Select(static entry => entry.Value);

    /// <summary>
    /// Null, with the maps left empty, when the text as a whole can't be read. A single unreadable
    /// request is logged and dropped while the others are kept.
    /// </summary>
    private PassthroughDataLoadResult? Load()
    {
        var loaded = ioService.LoadString(storageKey, json);
        if (!loaded.IsSuccessful)
        {
            return null;
        }

        IDictionary<string, object?> requests;
        IDictionary<string, object?> links;
        try
        {
            // A root that is no JSON object fails in the cast and is handled like malformed text.
            // The requests must be there, the links may be missing.
            var root = (IDictionary<string, object?>)Json.Deserialize(loaded.SuccessValue)!;
            (requests, links) = (root.GetDictionaryOrThrow(passthroughData), root.GetDictionaryOrDefault(associatedKey));
        }
        catch (Exception exception)
        {
            Log<PassthroughDataRepository>.Error(
                exception, "json is malformed: {0}, code=passthrough_data_load_failed", loaded.SuccessValue);
            return null;
        }

        var result = new PassthroughDataLoadResult([], []);
        foreach (var (id, value) in requests)
        {
            // A value that is no object becomes an empty dictionary, which FromJsonDict rejects
            // for its missing fields, so it is logged like other broken requests.
            var read = PassthroughData.FromJsonDict(value as IDictionary<string, object?> ?? new Dictionary<string, object?>());
            if (read.IsSuccessful)
            {
                result.PassthroughDataSet[id] = read.SuccessValue;
            }
            else
            {
                Log<PassthroughDataRepository>.Warn("Failed to load PassthroughData due to parsing issues. {0}", read.ErrorInfo.Message);
            }
        }

        foreach (var (id, transaction) in links)
        {
            result.AssociatedSet[id] = transaction as string;
        }

        return result;
    }

    private bool Merge(PassthroughDataLoadResult other)
    {
        foreach (var (id, data) in other.PassthroughDataSet)
        {
            // Tuples compare from left to right with false below true, and a tie keeps the stored
            // request. So (true, true, true) replaces (true, true, false), and a request with a
            // product id beats one without, whatever else they hold.
            if (!cachedPassthroughData.TryGetValue(id, out var stored) || Rank(data).CompareTo(Rank(stored)) > 0)
            {
                cachedPassthroughData[id] = data;
            }
        }

        // Links to requests that are in neither set are dropped.
        foreach (var (id, transaction) in other.AssociatedSet.Where(link => cachedPassthroughData.ContainsKey(link.Key)))
        {
            Link(id, transaction);
        }

        return Save();
    }

    /// <summary>How complete a request is.</summary>
    private static (bool, bool, bool) Rank(PassthroughData data) =>
        (!string.IsNullOrEmpty(data.ProductId), !string.IsNullOrEmpty(data.PurchaseRequestId), data.PurchasableItem is not null);

    /// <summary>A transaction belongs to one request.</summary>
    private void Link(string purchaseRequestId, string? transactionId)
    {
        // When no link matches, FirstOrDefault gives a default pair whose key is null, and the
        // pattern fails. If T1 belongs to A, linking it to B removes A's link first and then sets
        // B to T1.
        if (associated.FirstOrDefault(link => link.Value == transactionId).Key is { } former)
        {
            associated.Remove(former);
        }

        associated[purchaseRequestId] = transactionId;
    }

    private bool Forget(string purchaseRequestId)
    {
        // Many requests have no transaction yet, so this result is ignored; the answer tells
        // whether the request itself was there.
        associated.Remove(purchaseRequestId);
        return cachedPassthroughData.Remove(purchaseRequestId);
    }

    /// <summary>
    /// Memory isn't rolled back when writing fails: the change stays in the maps and goes out with
    /// the next Save that succeeds.
    /// </summary>
    private bool Save()
    {
        var requests = new Dictionary<string, object?>(
            cachedPassthroughData.Select(static entry => KeyValuePair.Create(entry.Key, (object?)entry.Value.ToJsonDictionary())));
        var isSaved = ioService.SaveString(
            storageKey, Json.Serialize(new Dictionary<string, object?> { [passthroughData] = requests, [associatedKey] = associated }), json);
        if (!isSaved)
        {
            Log<PassthroughDataRepository>.Warn("PassthroughDataRepository - Saving Failed");
        }

        return isSaved;
    }
}
