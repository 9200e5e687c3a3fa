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

    /// <summary>The board lies around the origin; an even side has one more tile on the negative half.</summary>
    public CityDimensions GetDimensions() => new(-(Width >> 1), (Width - 1) >> 1, -(Height >> 1), (Height - 1) >> 1);

    /// <summary>The land that the player has not unlocked.</summary>
    public IEnumerable<ProtoSubdivision> GetLockedParcels(IProtoDatabaseFixupMapper database, CityData city) =>
        Subdivisions.EmptyIfNull()
            .Where(s => !city.UnlockedSubdivisions.Contains(s))
            .Select(database.GetDataByTypeAndId<ProtoSubdivision>)
            .OfType<ProtoSubdivision>();

    /// <summary>Indices of its tiles.</summary>
    public IEnumerable<int> GetLockedTiles(IProtoDatabaseFixupMapper database, CityData city) =>
        GetLockedParcels(database, city).SelectMany(static p => p.Tiles ?? []).Select(static t => t.GetIndex());

    /// <summary>The first and last tile on each axis.</summary>
    public readonly record struct CityDimensions(int MinZ, int MaxZ, int MinX, int MaxX)
    {
        public bool Contains(TileCoordinates tile) => tile.x >= MinX && tile.x <= MaxX && tile.y >= MinZ && tile.y <= MaxZ;
    }
}
