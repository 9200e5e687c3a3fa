using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A board: its size, its land parcels and what stands on it at the start.</summary>
[ProtoContract]
public sealed partial class ProtoCity : ProtoData
{
    [ProtoMember(1)] public int Width { get; set; }
    [ProtoMember(2)] public int Height { get; set; }
    [ProtoMember(3)] public ProtoStartingBuilding[]? StartingBuildings { get; set; }

    /// <summary>Ids of <see cref="ProtoSubdivision"/>.</summary>
    [ProtoMember(5)] public string[]? Subdivisions { get; set; }
}
