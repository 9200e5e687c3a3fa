using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>What the server recorded while it ran a transaction.</summary>
[ProtoContract]
public sealed partial class TransactionStats
{
    [ProtoMember(1)] public CurrencyChangeEvent[]? Economy { get; set; }
}
