using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Buys the last missing points of a project.</summary>
[ProtoContract]
public sealed partial class RushProject : TimeBasedTransaction
{
    [ProtoMember(1)] public string? ProjectScheduleId { get; set; }
    [ProtoMember(2)] public string? ProjectId { get; set; }
}
