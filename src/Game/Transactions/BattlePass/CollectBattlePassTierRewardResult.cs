using Quarn.Core.ProtoBuf;
using Spirefold;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CollectBattlePassTierRewardResult : TransactionResult
{
    [ProtoMember(5)] public ProtoGrantResult[]? Results { get; set; }
}
