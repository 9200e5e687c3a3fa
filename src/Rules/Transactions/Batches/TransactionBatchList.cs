using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Every batch that the game server has not accepted yet, oldest first.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class TransactionBatchList
{
    [ProtoMember(1)] public List<TransactionBatch> Batches { get; set; } = [];
}
