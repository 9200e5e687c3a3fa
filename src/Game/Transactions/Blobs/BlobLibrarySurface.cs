using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

// What the game server's other programs read blobs with. The game uses none of it.

public static class BlobHelper
{
    /// <summary>In the order of the names.</summary>
    public static async Task<BlobDataResult[]> FetchMultipleRegularBlobsOrThrow(StorageServiceBase storageService, Pid playerID, params string[] blobNames)
    {
        BlobId[] ids = [.. blobNames.Select(name => new BlobId(playerID, name))];
        var result = await storageService.GetBlobs(ids, isAppend: false, deleteOnGet: false);
        return result.IsSuccessful ? [.. ids.Select(id => result.Blobs![id])] : throw new ResultCodeException(500, result.ToString());
    }
}

public sealed class ResultCodeException(int statusCode, string message) : Exception(message)
{
    public int StatusCode { get; } = statusCode;
}
