using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A set of colours that buildings can be painted with.</summary>
[ProtoContract]
public sealed partial class ProtoColorPalette : ProtoData
{
    [ProtoMember(1)] public string? PaletteAssetPath { get; set; }

    /// <summary>Bits of the zones that may be painted.</summary>
    [ProtoMember(2)] public int ValidTargets { get; set; }

    /// <summary>Matches <see cref="ProtoBuildingZone.SubType"/>.</summary>
    [ProtoMember(3)] public int SubType { get; set; }

    public string Name => GetName(id);

    public static string GetName(string id) => id + "_name";
}
