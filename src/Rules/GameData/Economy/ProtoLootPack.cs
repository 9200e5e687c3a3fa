using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A pack of rewards that the player buys or earns and then opens.</summary>
[ProtoContract]
public sealed partial class ProtoLootPack : ProtoData
{
    [ProtoMember(1)] public ProtoGrantEntry[] Grants { get; set; } = [];
    [ProtoMember(3)] public string? CategoryId { get; set; }
    [ProtoMember(4)] public string? Icon { get; set; }

    public LocalizedObjectReference Name => new() { Package = "LootPack", Key = id + "_name" };

    public LocalizedStringReference Description => new() { Package = "LootPack", Key = id + "_description" };
}
