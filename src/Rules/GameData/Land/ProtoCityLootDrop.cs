using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
[ProtoInclude(400, typeof(ProtoCityLootDropWeighted))]
public partial class ProtoCityLootDrop
{
    [ProtoMember(1)] public string? ItemId { get; set; }
    [ProtoMember(2)] public float Amount { get; set; }
}
