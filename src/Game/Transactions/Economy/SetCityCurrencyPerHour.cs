using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Stores a city's hourly income, by which closed hours are paid.</summary>
[ProtoContract]
public sealed partial class SetCityCurrencyPerHour : TimeBasedTransaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public CurrencyPair[]? Payload { get; set; }
}
