/*
 * Carries the blob that was read or the error; Blob is null after a failure.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Storage;

public sealed class BlobDataResult : Result<StorageError>
{
    public BlobDataResult(BlobData blob)
    {
        Blob = blob;
    }

    public BlobDataResult(ErrorInfo<StorageError> errorInfo)
        : base(errorInfo)
    {
    }

    public BlobData? Blob { get; }
}
