using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A hint that stands on a board cell.</summary>
[ProtoContract]
public sealed partial class ProtoQuestHintCoord
{
    [ProtoMember(1)] public int X { get; set; }
    [ProtoMember(2)] public int Z { get; set; }
    [ProtoMember(3)] public string? hintPrefabId;
}
