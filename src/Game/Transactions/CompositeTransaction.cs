using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Transactions that succeed or fail together.</summary>
[ProtoContract]
public sealed partial class CompositeTransaction : Transaction
{
    /// <summary>An entry is null where the reader did not know the transaction.</summary>
    [ProtoMember(1)] public List<Transaction?> Transactions { get; set; } = [];
}
