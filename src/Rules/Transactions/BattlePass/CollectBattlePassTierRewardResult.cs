/*
 * Carries what a collected tier reward granted back to the caller, and prints it before the result
 * type and message.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CollectBattlePassTierRewardResult : TransactionResult
{
    [ProtoMember(5)] public ProtoGrantResult[]? Results { get; set; }

    public override string ToString() => new TransactionStringBuilder(this).Append(Results).Append(ResultType).Append(Message).ToString();
}
