using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>What a building takes up, costs and becomes.</summary>
[ProtoContract]
public sealed partial class ProtoBuildingConstruction
{
    /// <summary>Width in tiles; less than 1 counts as 1.</summary>
    [ProtoMember(1)] public int X { get; set; }

    [ProtoMember(2)] public int Y { get; set; }

    /// <summary>Depth in tiles; less than 1 counts as 1.</summary>
    [ProtoMember(3)] public int Z { get; set; }

    [ProtoMember(4)] public int Cost { get; set; }
    [ProtoMember(5)] public float ConstructionSeconds { get; set; }
    [ProtoMember(6)] public string? BuildingAssetPath { get; set; }

    /// <summary>Id of the next building of the chain; empty at its end.</summary>
    [ProtoMember(7)] public string? UpgradeTo { get; set; }

    /// <summary>Id of the previous building of the chain; empty at its start.</summary>
    [ProtoMember(8)] public string? UpgradeFrom { get; set; }

    [ProtoMember(9)] public int UpgradeXp { get; set; }
    [ProtoMember(10)] public bool Celebrate { get; set; }
    [ProtoMember(11)] public BuildingXPProgression UpgradeXpProgression { get; set; }
    [ProtoMember(12)] public string? UpgradeSound { get; set; }
    [ProtoMember(13)] public ProtoGrantEntry[] UpgradeGrants { get; set; } = [];
}
