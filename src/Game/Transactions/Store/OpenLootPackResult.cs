/*
 * Brings back what an opened loot pack granted, as an array of grants.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class OpenLootPackResult : TransactionResult
{
    [ProtoMember(5)] public ProtoGrantResult[]? LootPackResults { get; set; }
}
