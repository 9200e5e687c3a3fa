using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A figure on the player's statistics page.</summary>
[ProtoContract]
public sealed partial class ProtoPlayerStat : ProtoData
{
    [ProtoMember(3)] public int Order { get; set; }
    [ProtoMember(4)] public PlayerStatType Type { get; set; }
    [ProtoMember(5)] public PlayerStatFormat Format { get; set; }
}
