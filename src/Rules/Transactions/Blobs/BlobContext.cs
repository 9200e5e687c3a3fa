/*
 * Collects requests for stored blobs, fetches them together and writes the changed ones back.
 * Transactions first call the Request methods, which only register empty blobs or ids;
 * FetchRequestedData then fills them, and the getters hand them out. WriteOtherBlobs stores the
 * dirty ones, and after a conflict it fetches again and runs the registered retry actions. The
 * dictionaries are shared by all these steps, and Dispose empties them, so blobs must be used
 * before that.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>
/// The saved games and other stored data that the transactions of one operation use. They name what they need, all of it is fetched
/// at once, and then they run. The player's own saved game is at hand on the device; the game server fetches it too.
/// </summary>
public sealed class BlobContext(OperationContext operationContext, PlayerBlob? primaryPlayerBlob = null) : IDisposable
{
    /// <summary>
    /// Limits how often a blob that others keep changing is tried again.
    /// </summary>
    private const int MaxWritePasses = 10;

    private readonly Dictionary<BlobId, IRegularBlob> regularBlobs = [];
    /// <summary>
    /// A null value means that the id was requested but no text has arrived for it.
    /// </summary>
    private readonly Dictionary<BlobId, string?> appendBlobs = [];
    private readonly List<(IRegularBlob Blob, Action Action)> blobRetryActions = [];
    private PlayerBlob? fetchedPrimaryPlayerBlob;
    private bool isDisposed;

    private TransactionContext TransactionContext => operationContext.TransactionContext;

    private StorageServiceBase? StorageService => TransactionContext.ServiceLocator.Storage?.Service;

    public void RequestPrimaryPlayerBlob()
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        // Covers both the saved game given to the constructor and one requested earlier, so a
        // repeated call adds nothing.
        if (GetPrimaryPlayerBlobOrNull() is not null)
        {
            return;
        }

        var owner = TransactionContext.PrimaryPid.Value;
        fetchedPrimaryPlayerBlob = CreatePlayerBlob();
        // The summary blob of the same owner is requested along with the saved game, except by the
        // init endpoint.
        if (operationContext.OperationType != OperationType.HandleInitEndpoint)
        {
            RequestOtherPlayerBlob(new BlobId(owner, PlayerBlob.kSummaryBlobName));
        }

        regularBlobs[new BlobId(owner, PlayerBlob.kBlobName)] = fetchedPrimaryPlayerBlob;
    }

    /// <summary>The saved game that the transactions change.</summary>
    public PlayerBlob GetPrimaryPlayerBlobOrThrow() =>
        GetPrimaryPlayerBlobOrNull() ?? throw new TransactionResultException(TransactionResultType.MissingPrimaryBlob);

    public PlayerBlob? GetPrimaryPlayerBlobOrNull() => primaryPlayerBlob ?? fetchedPrimaryPlayerBlob;

    /// <summary>All who ask for one id get the same blob.</summary>
    public T RequestRegularBlob<T>(BlobId blobId, Func<T> createBlob)
        where T : class, IRegularBlob
    {
        if (!regularBlobs.TryGetValue(blobId, out var blob))
        {
            regularBlobs[blobId] = blob = createBlob();
        }

        // The types must match exactly; asking for a base class of the registered blob throws too.
        // Sharing one instance under two types would break the cast in GetRegularBlobOrThrow.
        return blob.GetType() == typeof(T)
            ? (T)blob
            : throw new InvalidOperationException(
                $"{blobId} is being requested with a different type.  Was: {blob.GetType().Name}, Now: {typeof(T).Name}");
    }

    /// <summary>
    /// The id must have been requested before with the same type, otherwise the lookup or the cast
    /// throws.
    /// </summary>
    public T GetRegularBlobOrThrow<T>(BlobId blobId)
        where T : class, IRegularBlob => (T)regularBlobs[blobId];

    public void RequestOtherPlayerBlob(BlobId blobId)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        if (!regularBlobs.ContainsKey(blobId))
        {
            regularBlobs[blobId] = CreatePlayerBlob();
        }
    }

    /// <summary>
    /// A repeated request keeps text that was already fetched, as TryAdd leaves an existing entry
    /// alone.
    /// </summary>
    public void RequestAppendBlob(BlobId blobId) => appendBlobs.TryAdd(blobId, null);

    /// <summary>False when nobody asked for it; the text is null when there is none.</summary>
    public bool TryGetAppendBlob(BlobId blobId, out string? blob) => appendBlobs.TryGetValue(blobId, out blob);

    /// <summary>When somebody else changed the blob meanwhile, the action applies the change anew to what was fetched then.</summary>
    public void AddBlobRetryAction(IRegularBlob blob, Action action) => blobRetryActions.Add((blob, action));

    public Task FetchRequestedData() => Task.WhenAll(FetchRegularBlobs(), FetchAppendBlobs());

    /// <summary>Stores what the transactions changed. False when something could not be stored.</summary>
    public async Task<bool> WriteOtherBlobs(IStorageService? storageService)
    {
        if (storageService is null)
        {
            return false;
        }

        // This is a separate dictionary, so taking stored blobs out of it leaves regularBlobs
        // whole for the getters and Dispose.
        var unwritten = regularBlobs.Where(static b => b.Value.IsDirty).ToDictionary();
        for (var pass = 0; pass < MaxWritePasses; pass++)
        {
            var results = await Task.WhenAll(unwritten.Select(async b => (b.Key, Result: await b.Value.WriteToStorage(b.Key, storageService))));
            foreach (var (id, _) in results.Where(static r => r.Result.IsSuccessful))
            {
                unwritten.Remove(id);
            }

            // Without any retry action another pass could not reapply a change, so the first
            // failure is final. With them, if one of three writes conflicts, two leave unwritten
            // and only the third is fetched, changed and written in the next pass.
            if (unwritten.Count == 0 || blobRetryActions.Count == 0)
            {
                return unwritten.Count == 0;
            }

            await ApplyAnew(unwritten, storageService);
        }

        return false;
    }

    public void Dispose()
    {
        if (isDisposed)
        {
            return;
        }

        // Set before the blobs are disposed, so that a nested call returns at once.
        isDisposed = true;
        foreach (var blob in regularBlobs.Values)
        {
            (blob as IDisposable)?.Dispose();
        }

        regularBlobs.Clear();
        appendBlobs.Clear();
        blobRetryActions.Clear();
    }

    private PlayerBlob CreatePlayerBlob() => new(TransactionContext.ProtoDB, TransactionContext.Patcher);

    /// <summary>
    /// The saved game given to the constructor is left out, because fetching would overwrite what
    /// the device holds.
    /// </summary>
    private Task FetchRegularBlobs() =>
        FetchUtil.ReadMulti(StorageService, operationContext, regularBlobs.Where(b => b.Value != primaryPlayerBlob));

    private async Task FetchAppendBlobs()
    {
        if (appendBlobs.Count == 0)
        {
            return;
        }

        // Append blobs are read without being deleted.
        var result = await FetchUtil.RequireService(StorageService).GetBlobs([.. appendBlobs.Keys], isAppend: true, deleteOnGet: false);
        if (!result.IsSuccessful)
        {
            operationContext.OperationLog.AppendLine(LogLevel.Error, "Failed to fetch append blobs");
            throw FetchUtil.NotResponding("Failed to fetch append blobs");
        }

        foreach (var (id, blob) in result.Blobs!)
        {
            // An id without text keeps its null, so TryGetAppendBlob still reports it as
            // requested.
            if (blob.Blob?.Blob is { } text)
            {
                appendBlobs[id] = text;
            }
        }
    }

    private async Task ApplyAnew(Dictionary<BlobId, IRegularBlob> unwritten, IStorageService storageService)
    {
        var result = await storageService.GetBlobs([.. unwritten.Keys], isAppend: false, deleteOnGet: false);
        if (!result.IsSuccessful)
        {
            operationContext.OperationLog.AppendLine(LogLevel.Error, "WriteOtherBlobs CAS failure failed to re-fetch blobs");
        }

        // Fill throws when the fetch failed, so no action runs on old contents. Otherwise it gives
        // the blobs the stored text and version that the next write is compared with.
        FetchUtil.Fill(unwritten, result);
        // Only actions whose blob is still unwritten run; a change that was already stored must
        // not be applied twice.
        foreach (var (_, action) in blobRetryActions.Where(a => unwritten.ContainsValue(a.Blob)))
        {
            action();
        }

        // An action may find nothing left to change and clear IsDirty; such a blob counts as done.
        foreach (var (id, _) in unwritten.Where(static b => !b.Value.IsDirty).ToArray())
        {
            unwritten.Remove(id);
        }
    }
}
