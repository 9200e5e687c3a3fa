using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Records a visit to another player's city, with the likes left there.</summary>
[ProtoContract]
public sealed partial class VisitCity : TimeBasedTransaction
{
    [ProtoMember(3)] public int VisitNum { get; set; }
    [ProtoMember(4)] public long HostPlayerId { get; set; }
    [ProtoMember(5)] public string? CityId { get; set; }
    [ProtoMember(6)] public VisitCityAction[]? Actions { get; set; }
    [ProtoMember(7)] public int Salt { get; set; }
}
