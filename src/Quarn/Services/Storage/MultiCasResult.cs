/*
 * Carries one version result per blob, or an error for the whole request, which leaves Blobs null.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Storage;

public sealed class MultiCasResult : Result<StorageError>
{
    public MultiCasResult(Dictionary<BlobId, CasResult> blobs)
    {
        Blobs = blobs;
    }

    public MultiCasResult(ErrorInfo<StorageError> errorInfo)
        : base(errorInfo)
    {
    }

    public Dictionary<BlobId, CasResult>? Blobs { get; }
}
