using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Founds a city: empty land and the buildings that it starts with. Nothing happens when the player has it already.</summary>
[ProtoContract]
public sealed partial class NewCity : TimeBasedTransaction
{
    private static readonly string[] FirstBuildings = ["BuildingHomeBasic_1", "BuildingShop_1", "BuildingPark_1"];

    // The first neighbourhood looks the same for everyone.
    private static readonly (TileCoordinates Tile, string Building, string Palette)[] FirstPalettes =
    [
        (new(-5, 2), "BuildingHomeBasic_1", "palette_home_basic_blue_light"),
        (new(-3, 0), "BuildingHomeBasic_1", "palette_home_basic_violet"),
        (new(-8, -2), "BuildingShop_1", "palette_shop_sunny"),
    ];

    public NewCity()
    {
    }

    public NewCity(string? cityId, DateTimeOffset timestamp)
        : base(timestamp) => CityId = Required(cityId, "City Id is invalid!");

    [ProtoMember(3)] public string? CityId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var exists = context.TryOpenCity(CityId, out var database, out var blob, out _);
        VerifyAboveModifyBelowCheckpoint(context);
        if (!exists)
        {
            blob.Cities[CityId!] = CreateNewCity(database);
            foreach (var id in FirstBuildings)
            {
                blob.AddDiscoveredId(database, id, "new_city");
            }

            blob.IsDirty = true;
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    private CityData CreateNewCity(IProtoDatabase database)
    {
        var record = database.GetDataByTypeAndId<ProtoCity>(CityId!) ?? throw new KeyNotFoundException($"There is no city {CityId}.");
        var city = new CityData { Salt = GetTenthsOfYear(Timestamp) };
        var board = record.GetDimensions();
        var empty = ProtoBuilding.GetCakeEmpty(database)!.id;
        for (var x = board.MinX; x <= board.MaxX; x++)
        {
            for (var z = board.MinZ; z <= board.MaxZ; z++)
            {
                Set(city, x, z, empty, database);
            }
        }

        foreach (var building in record.StartingBuildings.EmptyIfNull())
        {
            Set(city, building.Tile!.X, building.Tile.Z, building.BuildingId!, database);
        }

        city.LastBankTime.Value = Timestamp;
        foreach (var (place, building, palette) in FirstPalettes)
        {
            if (city.TileDict.TryGetValue(place.index, out var tile) && tile.Id == building)
            {
                tile.PaletteId = palette;
            }
        }

        return city;
    }

    /// <summary>A building turns to the first road beside it that is there already.</summary>
    private static void Set(CityData city, int x, int z, string id, IProtoDatabase database)
    {
        var building = database.GetDataByTypeAndId<ProtoBuilding>(id) ?? throw new KeyNotFoundException($"There is no building {id}.");
        var index = TileCoordinates.Index(x, z);
        var roads = TileCoordinates.CardinalNeighborIndices.Index()
            .Where(n => city.TileDict.TryGetValue(index + n.Item, out var tile) && tile.ZoneType(database) == ZoneType.ROAD);
        var placed = new TileData(id, index) { Rotation = roads.FirstOrDefault().Index };
        NewBuilding.MoveIn(database, placed);
        NewBuilding.Place(city, index, placed, Footprint.Of(building, placed.Rotation), referenceSeed: 0);
    }

    // Its first day counts as day 1.
    private static int GetTenthsOfYear(DateTimeOffset time) =>
        (time.DayOfYear * 864_000) + (int)(time.TimeOfDay.Ticks / (TimeSpan.TicksPerSecond / 10));
}
