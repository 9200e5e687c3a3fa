/*
 * Describes a category of loot packs. Its texts share the LootPack package with ProtoLootPack, so
 * a category and a pack with equal ids would get the same keys.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoLootPackCategory : ProtoData
{
    [ProtoMember(1)] public string? Icon { get; set; }
    [ProtoMember(3)] public int SortOrder { get; set; }

    public LocalizedObjectReference Name => new() { Package = "LootPack", Key = id + "_name" };

    public LocalizedStringReference Description => new() { Package = "LootPack", Key = id + "_description" };
}
