/*
 * Pairs weighted loot items with optional forced grants; only LootItems starts out empty, not
 * null.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoLootTable : ProtoData
{
    [ProtoMember(1)] public ProtoLootGrantItem[] LootItems { get; set; } = [];
    [ProtoMember(2)] public ProtoGrantEntry[]? ForcedRolls { get; set; }
}
