/*
 * Tables the transactions that change the board of a city: merging, placing, storing, upgrading,
 * unlocking and the population milestones. Given lays tiles with Put and fills storage or wallet,
 * the transaction runs, and Then reads the blob back. A failing case often repeats the one before
 * it with a single thing changed, and that difference is the rule under test. Costs, times and
 * starting amounts come from CityWorld.Records, so the expected numbers must be kept in step with
 * them.
 */
using static Rules.Tests.Transactions.CityWorld;
using static TransactionSystem.TransactionResultType;

namespace Rules.Tests.Transactions;

/// <summary>Building, storing, upgrading and settling a city.</summary>
internal static class CityCases
{
    /// <summary>
    /// Must stay above All: static fields are set in the order in which they are written, and the
    /// transactions in All take this value as they are built. Below All it would still be 0 at that
    /// moment.
    /// </summary>
    private static readonly int Centre = At(0, 0);

    /// <summary>
    /// The mystery box prices come from Cash being worth ten minutes each. After 35 minutes of the
    /// box's hour, 25 are left, which rounds up to 3 Cash, 20 to 17. A box just made would cost 6,
    /// and a wallet cut to 5 is refused. Opening works at exactly one hour and fails a second
    /// earlier. The Cat adds 4 to a school's 5, and the school's upgrade takes 10 and fails at 9.
    /// </summary>
    public static readonly TransactionCase[] All =
    [
        new(new MergeTiles(City, "House2", Centre, At(1, 0), [At(1, 0), Centre], Now))
        {
            // The populations add up on the target tile, 5 + 6 = 11, which becomes House3, while
            // the tile merged from falls back to House1. House3 costs 100, so 1000 coins become
            // 900.
            Given = b => { b.Put(0, 0, "House2").Population = 5; b.Put(1, 0, "House2").Population = 6; },
            Then = (b => (b.Tile(0, 0).Id, b.Tile(1, 0).Id, b.Tile(1, 0).Population, b.Amount("Coin")), ("House1", "House3", 11, 900)),
        },
        new(new MergeTiles(City, "House2", Centre, At(1, 0), [Centre, At(1, 0)], Now), InvalidCityModification)
        {
            // The same valid board as above; only the tile list differs. The target has to come
            // first in it, and here Centre does.
            Given = b => { b.Put(0, 0, "House2"); b.Put(1, 0, "House2"); },
        },
        new(new MergeTiles(City, "House2", Centre, At(1, 0), [At(1, 0), Centre], Now), InvalidCityModification)
        {
            // The two buildings match each other but not the House2 that the transaction names, so
            // what the board holds decides.
            Given = b => { b.Put(0, 0, "House3"); b.Put(1, 0, "House3"); },
        },
        new(new MergeTiles("nowhere", "House2", 1, 2, [2, 1], Now), UnknownCity),

        new(Modify(new TileData("Villa", 7) { ConstructionTime = Now, Bonus = true }))
        {
            // One action sits on the changed tile and one beside it; only one may be left. The
            // population of 9 is the premium setting, not the 4 of a standard home, and the villa
            // is not under construction despite its ConstructionTime, as its record sets no
            // building time.
            Given = b => { b.CitizenActions.Add(new() { Tile = Centre }); b.CitizenActions.Add(new() { Tile = At(1, 0) }); },
            Then = (b => (b.Tile(0, 0).Population, b.Tile(0, 0).IsUnderConstruction, b.Flags["premiums_first"], b.CitizenActions.Count), (9, false, 1, 1)),
        },
        new(Modify(null), InvalidCityModification),

        new(new StoreBuilding(City, At(-1, 0), "Villa", Now))
        {
            // The villa is stored by its main tile and takes its population of 6 along. The next
            // case has it on the same spot but names Centre, and is refused.
            Given = b => b.Put(-1, 0, "Villa").Population = 6,
            Then = (b => (b.Tile(-1, 0).Id, b.Tile(1, 1).Id, b.Tile(1, 1).Offset, b.Tile(1, 1).Seed, b.BuildingStorage.GetEntries()[0].Population),
                ("BuildingEmpty", "BuildingEmpty", TileReference.O, At(1, 1), 6)),
        },
        new(new StoreBuilding(City, Centre, "Villa", Now), InvalidCityModification) { Given = b => b.Put(-1, 0, "Villa") },

        new(new PlaceFromBuildingStorage(City, Centre, "Villa", 1, Now))
        {
            Given = b =>
            {
                // Lies under the villa, which covers 2 by 3 tiles from Centre, and gives way to
                // it. With a House2 on this spot, as in the next case, the placing is refused.
                b.Put(1, 1, "Road");
                // Two villas with different populations show which one leaves storage: the tile
                // gets 5, the one added last, and one entry stays behind.
                b.BuildingStorage.AddEntry(new("Villa") { Population = 3 });
                b.BuildingStorage.AddEntry(new("Villa") { Population = 5 });
            },
            Then = (b => (b.Tile(0, 0).Population, b.Tile(1, 2).Offset, b.Tile(2, 0).Id, b.Tile(0, 0).Discovered, b.BuildingStorage.GetEntryCount()),
                (5, TileReference.XZ, "BuildingEmpty", true, 1)),
        },
        new(new PlaceFromBuildingStorage(City, Centre, "Villa", 1, Now), InvalidCityModification)
        {
            Given = b => { b.Put(1, 1, "House2"); b.BuildingStorage.AddEntry(new("Villa")); },
        },

        new(new PopConstruction(City, Centre, "House1", Now))
        {
            Given = b => b.Put(0, 0, "House1").ConstructionTime = Now,
            Then = (b => (b.Tile(0, 0).IsUnderConstruction, b.Tile(0, 0).Population, b.Tile(0, 0).Discovered), (false, 4, true)),
        },
        new(new PopConstruction(City, Centre, "House1", Now), InvalidCityModification) { Given = b => b.Put(0, 0, "House1") },

        new(new CollectCritter(City, 0, 0, "Cat", updateVisuals: true, Now))
        {
            Given = b => b.Put(0, 0, "School1").Xp = 5,
            Then = (b => (b.Tile(0, 0).Xp, b.Tile(0, 0).CritterId), (9, "Cat")),
        },
        new(new CollectCritter(City, 0, 0, "Dog", updateVisuals: true, Now), UnknownCritter),

        new(new UpgradeBuilding(City, 0, 0, Now))
        {
            Given = b => b.Put(0, 0, "School1").Xp = 10,
            Then = (b => (b.Tile(0, 0).Id, b.Tile(0, 0).Xp), ("School2", 0)),
        },
        new(new UpgradeBuilding(City, 0, 0, Now), XPInvalidLevel) { Given = b => b.Put(0, 0, "School1").Xp = 9 },
        new(new UpgradeBuilding(City, 0, 0, Now), InvalidTileId) { Given = b => b.Put(0, 0, "House1") },

        new(new PaintBuilding(City, 0, 0, "blue", Now)) { Then = (b => b.Tile(0, 0).PaletteId, "blue") },
        new(new PaintBuilding("nowhere", 0, 0, "blue", Now), UnknownCity),

        new(new SetLastSeenStorage(Now))
        {
            Given = b => b.BuildingStorage.AddEntry(new("Villa")),
            Then = (b => b.BuildingStorage.GetCountSinceLastSeen(), 0),
        },

        // The villa turns to its road, and so reaches over the edge of the board of twenty.
        new(new NewCity("city_2", new DateTimeOffset(2030, 1, 2, 0, 0, 1, 250, TimeSpan.Zero)))
        {
            // The salt works out as tenths of a second: 2 days of 864000 each for the second of
            // January, plus 12 for 1.25 seconds with the rest cut off, 1728012 in all. The 22
            // tiles are the 4 by 5 board and two tiles of the villa outside it.
            Then = (b => (b.Cities["city_2"].Salt, b.Cities["city_2"].TileDict[At(-1, 0)].Rotation, b.Cities["city_2"].TileDict.Count), (1728012, 3, 22)),
        },
        new(new NewCity(City, Now)) { Then = (b => b.Cities[City].Salt, 0) },

        new(new UnlockLandSubdivision(City, "land")) { Then = (b => b.Cities[City].UnlockedSubdivisions.Contains("land"), true) },
        new(new UnlockLandSubdivision(City, "land"), InvalidProtoData) { Given = b => b.Cities[City].UnlockedSubdivisions.Add("land") },
        new(new UnlockLandSubdivision(City, "sea"), UnknownProtoDataID),

        new(new MysteryBoxOpen(Now, City, Centre, "Box"))
        {
            Given = b => b.Put(0, 0, "Box").CreatedAt = Now.AddHours(-1),
            Then = (b => (b.Tile(0, 0).Id, b.Amount("Coin")), ("BuildingEmpty", 1007)),
        },
        new(new MysteryBoxOpen(Now, City, Centre, "Box"), InvalidCityModification)
        {
            Given = b => b.Put(0, 0, "Box").CreatedAt = Now.AddHours(-1).AddSeconds(1),
        },
        new(new MysteryBoxPay(Now, City, Centre, "Box"))
        {
            Given = b => b.Put(0, 0, "Box").CreatedAt = Now.AddMinutes(-35),
            Then = (b => (b.Tile(0, 0).PaidThrough, b.Amount("Cash")), (true, 17)),
        },
        new(new MysteryBoxPay(Now, City, Centre, "Box"), InvalidCityModification)
        {
            Given = b => { b.Put(0, 0, "Box").CreatedAt = Now; b.Wallet.GetCurrency("Cash").DecrementAmount(15, null); },
        },

        new(new EmitPopulation(City, 7, Now)),
        new(new EmitPopulation("nowhere", 7, Now), UnknownCity),
        new(new AdvancePopulation(City, Now))
        {
            Given = b => b.Put(0, 0, "House3").Population = 100,
            Then = (b => (b.PopulationMilestoneIndex.Value, b.Amount("Cash")), (1, 22)),
        },
        new(new AdvancePopulation(City, Now), NotEnoughCurrency)
        {
            Given = b =>
            {
                // One short of the milestone's 100, so the result hangs on whether the second
                // house counts.
                b.Put(0, 0, "House3").Population = 99;
                // Its 10 people would lift the total to 109, but a building still under
                // construction adds nothing. The sum stays at 99 and the milestone is refused.
                var site = b.Put(1, 0, "House3");
                (site.Population, site.ConstructionTime) = (10, Now);
            },
        },
        new(new AdvancePopulation(City, Now), XPMaxLevel) { Given = b => b.PopulationMilestoneIndex.Value = 1 },
    ];

    /// <summary>
    /// Wraps the tile in a single change that sets no coordinates, so it lands on tile (0, 0),
    /// where the cases look for it. A null tile is passed on as it is, to be refused by the
    /// transaction.
    /// </summary>
    private static ModifyCity Modify(TileData? tile) => new(Now, City, [new() { Data = tile }]);
}
