/*
 * Carries a loot pack's id and whether it is the paid kind, in a time-based message.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class OpenLootPack : TimeBasedTransaction
{
    [ProtoMember(1)] public string? LootPackId { get; set; }
    [ProtoMember(2)] public bool IsPaidPack { get; set; }
}
