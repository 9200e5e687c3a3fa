/*
 * Reports the outcome of a whole batch next to the results of its transactions. ResultType gives
 * the one overall verdict, while ResultFlags can hold several remarks at once.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>What the batch endpoint answers.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class BatchResult
{
    [ProtoMember(1)] public BatchResultType ResultType { get; set; }
    [ProtoMember(2)] public string? Exception { get; set; }
    [ProtoMember(3)] public List<TransactionResult> TransactionResults { get; set; } = [];
    [ProtoMember(5)] public Cas? Cas { get; set; }
    [ProtoMember(6)] public BatchResultFlags ResultFlags { get; set; }
}
