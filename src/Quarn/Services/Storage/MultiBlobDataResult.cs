/*
 * Carries one read result per blob, or one error for the whole request, which leaves Blobs null.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Storage;

public sealed class MultiBlobDataResult : Result<StorageError>
{
    public MultiBlobDataResult(Dictionary<BlobId, BlobDataResult> blobs)
    {
        Blobs = blobs;
    }

    public MultiBlobDataResult(ErrorInfo<StorageError> errorInfo)
        : base(errorInfo)
    {
    }

    public Dictionary<BlobId, BlobDataResult>? Blobs { get; }
}
