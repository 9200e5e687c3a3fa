/*
 * Records the kind, amount and id of something the player received.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>What the player got from one reward.</summary>
[ProtoContract]
public sealed partial class ProtoGrantResult
{
    [ProtoMember(1)] public int Amount { get; set; }
    [ProtoMember(2)] public Type GrantType { get; set; }
    [ProtoMember(3)] public string? Id { get; set; }

    /// <summary>
    /// Numbered apart from ProtoGrantItemType, so a cast between them goes wrong: SubDivision is 3
    /// here and 4 there.
    /// </summary>
    public enum Type
    {
        None = 0,
        Currency = 1,
        Building = 2,
        SubDivision = 3,
        Flag = 4,
        LootPack = 5,
        Hero = 6,
        BuildingXp = 7,
        BuildingOnBoard = 8,
    }
}
