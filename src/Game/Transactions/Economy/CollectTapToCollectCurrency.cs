using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Pays out the earnings that wait on one tile.</summary>
[ProtoContract]
public sealed partial class CollectTapToCollectCurrency : TimeBasedTransaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public int X { get; set; }
    [ProtoMember(3)] public int Z { get; set; }
}
