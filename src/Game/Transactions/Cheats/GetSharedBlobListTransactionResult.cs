/*
 * Brings the list of shared blobs back to the caller as a transaction result.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class GetSharedBlobListTransactionResult : TransactionResult
{
    [ProtoMember(1)] public SharedBlobList? SharedBlobList { get; set; }
}
