/*
 * Carries a counter's value or the error; NewValue can be null without a failure too.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Storage;

public sealed class IncrementResult : Result<StorageError>
{
    public IncrementResult(long? newValue)
    {
        NewValue = newValue;
    }

    public IncrementResult(ErrorInfo<StorageError> errorInfo)
        : base(errorInfo)
    {
    }

    public long? NewValue { get; }
}
