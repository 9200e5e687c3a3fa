/*
 * Carries one counter result per blob, or one error for the whole request; a single entry may
 * still be failed.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Storage;

public sealed class MultiIncrementResult : Result<StorageError>
{
    public MultiIncrementResult(Dictionary<BlobId, IncrementResult> blobs)
    {
        Blobs = blobs;
    }

    public MultiIncrementResult(ErrorInfo<StorageError> errorInfo)
        : base(errorInfo)
    {
    }

    public Dictionary<BlobId, IncrementResult>? Blobs { get; }
}
