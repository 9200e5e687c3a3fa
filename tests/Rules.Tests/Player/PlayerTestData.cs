namespace Rules.Tests.Player;

/// <summary>A small world for the rules: a city, a chain of houses, currencies, and one of everything that grants.</summary>
internal static class PlayerTestData
{
    public static readonly DateTimeOffset Now = new(2030, 6, 1, 12, 0, 0, TimeSpan.Zero);

    public static ProtoDatabase CreateDatabase(params (string Id, ProtoData Record)[] more)
    {
        var database = new ProtoDatabase();
        database.LoadCustom(d =>
        {
            foreach (var (id, record) in Records().Concat(more))
            {
                d.Data[id] = record;
            }

            return true;
        });
        return database;
    }

    public static PlayerBlob CreateBlob(params (string Id, ProtoData Record)[] more)
    {
        var database = CreateDatabase(more);
        var blob = new PlayerBlob(database, null);
        blob.Deserialize("""{"Cities":{"city_1":{}}}""", throwIfBadJson: true);
        return blob;
    }

    public static ProtoGrantEntry Grant(ProtoGrantItemType type, string id, int amount = 1) => new() { GrantType = type, Id = id, Amount = amount };

    private static IEnumerable<(string Id, ProtoData Record)> Records()
    {
        yield return ("BuildingEmpty", new ProtoBuilding { ZoneData = new() { Type = ZoneType.EMPTY } });
        yield return ("House1", House(5, null, "House2"));
        yield return ("House2", House(8, "House1", null));
        yield return ("city_1", new ProtoCity { Width = 6, Height = 6, Subdivisions = ["land"] });
        yield return ("land", new ProtoSubdivision { Tiles = [new() { X = 2, Z = 2 }] });
        yield return ("Coin", new ProtoCurrency { StartingFreeAmount = 10, MaxAmount = 100 });
        yield return ("Cash", new ProtoCurrency());
        yield return ("BPPoint", new ProtoCurrency());
        yield return ("Hero1", new ProtoCitizen { CityScore = 2, LevelExAmount = 40, UpgradeTo = "Hero2" });
        yield return ("Hero2", new ProtoCitizen { CityScore = 2, LevelExAmount = 40, UpgradeFrom = "Hero1" });
        yield return ("pass", new ProtoFTUE { RewardGrants = [Grant(ProtoGrantItemType.Feature, nameof(ProtoFeature.BattlePass))] });
    }

    private static ProtoBuilding House(int score, string? from, string? to) => new()
    {
        Common = true,
        CityScore = score,
        MaxGold = score * 100,
        ZoneData = new() { Type = ZoneType.HOME },
        ConstructionData = new() { UpgradeFrom = from, UpgradeTo = to },
    };
}
