/*
 * Rewrites the home city of a saved game in place: it unlocks every parcel but the water, then
 * lays a road grid and fills the blocks between with buildings. The fixed seed makes the choices
 * repeatable.
 */
using Spirefold.Authoring;
using Spirefold.Authoring.Models;

namespace Spirefold.Scenes;

/// <summary>A saved game whose island is built over: low at the shore, tall in the middle, with parks between.</summary>
internal static class GrownTown
{
    private const int Block = 4;

    public static void Build(PlayerBlob blob, int reach)
    {
        var city = blob.Cities[Land.HomeCity];
        city.UnlockedSubdivisions.UnionWith(Land.ParcelIds.Except(["parcel_water"]));
        var chance = new Random(5);
        // A copy, because the loop assigns to the dictionary it walks.
        foreach (var (index, tile) in city.TileDict.ToArray())
        {
            var place = new TileCoordinates(index);
            if (!Land.IsLand(place.x, place.y) || Math.Max(Math.Abs(place.x), Math.Abs(place.y)) > reach)
            {
                continue;
            }

            // Every fourth row and column is road, which leaves blocks of three by three tiles.
            var (isAcross, isAlong) = (place.x % Block == 0, place.y % Block == 0);
            city.TileDict[index] = isAcross || isAlong
                ? new TileData(Buildings.Road, index)
                : new TileData(Pick(place, chance), chance.Next()) { Rotation = Facing(place) };
        }
    }

    private static string Pick(TileCoordinates place, Random chance)
    {
        var near = Math.Clamp(1 - (MathF.Sqrt(place.sqrMagnitude) / 22), 0, 1);
        var families = BuildingModels.Families.Where(static f => f.Levels.Length >= 8).ToArray();
        var family = chance.Next(7) == 0 ? Parks.Family : families[chance.Next(families.Length)];
        // With ten levels, the middle gives 6 to 11, clamped to 10; at distance 11, near is 0.5
        // and the level 2 or 3.
        var level = 1 + (int)(near * near * (family.Levels.Length - 1) * (0.6f + (chance.NextSingle() * 0.6f)));
        return family.IdOf(Math.Clamp(level, 1, family.Levels.Length));
    }

    /// <summary>
    /// The double remainder keeps negative places in range: -3 becomes 1, as 5 does.
    /// </summary>
    private static int Facing(TileCoordinates place) => ((place.x % Block) + Block) % Block switch
    {
        1 => 0,
        Block - 1 => 2,
        _ => ((place.y % Block) + Block) % Block == 1 ? 3 : 1,
    };
}
