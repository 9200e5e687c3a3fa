using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>An animal or balloon that pays out when tapped.</summary>
[ProtoContract]
public sealed partial class ProtoCritter : ProtoData
{
    [ProtoMember(2)] public string? Prefab { get; set; }
    [ProtoMember(3)] public float SpawnWeight { get; set; }
    [ProtoMember(4)] public CritterType CritterType { get; set; }

    /// <summary>A bit for each ability.</summary>
    [ProtoMember(5)] public int CritterAbilities { get; set; }

    [ProtoMember(6)] public int NumTaps { get; set; }
    [ProtoMember(9)] public int Xp { get; set; }
    [ProtoMember(10)] public string? SpawnSfx { get; set; }
    [ProtoMember(11)] public string[]? TapSfx { get; set; }
    [ProtoMember(15)] public ProtoCritterReward[]? Rewards { get; set; }

    public bool HasAbility(CritterAbility ability) => (CritterAbilities & (int)ability) > 0;
}
