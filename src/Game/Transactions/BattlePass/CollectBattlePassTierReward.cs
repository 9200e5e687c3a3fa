/*
 * Names a tier by its id and tells whether the premium side is meant.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CollectBattlePassTierReward : TimeBasedTransaction
{
    [ProtoMember(2)] public string? TierId { get; set; }
    [ProtoMember(3)] public bool IsPremium { get; set; }
}
