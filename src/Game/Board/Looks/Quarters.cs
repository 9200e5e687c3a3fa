using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Parts of the island that one knows by their street trees and roofs. Each place belongs to the heart that is nearest.</summary>
internal static class Quarters
{
    private const string Heart = "quarter_";

    private static readonly PerHost<TileCoordinates[]> hearts = new(FindHearts);

    /// <summary>From 0, which is the first village; 0 also where there are no quarters.</summary>
    public static int Find(TileCoordinates tile)
    {
        var (quarter, nearest) = (0, int.MaxValue);
        foreach (var (i, heart) in hearts.Value.Index())
        {
            var (x, y) = (heart.x - tile.x, heart.y - tile.y);
            var distance = (x * x) + (y * y);
            (quarter, nearest) = distance < nearest ? (i, distance) : (quarter, nearest);
        }

        return quarter;
    }

    private static TileCoordinates[] FindHearts() =>
    [
        .. ModelRoot.Instance.ProtoDB!.EnumerateDataByType<ProtoNamedCoordinate>()
            .Where(static p => p.id.StartsWith(Heart, StringComparison.Ordinal))
            .OrderBy(static p => int.Parse(p.id[Heart.Length..], CultureInfo.InvariantCulture))
            .Select(static p => p.TileCoordinate!.ToTileCoordinates()),
    ];
}
