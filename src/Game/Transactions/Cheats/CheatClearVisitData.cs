using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatClearVisitData : Transaction
{
    [ProtoMember(2)] public string? CityId { get; set; }
}
