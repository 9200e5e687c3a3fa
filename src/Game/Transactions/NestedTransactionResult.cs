using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>A result around another one.</summary>
[ProtoContract]
public sealed partial class NestedTransactionResult : TransactionResult
{
    [ProtoMember(1)] public TransactionResult? InnerResult { get; set; }
}
