using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Upgrades a building that has the experience for it.</summary>
[ProtoContract]
public sealed partial class UpgradeBuilding : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int X { get; set; }
    [ProtoMember(5)] public int Z { get; set; }
}
