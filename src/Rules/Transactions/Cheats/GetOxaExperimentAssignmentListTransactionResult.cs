/*
 * Adds a list of experiment assignments to the usual result; the list may be null.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class GetOxaExperimentAssignmentListTransactionResult : TransactionResult
{
    [ProtoMember(1)] public List<ExperimentAssignmentInfo>? Assignments { get; set; }

    public override string ToString() => new TransactionStringBuilder(this).Append(Assignments).Append(ResultType).Append(Message).ToString();
}
