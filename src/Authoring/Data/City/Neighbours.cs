using Spirefold.Authoring.Models;
using static Spirefold.ProtoNpcCity;

namespace Spirefold.Authoring;

/// <summary>Cities of the game's own, saved as players' cities are. Their owners take part in contests like players.</summary>
internal static class Neighbours
{
    public const string Elvary = "npc_elvary";

    private const long FirstPlayerId = 200;

    /// <summary>The others live in towns that grew like a player's, mirrored so that the stadium, where guests play, isn't in the sea. Who plays less is easier to beat.</summary>
    private static readonly (Character Who, MirroredTown Town, int GamesInContest)[] Others =
    [
        (Character.Mila, new("week4", ModernHomes.Family, -5), 13),
        (Character.Jonas, new("day4", TimberHomes.Family, -11), 10),
        (Character.Amara, new("capital", MediterraneanHomes.Family, -4), 7),
        (Character.Tom, new("hour1", TimberHomes.Family, -13), 4),
    ];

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
        var elvary = Make(database, Character.Elvary, MakeCity(database), new(), 16);
        elvary.MinigameId = Minigames.Neighbour;
        return Others.Select(o => Make(database, o.Who, o.Town.Build(database), o.Town.Heart, o.GamesInContest)).Prepend(elvary);
    }

    private static ProtoNpcCity Make(IProtoDatabase database, Character who, CityData city, ProtoTileCoordinate heart, int gamesInContest)
    {
        var blob = new PlayerBlob(database, null) { Initialized = true };
        (blob.PlayerName.Value, blob.Cities[Land.HomeCity]) = (who.ToString(), city);

        // On locked land a building adds nothing to the city's score.
        city.UnlockedSubdivisions.UnionWith(database.GetDataByTypeAndId<ProtoCity>(Land.HomeCity)!.Subdivisions!);
        return new()
        {
            id = $"npc_{who}".ToLowerInvariant(),
            NpcCharacter = who,
            CityId = Land.HomeCity,
            Blob = blob.SerializeAsLatestSupportedVersion(),
            Heart = heart,
            PlayerId = FirstPlayerId + (2 * (int)who),
            GamesInContest = gamesInContest,
            Prefab = Residents.NameOf(who),
        };
    }

    private static CityData MakeCity(IProtoDatabase database)
    {
        var record = database.GetDataByTypeAndId<ProtoCity>(Land.HomeCity)!;
        var board = record.GetDimensions();
        var city = new CityData();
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
