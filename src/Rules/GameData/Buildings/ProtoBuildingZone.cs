using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>Where a building may stand.</summary>
[ProtoContract]
public sealed partial class ProtoBuildingZone
{
    [ProtoMember(1)] public ZoneType Type { get; set; }
    [ProtoMember(4)] public AdjacencyRule Rule { get; set; }
    [ProtoMember(6)] public int Weight { get; set; }
    [ProtoMember(7)] public bool RequiresTap { get; set; }

    /// <summary>Selects the paint palettes with the same number.</summary>
    [ProtoMember(10)] public int SubType { get; set; }
}
