/*
 * Builds a large saved game from nothing: first a small database, then a blob that reads a minimal
 * city from JSON, then tiles, citizens and collections written into it. Each call makes its own
 * database and blob, so a caller's changes don't reach another's.
 */
namespace Spirefold.Benchmarks.Player;

/// <summary>The largest saved game that budgets are made for: 60 × 60 tiles, 150 citizens, full collections.</summary>
internal static class FullCity
{
    public static PlayerBlob Create()
    {
        var database = new ProtoDatabase();
        database.LoadCustom(static d =>
        {
            d.Data["BuildingEmpty"] = new ProtoBuilding();
            d.Data["city_1"] = new ProtoCity { Width = 60, Height = 60 };
            d.Data["Coin"] = new ProtoCurrency { MaxAmount = 1000 };
            for (var i = 0; i < 100; i++)
            {
                d.Data[$"BuildingHomeBasic_{i}"] = new ProtoBuilding { CityScore = i };
            }

            return true;
        });
        var blob = new PlayerBlob(database, null);
        blob.Deserialize("""{"Cities":{"city_1":{}}}""", throwIfBadJson: true);
        blob.Wallet.GetCurrency("Coin");
        var city = blob.Cities["city_1"];
        // The keys are copied first, because the loop writes to the dictionary it goes through.
        foreach (var index in city.TileDict.Keys.ToList())
        {
            // The remainder keeps the id within the 100 buildings recorded above; index 257 gets
            // BuildingHomeBasic_57.
            city.TileDict[index] = new TileData($"BuildingHomeBasic_{index % 100}", index) { Population = 4, Rotation = index % 4, Xp = 12 };
        }

        for (var i = 0; i < 150; i++)
        {
            blob.Citizens.Add(new CitizenData { Number = i, Id = $"Citizen_{i}", Name = $"Citizen {i}" });
        }

        for (var i = 0; i < 500; i++)
        {
            blob.DiscoveredIds.Add($"BuildingHomeBasic_{i}");
            blob.CompletedFTUEs.Add($"Tutorial_{i}");
            blob.Flags[$"Flag_{i}"] = i;
        }

        return blob;
    }
}
