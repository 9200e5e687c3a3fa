using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Storage;

/// <summary>Named texts of each player, every one with a version. Lifetimes are in seconds; failures are results.</summary>
public interface IStorageService
{
    Task<CasResult> CreateBlob(BlobId blobId, BlobType type, string blobData, long? ttl = null);

    /// <param name="blobId">Whose blob, and which.</param>
    /// <param name="type">A blob of another type has the same name to itself.</param>
    /// <param name="ifCasDiffer">The version that the caller has: the text comes only when there is another one.</param>
    Task<BlobDataResult> GetBlob(BlobId blobId, BlobType type, Cas? ifCasDiffer = null);

    Task<CasResult> GetBlobCas(BlobId blobId, BlobType type);

    /// <summary>Fails with <see cref="StorageError.CasMismatch"/> when the stored version is not the given one.</summary>
    Task<CasResult> SaveBlob(BlobId blobId, string blobData, Cas? cas, bool isPrivate, long? ttl, bool createOnNull);

    Task<Result<StorageError>> DeleteBlob(BlobId blobId, BlobType type, Cas? cas = null);

    Task<MultiBlobDataResult> GetBlobs(IEnumerable<BlobId> blobIds, bool isAppend, bool deleteOnGet);

    Task<MultiCasResult> GetBlobsCas(IEnumerable<BlobId> blobIds, bool isAppend);

    Task<MultiBlobDataResult> GetBlobs(Pid[] pids, string blobName, bool isAppend, bool deleteOnGet);

    Task<MultiCasResult> GetBlobsCas(Pid[] pids, string blobName, bool isAppend);

    Task<AppendResult> AppendToBlob(BlobId blobId, string blobData, long? ttl = null);

    Task<MultiAppendResult> AppendToBlobs(string blobName, Pid[] pids, string blobData, bool deleteOnGet);

    Task<MultiAppendResult> AppendToBlobs(string blobName, Pid[] pids, IEnumerable<string> blobData, bool deleteOnGet);

    Task<Result<StorageError>> CreateIncrementBlob(BlobId blobId, BlobType type, int blobData, long? ttl = null);

    Task<IncrementResult> IncrementBlob(BlobId blobId, BlobType type, int value, bool returnNewValue, long? ttl, bool createOnNull);

    Task<MultiIncrementResult> IncrementBlobs(Pid[] pids, string blobName, int[]? values);

    Task<MultiIncrementResult> GetIncrementBlobs(Pid[] pids, string blobName);

    Task<MultiIncrementResult> GetIncrementBlobs(IEnumerable<BlobId> blobIds);
}
