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

    /// <summary>Whether such a building is among those that it is for.</summary>
    public bool IsFor(ProtoBuilding building) => TargetTag <= 0 || (building.MyTags & TargetTag) != 0;

    /// <summary>The packed indices of the ring around a footprint, row by row, without the footprint.</summary>
    public IEnumerable<int> Area(int index, int w, int h)
    {
        for (var dy = -Range; dy < h + Range; dy++)
        {
            for (var dx = -Range; dx < w + Range; dx++)
            {
                if (dx < 0 || dx >= w || dy < 0 || dy >= h)
                {
                    yield return index + TileCoordinates.Delta(dx, dy);
                }
            }
        }
    }

    /// <summary>Whether a tile lies in reach of a footprint, or in it.</summary>
    public bool Test(int index, int w, int h, int testIndex)
    {
        var origin = new TileCoordinates(index);
        var tile = new TileCoordinates(testIndex);
        return tile.x >= origin.x - Range && tile.y >= origin.y - Range
            && tile.x < origin.x + w + Range && tile.y < origin.y + h + Range;
    }
}
