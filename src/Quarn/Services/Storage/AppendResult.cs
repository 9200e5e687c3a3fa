/*
 * Carries the new length after an append or the error; NewLength stays 0 on failure.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Storage;

public sealed class AppendResult : Result<StorageError>
{
    public AppendResult(long newLength)
    {
        NewLength = newLength;
    }

    public AppendResult(ErrorInfo<StorageError> errorInfo)
        : base(errorInfo)
    {
    }

    public long NewLength { get; }
}
