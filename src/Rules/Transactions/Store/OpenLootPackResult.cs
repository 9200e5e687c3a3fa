using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>What was in a loot pack.</summary>
[ProtoContract]
public sealed partial class OpenLootPackResult : TransactionResult
{
    [ProtoMember(5)] public ProtoGrantResult[]? LootPackResults { get; set; }

    public override string ToString() => new TransactionStringBuilder(this).Append(LootPackResults).Append(ResultType).Append(Message).ToString();
}
