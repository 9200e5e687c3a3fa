using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>What a purchase gave.</summary>
[ProtoContract]
public sealed partial class PurchaseStoreEntryResult : TransactionResult
{
    [ProtoMember(5)] public ProtoGrantResult[]? GrantResults { get; set; }

    public override string ToString() => new TransactionStringBuilder(this).Append(GrantResults).Append(ResultType).Append(Message).ToString();
}
