using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>How a building changes the income of those around it.</summary>
[ProtoContract]
public sealed partial class ProtoAreaOfEffect
{
    [ProtoMember(1)] public ProtoAreaOfEffectType Type { get; set; }

    /// <summary>In tiles, around the footprint.</summary>
    [ProtoMember(2)] public int Range { get; set; }

    /// <summary>Tag bits of the buildings that are affected.</summary>
    [ProtoMember(3)] public int TargetTag { get; set; }

    [ProtoMember(5)] public ProtoEconomyModifierType Modifier { get; set; }
    [ProtoMember(6)] public string[]? Items { get; set; }
    [ProtoMember(7)] public float Amount { get; set; }
    [ProtoMember(8)] public string[]? ItemIcons { get; set; }
}
