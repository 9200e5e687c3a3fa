using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>The results of a <see cref="CompositeTransaction"/>, one for each inner transaction.</summary>
[ProtoContract]
public sealed partial class CompositeTransactionResult : TransactionResult
{
    [ProtoMember(1)] public List<TransactionResult>? Results { get; set; }
}
