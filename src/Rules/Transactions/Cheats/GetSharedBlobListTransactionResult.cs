/*
 * Adds the list of shared saved games to the usual result; it may be null.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class GetSharedBlobListTransactionResult : TransactionResult
{
    [ProtoMember(1)] public SharedBlobList? SharedBlobList { get; set; }

    public override string ToString() => new TransactionStringBuilder(this).Append(SharedBlobList).Append(ResultType).Append(Message).ToString();
}
