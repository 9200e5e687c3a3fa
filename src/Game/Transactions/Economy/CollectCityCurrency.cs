/*
 * Carries a city's collected amounts, one currency pair each, and the reason for collecting them.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Credits what the simulation collected.</summary>
[ProtoContract]
public sealed partial class CollectCityCurrency : TimeBasedTransaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public CurrencyPair[]? Payload { get; set; }
    [ProtoMember(3)] public CollectReason Reason { get; set; }

    /// <summary>
    /// Messages carry the number and not the name, so a value must keep its number once batches
    /// hold it.
    /// </summary>
    public enum CollectReason
    {
        NORMAL = 0,
        CAR_TAP = 1,
        BALLOON_TAP = 2,
    }
}
