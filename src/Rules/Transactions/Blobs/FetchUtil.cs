using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>Fills blobs with what the storage service has of them.</summary>
public static class FetchUtil
{
    /// <summary>All at once those that this operation has to fetch; null when there are none. Without an answer it throws.</summary>
    public static async Task<MultiBlobDataResult?> ReadMulti(
        StorageServiceBase? service, OperationContext operationContext, IEnumerable<KeyValuePair<BlobId, IRegularBlob>> blobsToFill)
    {
        var blobs = blobsToFill.Where(b => b.Value.ShouldFetch(operationContext)).ToDictionary();
        if (blobs.Count == 0)
        {
            return null;
        }

        var result = await RequireService(service).GetBlobs(blobs.Keys, isAppend: false, deleteOnGet: false);
        Fill(blobs, result);
        return result;
    }

    internal static void Fill(Dictionary<BlobId, IRegularBlob> blobs, MultiBlobDataResult result)
    {
        if (!result.IsSuccessful)
        {
            throw NotResponding("Failed to fetch blobs");
        }

        foreach (var (id, blob) in result.Blobs!)
        {
            blobs.GetValueOrDefault(id)?.HandleFetchResult(blob);
        }
    }

    internal static StorageServiceBase RequireService(StorageServiceBase? service) => service ?? throw NotResponding("There is no storage service");

    /// <summary>Without a network, what others have stored can't be had.</summary>
    internal static TransactionResultException NotResponding(string message) => new(TransactionResultType.ServiceNotResponding, message);
}
