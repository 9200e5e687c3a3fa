/*
 * Carries one append result per blob, or one error for the whole request, which leaves Appends
 * null.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Storage;

public sealed class MultiAppendResult : Result<StorageError>
{
    public MultiAppendResult(Dictionary<BlobId, AppendResult> appends)
    {
        Appends = appends;
    }

    public MultiAppendResult(ErrorInfo<StorageError> errorInfo)
        : base(errorInfo)
    {
    }

    public Dictionary<BlobId, AppendResult>? Appends { get; }
}
