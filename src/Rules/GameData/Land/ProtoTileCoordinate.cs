using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A board cell.</summary>
[ProtoContract]
public sealed partial class ProtoTileCoordinate
{
    [ProtoMember(1)] public int X { get; set; }
    [ProtoMember(2)] public int Z { get; set; }

    public static ProtoTileCoordinate FromTileCoordinates(TileCoordinates coordinates) => new() { X = coordinates.x, Z = coordinates.y };

    public TileCoordinates ToTileCoordinates() => new(X, Z);

    public int GetIndex() => TileCoordinates.Index(X, Z);
}
