using System.Numerics;
using static Spirefold.ProtoStoreEntry;

namespace Spirefold;

/// <summary>What would raise the city's score most: two buildings to merge, one in the storage, or one out of a crate.</summary>
internal static class ScoreOutlook
{
    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static CurrencyData Coins => Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);

    private static int CoinsPerHour => Board.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId).Value;

    /// <summary>All that the player can have one day: what the purse holds, if the city earns anything.</summary>
    public static long MostCoins => CoinsPerHour > 0 ? Coins.GetMaxAmount() ?? int.MaxValue : Coins.GetAmount();

    private static Vector2 Focus => GameboardCameraSystem.Instance.FocusPoint.Value;

    /// <summary>The merge of two that brings most, of those that the player can pay now.</summary>
    public static (int Tile, int Gain, int Price) FindBestPaidMerge() => FindBestMerge(Coins.GetAmount());

    /// <summary>The merge of two that brings most, of those up to a price: one of them, the gain and the price; 0 when there is none.</summary>
    public static (int Tile, int Gain, int Price) FindBestMerge(long mostCoins) => Board.FindMergeableBuildings(long.MaxValue)
        .OrderBy(static i => Vector2.DistanceSquared(Focus, new Vector2(new TileCoordinates(i).x, new TileCoordinates(i).y)))
        .Select(static i => (Tile: i, Id: Board.Get(i)!.Id!))
        .DistinctBy(static b => b.Id)
        .Select(static b => (b.Tile, Gain: MergeTiles.GetScoreGain(Database, b.Id, 2), Price: MergeTiles.GetMergeCost(Database, Blob, b.Id, 2)))
        .Where(m => m.Price <= mostCoins)
        .DefaultIfEmpty()
        .MaxBy(static m => m.Gain);

    /// <summary>The building in the storage that brings most, less what would have to make way for it; null when none does.</summary>
    public static (ProtoBuilding Building, int Gain)? FindBestStored() => Blob.BuildingStorage.GetEntryGroups()
        .Select(static g => Database.GetDataByTypeAndId<ProtoBuilding>(g.BuildingId ?? ""))
        .Where(static b => b is { CityScore: > 0 })
        .OrderByDescending(static b => b!.CityScore)
        .Select(static b => ((ProtoBuilding, int Gain)?)(b!, b!.CityScore - CountLoss(b)))
        .FirstOrDefault(static s => s!.Value.Gain > 0);

    /// <summary>The crate for coins whose building usually brings most: what it brings even without luck, and the price; 0 when none can be paid now.</summary>
    public static (int Gain, int Price) FindBestCrate() => FindCrates(TimeSpan.Zero)
        .OrderByDescending(static c => c.UsualGain)
        .Select(static c => (c.Gain, c.Price))
        .FirstOrDefault();

    /// <summary>The first crate that can be bought again, or paid, of those that bring so much; 0 when there is none.</summary>
    public static (int Gain, TimeSpan Wait) FindNextCrate(int leastGain) => FindCrates(TimeSpan.MaxValue)
        .Where(c => c.Gain >= leastGain)
        .Select(static c => (c.Gain, c.Wait))
        .DefaultIfEmpty()
        .MinBy(static c => c.Wait);

    /// <summary>Until the city has earned what is missing of a price.</summary>
    public static TimeSpan GetWaitFor(long price) => price <= Coins.GetAmount() ? TimeSpan.Zero : TimeSpan.FromHours((double)(price - Coins.GetAmount()) / Math.Max(1, CoinsPerHour));

    private static TileCoordinates FindPlace(ProtoBuilding building) => Board.FindOpenPlacementForBuilding(building, Focus);

    private static IEnumerable<(int Gain, double UsualGain, int Price, TimeSpan Wait)> FindCrates(TimeSpan longestWait)
    {
        var (now, mostCoins) = (ModelRoot.Instance.TimeContext.UtcNow, MostCoins);
        return from entry in StoreOffers.Of(SectionType.LootPacks)
               where entry is { CostCase: CostOneofCase.Currency, CostCurrencyId: PlayerBlob.CurrencyCoinId } && entry.CostCurrencyAmount <= mostCoins
               let wait = new[] { StoreOffers.GetRest(entry, now), GetWaitFor(entry.CostCurrencyAmount) }.Max()
               where wait <= longestWait
               let gains = CountGains(Database.GetDataByTypeAndId<ProtoLootPack>(entry.GetLootPack() ?? ""))
               select (gains.Select(static g => g.Score).DefaultIfEmpty().Min(), gains.Sum(static g => g.Score * g.Chance / 100), (int)entry.CostCurrencyAmount, wait);
    }

    /// <summary>What a crate can bring, each with its chance in percent.</summary>
    private static (int Score, double Chance)[] CountGains(ProtoLootPack? pack)
    {
        return pack is null ? []
            : LootOdds.FindNext(pack, Blob) is { } next ? [(ScoreOf(next.Id), 100)]
            : [.. LootOdds.Of(pack, Blob).Select(static d => (ScoreOf(d.Source.Id), d.Chance ?? 100))];

        static int ScoreOf(string? building) => ProtoBuilding.Find(Database, building)?.CityScore ?? 0;
    }

    private static int CountLoss(ProtoBuilding building)
    {
        if (Board.HasRoomFor(building))
        {
            return 0;
        }

        var tiles = Footprint.Of(building, rotation: 0).TilesFrom(FindPlace(building).index).Select(static t => t.Index).ToArray();
        return Array.TrueForAll(tiles, Board.CanMakeWay) ? tiles.Sum(static i => ProtoBuilding.Find(Database, Board.Get(i)!.Id)!.CityScore) : int.MaxValue;
    }
}
