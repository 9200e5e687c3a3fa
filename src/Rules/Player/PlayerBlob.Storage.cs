using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Finder;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>The way to the storage service and back.</summary>
public partial class PlayerBlob : IRegularBlob
{
    public event EventHandler<BlobDataResultEventArgs>? HandledFetchResult;

    /// <summary>A device has its own player's game at hand; the server fetches all.</summary>
    public bool ShouldFetch(OperationContext operationContext) => operationContext.TransactionContext.ClientServer switch
    {
        ClientServerType.Client => operationContext.BlobContext.GetPrimaryPlayerBlobOrNull() != this,
        ClientServerType.Server => true,
        _ => throw new NotImplementedException(),
    };

    /// <summary>A failed fetch, and a text that can't be read, leave the contents as they are.</summary>
    public void HandleFetchResult(BlobDataResult result)
    {
        LoadState.Value = result switch
        {
            { IsSuccessful: true } => Read(result.Blob),
            { ErrorValue: StorageError.DoesNotExist } => BlobLoadState.CreatedNew,
            _ => BlobLoadState.NotLoaded,
        };
        IsDirty = false;
        HandledFetchResult?.Invoke(this, new BlobDataResultEventArgs(result));
    }

    public async Task<CasResult> WriteToStorage(BlobId blobId, IStorageService storageService)
    {
        var result = await storageService.SaveBlob(
            blobId, SerializeAsLatestSupportedVersion(), Cas, isPrivate: false, ttl: null, createOnNull: true);
        if (result.IsSuccessful)
        {
            Cas = result.Cas;
            IsDirty = false;
        }

        return result;
    }

    /// <summary>Players can't be searched for.</summary>
    public Task<Result> WriteToFinder(BlobId blobId, FinderServiceBase finderService) => Task.FromResult(Result.Success());

    public Task<Result> RemoveFromFinder(long pid, FinderServiceBase finderService) => Task.FromResult(Result.Success());

    /// <summary>No player begins with what the game data says of him.</summary>
    public bool PopulateFromProtodata(long pid) => false;

    /// <summary>Reports name a currency and its kind as they are.</summary>
    public static void SetInventoryItemEconStatFields(IProtoDatabase database, string itemId, ref string currency, ref string clazz)
    {
    }

    // The version stays that of the contents: with a newer one, an old game would replace what could not be read.
    private BlobLoadState Read(BlobData? data)
    {
        try
        {
            ReadAside(data?.Blob, throwIfBadJson: true);
            Cas = data?.Cas;
            return BlobLoadState.LoadedExisting;
        }
        catch (Exception exception)
        {
            Log<PlayerBlob>.Error(exception, "A fetched game can't be read; the old contents stay.");
            return BlobLoadState.Corrupted;
        }
    }
}
