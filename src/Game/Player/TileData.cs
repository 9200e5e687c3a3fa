using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>The saved content of one board cell.</summary>
[ProtoContract]
public sealed partial class TileData
{
    /// <summary>Which cell of its building this is.</summary>
    [ProtoMember(4)] public TileReference Offset { get; set; }

    /// <summary>When construction ends; the smallest date when nothing is being built.</summary>
    [ProtoMember(5)] public DateTimeOffset ConstructionTime { get; set; }

    /// <summary>Id of a <see cref="ProtoBuilding"/>.</summary>
    [ProtoMember(9)] public string? Id { get; set; }

    [ProtoMember(10)] public int Rotation { get; set; }
    [ProtoMember(11)] public int Seed { get; set; }
    [ProtoMember(12)] public string? PaletteId { get; set; }
    [ProtoMember(20)] public string? CritterId { get; set; }
    [ProtoMember(21)] public int Xp { get; set; }
    [ProtoMember(22)] public int Population { get; set; }
    [ProtoMember(23)] public DateTimeOffset CreatedAt { get; set; }
    [ProtoMember(24)] public bool PaidThrough { get; set; }

    /// <summary>A copy of what is saved: what the cell only shows for the moment stays behind.</summary>
    public TileData Clone() => GeneratedSerializerOverrides.GeneratedClone(this);
}
