using Quarn.Core.JsonUtil;
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>The saved content of one board cell. Once in a city it no longer changes: a change is a clone stored in its place.</summary>
[ProtoContract]
public sealed partial class TileData
{
    public const string EmptyId = "BuildingEmpty";

    // Homes had a shorter name in older saves.
    private const string OldHomePrefix = "BuildingHome_";
    private const string HomePrefix = "BuildingHomeBasic_";

    private ZoneType? zoneType;

    public TileData()
    {
    }

    public TileData(string id, int seed)
        : this(id, TileReference.O, seed)
    {
    }

    public TileData(string id, TileReference offset, int seed)
    {
        Id = id;
        Offset = offset;
        Seed = seed;
    }

    public TileData(object? serializedData)
    {
        var json = PlayerBlob.ToObject(serializedData);
        Offset = Enum.TryParse<TileReference>(PlayerBlob.ExtractString(json, "o"), out var offset) ? offset : TileReference.O;
        Id = PlayerBlob.ExtractString(json, "n") switch
        {
            null or "" => EmptyId,
            var id when id.StartsWith(OldHomePrefix, StringComparison.Ordinal) => id.Replace(OldHomePrefix, HomePrefix, StringComparison.Ordinal),
            var id => id,
        };
        Seed = PlayerBlob.ExtractInt(json, "s") ?? 0;
        Rotation = PlayerBlob.ExtractInt(json, "r") ?? 0;
        ConstructionTime = PlayerBlob.ExtractDateTimeOffset(json, "c") ?? default;
        PaletteId = PlayerBlob.ExtractString(json, "p");
        CritterId = PlayerBlob.ExtractString(json, "cr");
        Xp = PlayerBlob.ExtractInt(json, "x") ?? 0;
        Population = PlayerBlob.ExtractInt(json, "u") ?? 0;
        CreatedAt = PlayerBlob.ExtractDateTimeOffset(json, "ca") ?? default;
        PaidThrough = PlayerBlob.ExtractBool(json, "pt") ?? false;
    }

    /// <summary>Which cell of its building this is.</summary>
    [ProtoMember(4)] public TileReference Offset { get; set; }

    /// <summary>When construction ends; the smallest date when nothing is being built.</summary>
    [ProtoMember(5)] public DateTimeOffset ConstructionTime { get; set; }

    /// <summary>Id of a <see cref="ProtoBuilding"/>.</summary>
    [ProtoMember(9)] public string? Id { get; set; }

    [ProtoMember(10)] public int Rotation { get; set; }
    [ProtoMember(11)] public int Seed { get; set; }

    /// <summary>Null when unset, never empty: the checksum tells them apart, and the saved text doesn't.</summary>
    [ProtoMember(12)]
    public string? PaletteId
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? null : value;
    }

    /// <inheritdoc cref="PaletteId"/>
    [ProtoMember(20)]
    public string? CritterId
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? null : value;
    }

    [ProtoMember(21)] public int Xp { get; set; }
    [ProtoMember(22)] public int Population { get; set; }
    [ProtoMember(23)] public DateTimeOffset CreatedAt { get; set; }
    [ProtoMember(24)] public bool PaidThrough { get; set; }

    /// <summary>A copy of what is saved: what the cell only shows for the moment stays behind.</summary>
    public TileData Clone() => GeneratedSerializerOverrides.GeneratedClone(this);

    /// <summary>The extra upgraded result of a merge. This and the next three tell views about the change that made this tile; they are not saved.</summary>
    public bool Bonus { get; set; }

    public bool Merged { get; set; }

    /// <summary>Placed by a grant or from the building storage.</summary>
    public bool Spawned { get; set; }

    /// <summary>The player had never had such a building before.</summary>
    public bool Discovered { get; set; }

    public bool IsEmpty => Id == EmptyId;

    public bool IsUnderConstruction => ConstructionTime != default;

    /// <summary>A rotation out of the random number, or -1 when that side has no neighbour though others have.</summary>
    public static int PickRotation(int neighbors, int rand)
    {
        var rotation = rand % 4;
        return neighbors < 1 || (neighbors & (1 << rotation)) != 0 ? rotation : -1;
    }

    public ZoneType ZoneType(IProtoDatabaseFixupMapper database) =>
        zoneType ??= ProtoBuilding.Find(database, Id)!.ZoneData?.Type ?? Spirefold.ZoneType.FROSTING;

    /// <summary>Leaves out what reading puts back by itself.</summary>
    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        if (Offset != TileReference.O)
        {
            json.Key("o").Value(Offset.ToString());
        }

        if (!IsEmpty)
        {
            json.Key("n").Value(Id);
            json.Key("s").Value(Seed);
        }

        WriteUnlessZero("r", Rotation);
        WriteUnlessDefault("c", ConstructionTime);
        WriteUnlessEmpty("p", PaletteId);
        WriteUnlessEmpty("cr", CritterId);
        WriteUnlessZero("x", Math.Max(0, Xp));
        WriteUnlessZero("u", Population);
        WriteUnlessDefault("ca", CreatedAt);
        if (PaidThrough)
        {
            json.Key("pt").Value(true);
        }

        json.EndObject();

        void WriteUnlessZero(string key, int value)
        {
            if (value != 0)
            {
                json.Key(key).Value(value);
            }
        }

        void WriteUnlessDefault(string key, DateTimeOffset value)
        {
            if (value != default)
            {
                PlayerBlob.WriteDate(json.Key(key), value);
            }
        }

        void WriteUnlessEmpty(string key, string? value)
        {
            if (!string.IsNullOrEmpty(value))
            {
                json.Key(key).Value(value);
            }
        }
    }
}
