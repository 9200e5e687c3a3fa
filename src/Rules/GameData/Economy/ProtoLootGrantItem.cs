using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoLootGrantItem
{
    [ProtoMember(1)] public ProtoGrantEntry? Grant { get; set; }
    [ProtoMember(2)] public int Weight { get; set; }

    /// <summary>Items of one group exclude each other.</summary>
    [ProtoMember(3)] public string? XorGroup { get; set; }
}
