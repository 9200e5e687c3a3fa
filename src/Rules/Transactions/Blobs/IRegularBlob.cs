using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>Data that the storage service keeps as one text with a version.</summary>
public interface IRegularBlob
{
    /// <summary>There are changes that are not stored yet.</summary>
    bool IsDirty { get; set; }

    /// <summary>The version that was read or written last.</summary>
    Cas? Cas { get; set; }

    bool ShouldFetch(OperationContext operationContext);

    void HandleFetchResult(BlobDataResult result);

    /// <summary>Stores the contents if nobody else did since they were read.</summary>
    Task<CasResult> WriteToStorage(BlobId blobId, IStorageService storageService);
}
