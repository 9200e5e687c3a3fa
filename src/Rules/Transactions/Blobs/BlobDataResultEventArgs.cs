/*
 * Hands one result of the storage service to event handlers, read-only.
 */
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

public sealed class BlobDataResultEventArgs(BlobDataResult blobDataResult) : EventArgs
{
    public BlobDataResult BlobDataResult { get; } = blobDataResult;
}
