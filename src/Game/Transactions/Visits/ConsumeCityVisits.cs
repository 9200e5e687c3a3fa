using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Takes over the likes that visitors left.</summary>
[ProtoContract]
public sealed partial class ConsumeCityVisits : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int Index { get; set; }
    [ProtoMember(5)] public int Salt { get; set; }
}
