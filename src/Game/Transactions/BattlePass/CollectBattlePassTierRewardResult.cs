/*
 * Adds an array of grant results, possibly null, to a transaction's result.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CollectBattlePassTierRewardResult : TransactionResult
{
    [ProtoMember(5)] public ProtoGrantResult[]? Results { get; set; }
}
