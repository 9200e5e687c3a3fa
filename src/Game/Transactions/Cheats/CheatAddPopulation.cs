/*
 * Pairs a city's id with an amount, serialized as fields 1 and 2.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatAddPopulation : Transaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public int Amount { get; set; }
}
