/*
 * Carries a project schedule, one project and a target index, in a message of the time-based kind.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatSetProjectScheduleProgress : TimeBasedTransaction
{
    [ProtoMember(2)] public string? ProjectScheduleId { get; set; }
    [ProtoMember(3)] public string? ProjectId { get; set; }
    [ProtoMember(4)] public int TargetIndex { get; set; }
}
