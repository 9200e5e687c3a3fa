using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class MergeTilesResult : TransactionResult
{
    [ProtoMember(4)] public CurrencyChangeEvent? CurrencyChangeEvent { get; set; }
    [ProtoMember(5)] public int[]? UpgradedTiles { get; set; }
    [ProtoMember(6)] public ProtoGrantResult[]? UpgradeGrantResults { get; set; }

    public override string ToString() => new TransactionStringBuilder(this)
        .Append(CurrencyChangeEvent).Append(UpgradedTiles).Append(UpgradeGrantResults).Append(ResultType).Append(Message).ToString();
}
