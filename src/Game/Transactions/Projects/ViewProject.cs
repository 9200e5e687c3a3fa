using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Notes that the player has seen a schedule's new project.</summary>
[ProtoContract]
public sealed partial class ViewProject : TimeBasedTransaction
{
    [ProtoMember(1)] public string? ProjectScheduleId { get; set; }
}
