using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A drop that is drawn by chance from its group.</summary>
[ProtoContract]
public sealed partial class ProtoCityLootDropWeighted : ProtoCityLootDrop
{
    [ProtoMember(4)] public float Weight { get; set; }

    /// <summary>Drops of one group exclude each other.</summary>
    [ProtoMember(5)] public string? XorGroup { get; set; }
}
