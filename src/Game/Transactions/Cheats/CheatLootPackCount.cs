/*
 * Carries a loot pack's id and a count, as transaction kind 476.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatLootPackCount : Transaction
{
    [ProtoMember(1)] public string? LootPackId { get; set; }
    [ProtoMember(2)] public int Count { get; set; }
}
