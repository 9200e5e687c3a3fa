using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Claims the next population milestone.</summary>
[ProtoContract]
public sealed partial class AdvancePopulation : TimeBasedTransaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
}
