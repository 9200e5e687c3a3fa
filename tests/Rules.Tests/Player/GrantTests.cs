using Plugins.Game.GrantHelpers;
using static Rules.Tests.Player.PlayerTestData;
using static Spirefold.ProtoGrantItemType;

namespace Rules.Tests.Player;

public sealed class GrantTests
{
    private readonly PlayerBlob blob = CreateBlob(
        ("twice", new ProtoGrant { Grants = [Grant(Currency, "Cash", 10)] }),
        ("loot", new ProtoLootTable
        {
            LootItems = [new() { Weight = 1, Grant = Grant(Currency, "Cash", 1) }, new() { Weight = 3, Grant = Grant(Building, "House1") }],
        }));

    [Fact]
    public void EachKindReachesItsPlace()
    {
        var centre = new TileCoordinates(1, 2);
        var results = Apply(
            centre,
            Grant(ProtoGrantItemType.Grant, "twice", 2),
            Grant(CurrencyPercentWallet, "Coin", 25),
            Grant(Building, "House1", 2),
            Grant(SubDivision, "land"),
            Grant(SubDivision, "land"),
            Grant(Flag, "flag", 3),
            Grant(BuildingOnBoard, "House2", 2),
            Grant(BuildingXp, "House1", 7),
            Grant(HeroCitizen, "Hero1", 50),
            Grant(Building, "missing"),
            Grant(Feature, "Store"));

        Assert.Equal(
            ["Currency Cash 10", "Currency Cash 10", "Currency Coin 25", "Building House1 2", "SubDivision land 1", "Flag flag 3",
             "BuildingOnBoard House2 2", "BuildingXp House1 7", "Hero Hero1 50"],
            results.Select(r => $"{r.GrantType} {r.Id} {r.Amount}"));
        Assert.Equal((20, 35), (blob.Wallet.GetCurrency("Cash").GetAmount(), blob.Wallet.GetCurrency("Coin").GetAmount()));
        Assert.Equal((2, 3), (blob.BuildingStorage.GetEntryCount(), blob.Flags["flag"]));
        var placed = blob.Cities["city_1"].TileDict.Values.Where(t => t.Id == "House2").ToList();
        Assert.Equal((2, 7), (placed.Count, placed.Sum(t => t.Xp)));
        Assert.Equal("House2", blob.Cities["city_1"].TileDict[centre.index].Id);
        Assert.True(blob.IsDirty);
    }

    [Fact]
    public void AHeroGainsOneLevelAtMostAndListenersLearnItsPlace()
    {
        blob.Citizens.Add(new CitizenData { Number = 41, Id = "other" });
        blob.Citizens.Add(new CitizenData { Number = 42, Id = "Hero1" });
        var changed = -1;
        blob.Citizens.CollectionModified += (_, args) => changed = args.Index;
        Apply(null, Grant(HeroCitizen, "Hero1", 100));
        Assert.Equal(("Hero2", 1, 60, 1), (blob.Citizens[1].Id, blob.Citizens[1].Level, blob.Citizens[1].Xp, changed));
    }

    [Fact]
    public void PreviewsShowWhatChanceMayBring()
    {
        var preview = Assert.Single(GrantPreview.FromGrants([Grant(LootTableDrop, "loot")], blob));
        Assert.Equal(
            "1x from the following\n  25.00% - 1x Cash_name\n  75.00% - 1x House1_name", preview.ToStringDebug(0));
        Assert.Equal(2, GrantPreview.Flatten([preview]).Count);
    }

    private List<ProtoGrantResult> Apply(TileCoordinates? place, params ProtoGrantEntry[] grants) => GrantHelper.ApplyToPlayer(
        new GrantContext(blob, new TrackChangeFields { Currency = new() }, Now, place is { } tile ? ("city_1", tile) : null), grants);
}
