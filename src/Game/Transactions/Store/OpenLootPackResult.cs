using Quarn.Core.ProtoBuf;
using Spirefold;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class OpenLootPackResult : TransactionResult
{
    [ProtoMember(5)] public ProtoGrantResult[]? LootPackResults { get; set; }
}
