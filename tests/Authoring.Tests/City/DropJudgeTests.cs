using Spirefold.Authoring.Play;
using Spirefold.Engine;

namespace Spirefold.Authoring.City;

/// <summary>What it means to drop a cottage, in a played city without a scene.</summary>
public sealed class DropJudgeTests : IDisposable
{
    private const string Cottage = "BuildingHomeBasic_1";

    private static readonly DateTimeOffset Now = new(2026, 4, 1, 12, 0, 0, TimeSpan.Zero);

    private readonly HeadlessHost engine = new();
    private readonly ProtoDatabase database = GameData.Read();
    private readonly PracticeDevice device;
    private readonly GameboardModel board;

    public DropJudgeTests()
    {
        device = new PracticeDevice(database, Now, PlayedCity.Read(PlayedCity.Day4));
        board = new CitySystems(database, device).GameboardModel;
        board.Start();
    }

    public void Dispose() => engine.Dispose();

    [Fact]
    public void EachPlaceHasOneVerdict()
    {
        var tiles = device.LocalBlob.Cities[Land.HomeCity].TileDict;
        var lots = board.All().Where(t => board.Land.IsUnlocked(t.Key) && IsLot(t.Value)).Select(static t => new TileCoordinates(t.Key)).ToArray();
        var byRoad = lots.Where(IsByRoad).Take(5).ToArray();
        var (home, like, shop, site, free) = (byRoad[0], byRoad[1], byRoad[2], byRoad[3], byRoad[4]);
        var remote = lots.First(t => !IsByRoad(t));
        Put(home, Cottage);
        Put(like, Cottage);
        Put(shop, "BuildingShop_1");
        Put(site, Cottage).ConstructionTime = Now.AddHours(1);
        Put(free, TileData.EmptyId);
        Put(remote, TileData.EmptyId);
        var road = board.Roads.First();
        var forSale = board.Empty.First(t => !board.Land.IsUnlocked(t) && board.Land.GetSubdivision(t)!.LandType == SubdivisionType.LockedCityScore);

        Assert.Equal(DropVerdict.Merges, Judge(like, home));
        Assert.Equal(DropVerdict.Swaps, Judge(shop, home));
        Assert.Equal(DropVerdict.SiteIsHere, Judge(site, home));
        Assert.Equal(DropVerdict.Stands, Judge(free, home));
        Assert.Equal(DropVerdict.NoRoomHere, Judge(road, home));
        Assert.Equal(DropVerdict.NotYourLand, Judge(forSale, home));
        Assert.True(Judge(remote, home) == DropVerdict.NoRoadHere || Judge(remote, home) == DropVerdict.NoRoadAnywhere);

        // A new one waits for the player's word, and others can make way for it.
        Assert.Equal(DropVerdict.PlaceItFirst, Judge(like, null));
        Assert.Equal(DropVerdict.SiteIsHere, Judge(site, null));
        Assert.True(Judge(shop, null).Offers(DropTools.Clear));
        Assert.True(Judge(free, null).Offers(DropTools.Confirm));
        Assert.False(Judge(road, null).Offers(DropTools.Confirm | DropTools.Clear));

        // One out of the storage merges in a full town, too, as long as a small one can make way. The player is asked about any that the merge doesn't build anew.
        Assert.Equal(DropVerdict.NoLotToMerge, Judge(like, null, isStored: true));
        Assert.Equal(DropVerdict.MergesAndStores, Judge(like, null, isStored: true, lot: shop));
        Assert.Equal(DropVerdict.MergesAndRenews, Judge(like, null, isStored: true, lot: home));
        Assert.Equal(DropVerdict.Merges, Judge(like, null, isStored: true, lot: free));

        var coins = device.LocalBlob.Wallet.GetCurrency(Currencies.Coin);
        coins.LoadData(0, 0, 0);
        Assert.Equal(DropVerdict.CoinsShort, Judge(like, home));

        TileData Put(TileCoordinates place, string id) => tiles[place.index] = new TileData(id, place.index);
    }

    /// <summary>He would lose his pay.</summary>
    [Fact]
    public void NothingMakesWayWhereAHeroWorks()
    {
        var cottage = ProtoBuilding.Find(database, Cottage)!;
        var smallest = board.FindSmallest(cottage, default)!.Value;
        device.LocalBlob.CitizenActions.Add(new CitizenActionData { Tile = smallest.index });
        Assert.False(board.CanMakeWay(smallest.index));
        Assert.NotEqual(smallest, board.FindSmallest(cottage, default)!.Value);
    }

    /// <summary>They would merge with the one that comes, for the price that the player was told.</summary>
    [Fact]
    public void OfFourThatStandSideBySideNoneMakesWay()
    {
        var tiles = device.LocalBlob.Cities[Land.HomeCity].TileDict;
        var lots = board.Buildings.Where(i => board.Land.IsUnlocked(i) && IsLot(board.Get(i)!) && IsByRoad(new TileCoordinates(i))).ToHashSet();
        var four = lots.Select(static i => TileCoordinates.Area(i, 2, 2).ToArray()).First(lots.IsSupersetOf);
        var other = lots.MaxBy(i => (new TileCoordinates(i) - new TileCoordinates(four[0])).sqrMagnitude);
        foreach (var lot in lots)
        {
            tiles[lot] = new TileData(lot == other || four.Contains(lot) ? Cottage : "BuildingShop_1", lot);
        }

        Assert.Equal(other, board.FindSmallest(ProtoBuilding.Find(database, Cottage)!, new TileCoordinates(four[0]))!.Value.index);
    }

    private bool IsLot(TileData tile) => tile.ZoneType(database) is not (ZoneType.ROAD or ZoneType.HOLE) && Footprint.Of(ProtoBuilding.Find(database, tile.Id)!, tile.Rotation).IsSingleTile;

    private bool IsByRoad(TileCoordinates tile) => TileCoordinates.AllNeighbors.Any(n => board.Roads.Contains(tile + n));

    private DropVerdict Judge(TileCoordinates place, TileCoordinates? home, bool isStored = false, TileCoordinates? lot = null)
    {
        var group = new MergeGroup(board);
        if ((home ?? lot) is { } from)
        {
            group.Find(from.index, place, isStored ? Cottage : null);
        }

        var held = new HeldBuilding(ProtoBuilding.Find(database, Cottage)!, Rotation: 0, place, home?.index, isStored, new HashSet<int>());
        return new DropJudge(board).Judge(held, group, isCarried: false).Verdict;
    }
}
