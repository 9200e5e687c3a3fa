using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;
using Spirefold.Authoring.Play;

namespace Spirefold.Authoring.City;

/// <summary>A new player who puts everything where the game offers it, and never thinks of roads before there is new land.</summary>
public sealed class RoomToGrowTests : IDisposable
{
    private const string Cottage = "BuildingHomeBasic_1";

    private const int Coins = 2_000_000_000;

    private static readonly DateTimeOffset Start = new(2026, 4, 1, 12, 0, 0, TimeSpan.Zero);

    private readonly Config logging = Config.Current;
    private readonly HeadlessHost engine = new();
    private readonly PracticeDevice device;
    private readonly CitySystems city;

    public RoomToGrowTests()
    {
        Config.Current = new Config(Array.Empty<Config.LogConfig>());
        var database = GameData.Read();
        var newGame = new PracticeDevice(database, Start);
        string[] lessons = [.. database.EnumerateDataByType<ProtoFTUE>().Select(static l => l.id).Where(static id => id.StartsWith("FTUEInitial", StringComparison.Ordinal)).Order()];
        Transaction[] beginning = [new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, Start), new SessionStart(Start), new NewCity(Land.HomeCity, Start), .. lessons.Select(static l => new CompleteFTUE(l, Start))];
        Assert.All(beginning, t => Assert.True(newGame.Do(t)));

        // He is given as much as he can place, and pays for every merge.
        foreach (var _ in newGame.LocalBlob.Cities[Land.HomeCity].TileDict)
        {
            newGame.LocalBlob.BuildingStorage.AddEntry(new BuildingStorageEntry(Cottage));
        }

        newGame.LocalBlob.Wallet.GetCurrency(Currencies.Coin).LoadData(Coins, 0, Coins);
        device = new PracticeDevice(database, Start, newGame.LocalBlob.SerializeAsLatestSupportedVersion());
        city = new CitySystems(database, device);
        Board.Start();
    }

    private GameboardModel Board => city.GameboardModel;

    private IEnumerable<ProtoSubdivision> ParcelsForSale => device.LocalBlob.ProtoDB.EnumerateDataByType<ProtoSubdivision>()
        .Where(static p => p.LandType == SubdivisionType.LockedCityScore)
        .OrderBy(static p => p.UnlockAmount);

    public void Dispose()
    {
        city.Dispose();
        engine.Dispose();
        Config.Current = logging;
    }

    [Fact]
    public void OfferedPlacesAndMergesLeaveARoadToEachNewParcel()
    {
        var last = Board.Roads.First();
        foreach (var parcel in ParcelsForSale)
        {
            last = TakeEveryOffer(last);
            MergeOften();
            TakeEveryOffer(last);
            Assert.True(device.Do(new UnlockLandSubdivision(Land.HomeCity, parcel.id)));

            var way = FindWay(parcel.Tiles!.Select(static t => t.GetIndex()).ToHashSet());
            Assert.True(way.Count > 0, $"No road can come to {parcel.id}.");
            LayRoad(way.Select(static t => new TileCoordinates(t)));
        }
    }

    [Fact]
    public void WhereNoLotByARoadIsLeftAShortRoadIsEnough()
    {
        Assert.All(ParcelsForSale.Take(3), p => Assert.True(device.Do(new UnlockLandSubdivision(Land.HomeCity, p.id))));
        var cottage = ProtoBuilding.Find(device.LocalBlob.ProtoDB, Cottage)!;
        HashSet<int> around;
        do
        {
            var offer = Board.FindOpenPlacementForBuilding(cottage, Vector2.Zero);
            around = Around(offer);
            Assert.True(Board.Roads.Any(r => around.Contains(r.index)) || !Board.HasLotFor(cottage, default), "The tray would go on where no road is.");
            Assert.True(device.Do(new PlaceFromBuildingStorage(Land.HomeCity, offer.index, Cottage, 0, device.Now)));
        }
        while (Board.Roads.Any(r => around.Contains(r.index)));

        Assert.Single(FindWay(around));
    }

    [Fact]
    public void WhereAStreetLeadsOnOtherLotsAreOfferedFirst()
    {
        Assert.True(device.Do(new UnlockLandSubdivision(Land.HomeCity, ParcelsForSale.First().id)));
        var corner = Land.TileOf("village_corner");
        LayRoad([corner + new TileCoordinates(0, 1), corner + new TileCoordinates(0, 2), corner + new TileCoordinates(1, 2), corner + new TileCoordinates(2, 2)]);

        // It turns, and ends: land lies behind all three.
        HashSet<TileCoordinates> waysOn = [corner + new TileCoordinates(0, 3), corner + new TileCoordinates(-1, 2), corner + new TileCoordinates(3, 2)];
        var cottage = ProtoBuilding.Find(device.LocalBlob.ProtoDB, Cottage)!;
        Assert.All(Board.Roads, r => Assert.DoesNotContain(Board.FindOpenPlacementForBuilding(cottage, new Vector2(r.x, r.y)), waysOn));
    }

    /// <summary>Otherwise houses ring the land, and the only way in lies behind them.</summary>
    [Fact]
    public void NewLandStaysOpenWhereAStreetLeadsStraightIntoIt()
    {
        Assert.All(ParcelsForSale.Take(3), p => Assert.True(device.Do(new UnlockLandSubdivision(Land.HomeCity, p.id))));
        var cottage = ProtoBuilding.Find(device.LocalBlob.ProtoDB, Cottage)!;
        var corner = Land.TileOf("village_corner");
        LayRoad([corner + new TileCoordinates(0, 1), corner + new TileCoordinates(0, 2), corner + new TileCoordinates(1, 2), corner + new TileCoordinates(2, 2)]);
        for (var last = corner; Board.HasLotFor(cottage, last);)
        {
            last = Board.FindOpenPlacementForBuilding(cottage, new Vector2(last.x, last.y));
            Assert.True(device.Do(new PlaceFromBuildingStorage(Land.HomeCity, last.index, Cottage, 0, device.Now)));
        }

        MergeOften();
        Assert.All([new(0, 3), new(-1, 2), new(3, 2)], (TileCoordinates way) => Assert.True(Board.Get(corner + way)!.IsEmpty));
    }

    [Fact]
    public void WhoLooksAtLandWithoutARoadIsOfferedALotThatHasOne()
    {
        Assert.All(ParcelsForSale, p => Assert.True(device.Do(new UnlockLandSubdivision(Land.HomeCity, p.id))));
        var remote = Board.Empty.MaxBy(t => Board.Roads.Min(r => (r - t).sqrMagnitude));
        var lot = Around(Board.FindOpenPlacementForBuilding(ProtoBuilding.Find(device.LocalBlob.ProtoDB, Cottage), new Vector2(remote.x, remote.y)));
        Assert.Contains(Board.Roads, r => lot.Contains(r.index));
    }

    /// <summary>Otherwise he would place the two in turn.</summary>
    [Fact]
    public void NobodyIsAskedToStoreWhatIsWorthMoreWhileThereIsLandForARoad()
    {
        Assert.All(ParcelsForSale.Take(3), p => Assert.True(device.Do(new UnlockLandSubdivision(Land.HomeCity, p.id))));
        var tiles = device.LocalBlob.Cities[Land.HomeCity].TileDict;
        while (Board.FindFreeLots().Select(static t => t.index).FirstOrDefault(-1) is >= 0 and var lot)
        {
            tiles[lot] = new TileData(Cottage, lot);
        }

        var homes = Board.GetTilesByType(ZoneType.HOME).Concat(Board.GetTilesByType(ZoneType.SHOP)).ToArray();
        Array.ForEach(homes, i => tiles[i] = new TileData("BuildingHomeBasic_3", i));
        var cabin = ProtoBuilding.Find(device.LocalBlob.ProtoDB, "BuildingHomeTimber_2");
        Assert.True(Board.Get(Board.FindOpenPlacementForBuilding(cabin, Vector2.Zero))!.IsEmpty);

        tiles[homes[0]] = new TileData(Cottage, homes[0]);
        Assert.Equal(homes[0], Board.FindOpenPlacementForBuilding(cabin, Vector2.Zero).index);
    }

    /// <summary>Homes beside it send no guests.</summary>
    [Fact]
    public void AFactoryIsOfferedALotWithoutHomesAroundThoughOthersAreNearer()
    {
        Assert.All(ParcelsForSale.Take(3), p => Assert.True(device.Do(new UnlockLandSubdivision(Land.HomeCity, p.id))));
        var corner = Land.TileOf("village_corner");
        LayRoad(Enumerable.Range(1, 5).Select(i => corner + new TileCoordinates(0, i)));
        city.CityEconomy.RecalculateIfNeeded();
        var homes = Board.GetTilesByType(ZoneType.HOME);
        var home = new TileCoordinates(homes.MinBy(h => (new TileCoordinates(h) - corner).sqrMagnitude));
        var lot = Board.FindOpenPlacementForBuilding(ProtoBuilding.Find(device.LocalBlob.ProtoDB, "BuildingFactory_1"), new Vector2(home.x, home.y));
        Assert.Empty(Around(lot).Intersect(homes));
        Assert.Contains(Board.Roads, r => Around(lot).Contains(r.index));
        Assert.True((Board.FindOpenPlacementForBuilding(ProtoBuilding.Find(device.LocalBlob.ProtoDB, Cottage), new Vector2(home.x, home.y)) - home).sqrMagnitude < (lot - home).sqrMagnitude);
    }

    /// <summary>Also when no lot by a road is left but those that other land needs: then a small building makes way.</summary>
    [Fact]
    public void WhatAMergeOutOfTheStorageLeavesIsBuiltByARoad()
    {
        var cottage = ProtoBuilding.Find(device.LocalBlob.ProtoDB, Cottage)!;
        for (var merges = 0; merges < 14; merges++)
        {
            var partner = Board.GetTilesById(Cottage)!.First();
            var lot = city.BuildModeModel.FindLotToMerge(cottage, new TileCoordinates(partner))!.Value;
            city.BuildModeModel.Merge(lot.index, partner, [partner, lot.index], null, new TileData(Cottage, lot.index));
            var site = Assert.Single(Board.Data!, static t => t.Value.IsUnderConstruction);
            Assert.True(Board.HasRoad(new TileCoordinates(site.Key)), $"After {merges} merges there is none.");
            FinishSites();
        }
    }

    private static HashSet<int> Around(TileCoordinates tile) => [.. TileCoordinates.AllNeighbors.Select(step => (tile + step).index)];

    private void LayRoad(IEnumerable<TileCoordinates> way)
    {
        foreach (var tile in way)
        {
            city.BuildModeModel.Set(tile, new TileData(Buildings.Road, tile.index) { Rotation = -1 });
        }

        city.BuildModeModel.ApplyPlanning(null);
    }

    /// <summary>Where a place without a road was offered, one can still come afterwards.</summary>
    private TileCoordinates TakeEveryOffer(TileCoordinates last)
    {
        var cottage = ProtoBuilding.Find(device.LocalBlob.ProtoDB, Cottage)!;
        var waiting = new List<HashSet<int>>();
        while (Board.HasRoomFor(cottage))
        {
            last = Board.FindOpenPlacementForBuilding(cottage, new Vector2(last.x, last.y));
            Assert.True(Board.Get(last)!.IsEmpty);
            Assert.True(device.Do(new PlaceFromBuildingStorage(Land.HomeCity, last.index, Cottage, 0, device.Now)));
            if (Around(last) is var around && !Board.Roads.Any(r => around.Contains(r.index)))
            {
                waiting.Add(around);
            }
        }

        Assert.All(waiting, around => Assert.True(FindWay(around).Count > 0, "The game has built on the way to a home that waits for its road."));
        return last;
    }

    /// <summary>Merges pairs until nothing is left that can, and waits for the sites.</summary>
    private void MergeOften()
    {
        while (Board.FindMergeableBuildings(long.MaxValue).ToArray() is [var onto, var partner, ..])
        {
            Assert.True(device.Do(new MergeTiles(Land.HomeCity, Board.Get(onto)!.Id, partner, onto, [onto, partner], device.Now)));
        }

        FinishSites();
    }

    private void FinishSites()
    {
        device.Now += TimeSpan.FromDays(1);
        foreach (var (index, site) in Board.Data!.Where(static t => t.Value.IsUnderConstruction).ToArray())
        {
            Assert.True(device.Do(new PopConstruction(Land.HomeCity, index, site.Id, device.Now)));
        }
    }

    /// <summary>The shortest way for a road from those that are there to one of the tiles.</summary>
    private List<int> FindWay(HashSet<int> goal)
    {
        var from = Board.Roads.ToDictionary(static r => r.index, static r => r.index);
        var next = new Queue<int>(from.Keys);
        while (next.TryDequeue(out var tile))
        {
            if (goal.Contains(tile))
            {
                List<int> way = [];
                for (; from[tile] != tile; tile = from[tile])
                {
                    way.Add(tile);
                }

                way.Reverse();
                return way;
            }

            foreach (var neighbor in TileCoordinates.CardinalNeighborIndices.Select(s => tile + s))
            {
                if (Board.Get(neighbor)?.IsEmpty == true && Board.Land.IsUnlocked(neighbor) && from.TryAdd(neighbor, tile))
                {
                    next.Enqueue(neighbor);
                }
            }
        }

        return [];
    }
}
