using System.Reflection;
using Spirefold.Authoring.Models;
using static Spirefold.ProtoNpcCity;

namespace Spirefold.Authoring;

/// <summary>Cities of the game's own, saved as players' cities are. Their owners take part in contests like players.</summary>
internal static class Neighbours
{
    public const string Elvary = "npc_elvary";

    private const long FirstPlayerId = 200;

    /// <summary>The others live in towns of the simulated player. Who plays less is easier to beat.</summary>
    private static readonly (Character Who, string Town, int GamesInContest)[] Others =
        [(Character.Mila, "week4", 13), (Character.Jonas, "day4", 10), (Character.Amara, "capital", 7), (Character.Tom, "hour1", 4)];

    /// <summary>North is up; the first letter lies at the corner below.</summary>
    private static readonly string[] Town =
    [
        "G T P F G W T P",
        "================",
        "H M S O=H K S H ",
        "a h s o=M h s m ",
        "================",
        "C L P R=S O M H ",
        "s m h a=B s o h ",
        "================",
        " G T P W F G T  ",
    ];

    private static readonly TileCoordinates Corner = new(-8, 4);

    private static readonly IReadOnlyDictionary<char, string> Signs = new Dictionary<char, string>
    {
        ['='] = Buildings.Road,
        ['H'] = "BuildingHomeBasic_6",
        ['h'] = "BuildingHomeBasic_4",
        ['M'] = "BuildingHomeMediterranean_5",
        ['m'] = "BuildingHomeMediterranean_3",
        ['S'] = "BuildingShop_6",
        ['s'] = "BuildingShop_4",
        ['K'] = "BuildingShopFood_5",
        ['O'] = "BuildingOffice_6",
        ['o'] = "BuildingOffice_4",
        ['a'] = "BuildingOfficeClassic_4",
        ['P'] = "BuildingPark_3",
        ['F'] = "BuildingFountain",
        ['G'] = "BuildingGazebo",
        ['T'] = "BuildingGiantTree",
        ['W'] = "BuildingWindTurbine",
        ['C'] = "BuildingCityHall",
        ['L'] = "BuildingLibrary",
        ['R'] = "BuildingPostOffice_1",
        ['B'] = "BuildingBasketballHall",
    };

    public static IEnumerable<ProtoNpcCity> Make(IProtoDatabase database)
    {
        var blob = new PlayerBlob(database, null) { Initialized = true };
        blob.Cities[Land.HomeCity] = MakeCity(database);
        var elvary = Make(Character.Elvary, blob, 16);
        elvary.MinigameId = Minigames.Neighbour;
        return Others.Select(o => Make(o.Who, Read(database, o.Town), o.GamesInContest)).Prepend(elvary);
    }

    private static ProtoNpcCity Make(Character who, PlayerBlob blob, int gamesInContest)
    {
        blob.PlayerName.Value = who.ToString();
        return new()
        {
            id = $"npc_{who}".ToLowerInvariant(),
            NpcCharacter = who,
            CityId = Land.HomeCity,
            Blob = blob.SerializeAsLatestSupportedVersion(),
            PlayerId = FirstPlayerId + (2 * (int)who),
            GamesInContest = gamesInContest,
            Prefab = Residents.NameOf(who),
        };
    }

    // Only what a guest sees.
    private static PlayerBlob Read(IProtoDatabase database, string town)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Towns/{town}")!;
        var (played, blob) = (new PlayerBlob(database, null), new PlayerBlob(database, null) { Initialized = true });
        played.Deserialize(new StreamReader(stream).ReadToEnd(), throwIfBadJson: true);
        blob.Cities[Land.HomeCity] = played.Cities[Land.HomeCity];
        return blob;
    }

    private static CityData MakeCity(IProtoDatabase database)
    {
        var record = database.GetDataByTypeAndId<ProtoCity>(Land.HomeCity)!;
        var board = record.GetDimensions();
        var city = new CityData();
        city.UnlockedSubdivisions.UnionWith(record.Subdivisions!);
        for (var x = board.MinX; x <= board.MaxX; x++)
        {
            for (var z = board.MinZ; z <= board.MaxZ; z++)
            {
                var index = TileCoordinates.Index(x, z);
                city.TileDict[index] = new TileData(At(x, z), index) { Rotation = FindRoad(x, z) };
            }
        }

        return city;
    }

    private static string At(int x, int z)
    {
        var (row, column) = (Corner.y - z, x - Corner.x);
        return row >= 0 && row < Town.Length && column >= 0 && column < Town[row].Length ? Signs.GetValueOrDefault(Town[row][column], Buildings.Empty) : Buildings.Empty;
    }

    private static int FindRoad(int x, int z) =>
        At(x, z) is Buildings.Road or Buildings.Empty ? 0 : TileCoordinates.CardinalNeighbors.Index().FirstOrDefault(n => At(x + n.Item.x, z + n.Item.y) == Buildings.Road).Index;
}
