using Quarn.Core.ProtoBuf;
using Spirefold;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class PurchaseStoreEntryResult : TransactionResult
{
    [ProtoMember(5)] public ProtoGrantResult[]? GrantResults { get; set; }
}
