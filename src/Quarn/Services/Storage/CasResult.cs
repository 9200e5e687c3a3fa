/*
 * Carries a blob's version or the error; on failure Cas stays at version 0.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Storage;

public sealed class CasResult : Result<StorageError>
{
    public CasResult(Cas cas)
    {
        Cas = cas;
    }

    public CasResult(ErrorInfo<StorageError> errorInfo)
        : base(errorInfo)
    {
    }

    public Cas Cas { get; }
}
