/*
 * Holds the fetching and writing that typed blobs share, and leaves the text format to Decode and
 * Encode in the subclasses. HandleFetchResult takes in the version along with the text, and
 * WriteToStorage sends that version back.
 */
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>Contents of one type and the text that stands for them in the storage service.</summary>
public abstract class RegularBlob<T>(bool fetchOnClient) : IRegularBlob
    where T : class
{
    public bool FetchOnClient { get; } = fetchOnClient;

    public bool IsDirty { get; set; }

    public Cas? Cas { get; set; }

    /// <summary>Null until they were fetched or set.</summary>
    public T? Contents { get; set; }

    /// <summary>
    /// The server fetches regardless of FetchOnClient, which matters only on the device.
    /// </summary>
    public bool ShouldFetch(OperationContext operationContext) => operationContext.TransactionContext.ClientServer switch
    {
        ClientServerType.Client => FetchOnClient,
        ClientServerType.Server => true,
        _ => throw new NotImplementedException(),
    };

    public void HandleFetchResult(BlobDataResult result)
    {
        // The version is replaced even when there is no text, while Contents then stay as they
        // were.
        Cas = result.Blob?.Cas;
        if (result.Blob?.Blob is { } text)
        {
            Contents = Decode(text);
        }
    }

    public async Task<CasResult> WriteToStorage(BlobId blobId, IStorageService storageService)
    {
        var result = await storageService.SaveBlob(blobId, Encode(Contents), Cas, isPrivate: false, ttl: null, createOnNull: true);
        // After a failed write IsDirty and the old version stay, so the blob still counts as
        // unwritten.
        if (result.IsSuccessful)
        {
            IsDirty = false;
            Cas = result.Cas;
        }

        return result;
    }

    protected abstract T? Decode(string text);

    protected abstract string Encode(T? contents);
}
