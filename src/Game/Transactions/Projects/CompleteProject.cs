/*
 * Names a project by its schedule and its own id, the same pair that RushProject carries.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CompleteProject : TimeBasedTransaction
{
    [ProtoMember(1)] public string? ProjectScheduleId { get; set; }
    [ProtoMember(2)] public string? ProjectId { get; set; }
}
