using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Counts citizens who left a building, for the battle-pass task about them.</summary>
[ProtoContract]
public sealed partial class EmitPopulation : TimeBasedTransaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public int Amount { get; set; }
}
