namespace Spirefold.Authoring;

/// <summary>The island: its parcels, and the village that stands on it at the start.</summary>
internal static class Land
{
    public const string HomeCity = "city_0";

    private const int Side = 40;

    private const char Water = '~';

    /// <summary>A sign a tile, north is up. A dot is the player's from the start, a wave is sea or beach; every other sign is a parcel.</summary>
    private static readonly string[] Map =
    [
        "~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~",
        "~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~",
        "~~~~~~~~~~~vtt~~~~~~~~~~~~~~~~~~~~~~~~~~",
        "~~~~~~~vvvvvtttttttttttAAAAAAAA~~~~~~~~~",
        "~~~~~vvvvvvvtttttttttttAAAAAAAAAA~~~~~~~",
        "~~~~vvvvv2222222tttttttwAAAAAAAAAA~~~~~~",
        "~~~~vvvvv22222222ttttttwwwAAAAAAADD~~~~~",
        "~~~vvvvvv222222222ttttttwwwwwwwAADD~~~~~",
        "~~~vvvvv22222nmmuuuuuuttwwwwwwwAAADD~~~~",
        "~~~vvvvv2nnnnnmmmmmmuuuuuuwwwwwAAADD~~~~",
        "~~~vvvvnnnnnnmmmmmmmmuuuuuwwwwwAAADDD~~~",
        "~~~qvvqnnnnn11111mmmmuuuuuwwwwwAAADDD~~~",
        "~~~qqqqnnnn1111111yymmuuuuppwwwBAAADD~~~",
        "~~~qqqqniiiiii1111yyyyyjuuppppwBBBBDDD~~",
        "~~~qqqqniiiiccccddddyyyjjjppppwBBBBDDD~~",
        "~~~qqqqziiiccbbbbdddyyyjjjppppwwBBBDDD~~",
        "~~~qqqzzigcccbbbbbdddyyjjjppppwwBBBDDD~~",
        "~~~qqzzzggc.....eeeeeeejjjlpppwBBBBDDD~~",
        "~~~qqzzzggg.....eeeeeeehjjlpppBBBBBDDD~~",
        "~~~qozzzggg........aaaahjjlpppsBBBBBCD~~",
        "~~~qozzkggg........aaaahjjlppssBBBBCCD~~",
        "~~~rozzkkkgff......aaaahlllpsssBBBBCCD~~",
        "~~~roozzkffff......hhhhhlllssssBBBBCCD~~",
        "~~~rooookffff~~~~~~~~~~llllssssBBBBCCD~~",
        "~~~rooookkkk~~~~~~~~~~~lllsssssBCCCCCD~~",
        "~~~rooooook~~~~~~~~~~~~~lssssssCCCCCDD~~",
        "~~~rroooook~~~~~~~~~~~~~~~sssssCCCCCDD~~",
        "~~~rrrrro~~~~~~~~~~~~~~~~~~~sssCCCCCC~~~",
        "~~~rrrrr~~~~~~~~~~~~~~~~~~~~~ssCCCCCC~~~",
        "~~~rrrr~~~~~~~~~~~~~~~~~~~~~~~CCCCCCC~~~",
        "~~~rrrr~~~~~~~~~~~~~~~~~~~~~~~CCCCCC~~~~",
        "~~~rrr~~~~~~~~~~~~~~~~~~~~~~~~~CCCC~~~~~",
        "~~~~rr~~~~~~~~~~~~~~~~~~~~~~~~~CCCC~~~~~",
        "~~~~~r~~~~~~~~~~~~~~~~~~~~~~~~~CCC~~~~~~",
        "~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~CC~~~~~~~",
        "~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~",
        "~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~",
        "~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~",
        "~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~",
        "~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~",
    ];

    /// <summary>In the order in which the city grows into them; each asks for a higher city score.</summary>
    private const string Order = "bcdefghiykzjlmnoquprsvtwBCAD";

    /// <summary>Parcels that a new player comes to quickly.</summary>
    private const int FirstDays = 13;

    /// <summary>The tutorial gives the first one away.</summary>
    private const char FirstParcel = 'a';

    /// <summary>On sale from that city score on: when a road can reach them.</summary>
    private static IReadOnlyDictionary<char, int> Premium => new Dictionary<char, int> { ['1'] = 800, ['2'] = ScoreFor(Order.IndexOf('n')) };

    /// <summary>The village, the west coast, the firs in the north-west, the gardens in the north, the east coast, and the woods between.</summary>
    private static IReadOnlyList<(int X, int Z)> QuarterHearts { get; } = [(-4, 0), (-14, 0), (-11, 11), (1, 10), (12, 2), (7, 4)];

    /// <summary>Where the tutorial leads a road into the first parcel.</summary>
    public static IReadOnlyList<string> NewRoad { get; } = ["new_road_1", "new_road_2", "new_road_3"];

    public static string FirstParcelId => IdOf(FirstParcel);

    public static IEnumerable<string> ParcelIds => Parcels().Select(static p => p.id);

    public static IEnumerable<ProtoData> All =>
    [
        new ProtoCity
        {
            id = HomeCity,
            Width = Side,
            Height = Side,
            StartingBuildings = [.. Village()],
            Subdivisions = [.. ParcelIds],
        },
        .. Parcels(),
        .. QuarterHearts.Select(static (heart, i) => Place($"quarter_{i}", heart.X, heart.Z)),
        Place("NewCityStartingCameraFocus", -5, -1),
        Place("VisitStartingCameraFocus", -5, -1),
        Place("village_corner", -6, 1),
        Place("village_first_home", -7, 2),
        Place("village_second_home", -9, 2),
        Place("village_last_home", -4, -1),
        Place("village_free_lot", -3, -1),
        Place("village_road_end", -2, -2),
        .. NewRoad.Select(static (id, i) => Place(id, i - 1, -2)),
    ];

    /// <summary>
    /// The score that opens the parcel of that place in the order, counted from what the village begins with. Later they come
    /// more and more slowly: the projects of the first days bring many buildings, and in the sixth week there is still new land.
    /// </summary>
    public static int ScoreFor(int place) => place < FirstDays
        ? Balance.Readable(70 + (80 * Math.Pow(place + 1, 1.85) * Math.Pow(1.09, place + 1)))
        : Balance.GoalScore((1 / 12d) + (0.15 * Math.Pow(place - FirstDays, 2)));

    /// <summary>Where a place of the village is that lessons name.</summary>
    public static TileCoordinates TileOf(string place) => All.OfType<ProtoNamedCoordinate>().Single(p => p.id == place).TileCoordinate!.ToTileCoordinates();

    /// <summary>Whether it can ever be built on.</summary>
    public static bool IsLand(int x, int z) => SignAt(x, z) != Water;

    private static char SignAt(int x, int z)
    {
        var (row, column) = ((Side / 2) - 1 - z, x + (Side / 2));
        return row is >= 0 and < Side && column is >= 0 and < Side ? Map[row][column] : Water;
    }

    private static IEnumerable<ProtoStartingBuilding> Village()
    {
        // Roads first: a building turns to the roads that are there when it is put down.
        foreach (var (x, z) in ((int, int)[])[(-9, 1), (-8, 1), (-7, 1), (-6, 1), (-6, 0), (-6, -1), (-6, -2), (-5, -2), (-4, -2), (-3, -2), (-2, -2)])
        {
            yield return Put(Buildings.Road, x, z);
        }

        foreach (var (x, z) in ((int, int)[])[(-7, 2), (-9, 2), (-4, -1), (-5, 1), (-4, -3), (-2, -3), (-9, 0)])
        {
            yield return Put("BuildingHomeBasic_1", x, z);
        }

        yield return Put("BuildingShop_1", -7, 0);
        yield return Put("BuildingShop_1", -2, -1);
        yield return Put("BuildingPark_1", -5, 0);
        yield return Put("BuildingFountain", -5, -1);
    }

    private static IEnumerable<ProtoSubdivision> Parcels()
    {
        yield return Parcel(FirstParcel, SubdivisionType.LockedFTUE, 0);
        foreach (var (place, letter) in Order.Index())
        {
            yield return Parcel(letter, SubdivisionType.LockedCityScore, ScoreFor(place));
        }

        foreach (var (letter, score) in Premium)
        {
            yield return Parcel(letter, SubdivisionType.Premium, score);
        }

        // Never for sale, and never announced.
        yield return Parcel(Water, SubdivisionType.LockedFTUE, 0, "Water");
    }

    private static ProtoSubdivision Parcel(char letter, SubdivisionType type, int score, string? look = null)
    {
        var tiles = TilesOf(letter).ToArray();
        var middle = (X: tiles.Average(static t => t.X), Z: tiles.Average(static t => t.Z));
        return new()
        {
            id = IdOf(letter),
            LandType = type,
            UnlockAmount = score,
            Tiles = tiles,
            SignCoordinate = tiles.MinBy(t => Math.Pow(t.X - middle.X, 2) + Math.Pow(t.Z - middle.Z, 2)),
            BuildingAssetPath = look,
            SkipAnnounce = type == SubdivisionType.LockedFTUE,
        };
    }

    private static IEnumerable<ProtoTileCoordinate> TilesOf(char letter) =>
        from row in Enumerable.Range(0, Side)
        from column in Enumerable.Range(0, Side)
        where Map[row][column] == letter
        select new ProtoTileCoordinate { X = column - (Side / 2), Z = (Side / 2) - 1 - row };

    private static string IdOf(char letter) => letter == Water ? "parcel_water" : $"parcel_{(char.IsUpper(letter) ? "south_" : "")}{char.ToLowerInvariant(letter)}";

    private static ProtoStartingBuilding Put(string building, int x, int z) => new() { BuildingId = building, Tile = new() { X = x, Z = z } };

    private static ProtoNamedCoordinate Place(string id, int x, int z) => new() { id = id, TileCoordinate = new() { X = x, Z = z } };
}
