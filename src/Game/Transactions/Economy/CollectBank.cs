using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Pays the income of the time that the game was closed.</summary>
[ProtoContract]
public sealed partial class CollectBank : TimeBasedTransaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
}
