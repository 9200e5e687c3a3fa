using System.Numerics;
using static Spirefold.ProtoStoreEntry;

namespace Spirefold;

/// <summary>What would raise the city's score: two buildings to merge, one in the storage, or a crate.</summary>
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

    /// <summary>The merge of two that brings most, of those that the player can pay now: one of them, the gain and the price; 0 when there is none.</summary>
    public static (int Tile, int Gain, int Price) FindBestPaidMerge() => FindMerges(Coins.GetAmount()).DefaultIfEmpty().MaxBy(static m => m.Gain);

    /// <summary>The building in the storage that brings most, less what would have to make way for it; null when none does.</summary>
    public static (ProtoBuilding Building, int Gain)? FindBestStored() => Blob.BuildingStorage.GetEntryGroups()
        .Select(static g => Database.GetDataByTypeAndId<ProtoBuilding>(g.BuildingId ?? ""))
        .Where(static b => b is { CityScore: > 0 })
        .OrderByDescending(static b => b!.CityScore)
        .Select(static b => ((ProtoBuilding, int Gain)?)(b!, b!.CityScore - CountLoss(b)))
        .FirstOrDefault(static s => s!.Value.Gain > 0);

    /// <summary>
    /// Of the crates that the player can pay now, the one that usually brings most of the missing score for each coin, if any brings so much; else the one that
    /// brings most: what it brings even without luck; 0 when there is none.
    /// </summary>
    public static (int Gain, int Price) FindBestCrate(int missing, int leastGain) => FindCrates(Coins.GetAmount())
        .OrderByDescending(c => c.Gain >= leastGain ? Math.Min(c.UsualGain, missing) / Math.Max(1, c.Price) : 0)
        .ThenByDescending(static c => c.UsualGain)
        .Select(static c => (c.Gain, c.Price))
        .FirstOrDefault();

    /// <summary>
    /// The merge or crate to save for: of those that the player can't pay yet and that bring so much, the one that brings most of the missing score for each
    /// coin that he lacks.
    /// </summary>
    public static (int Tile, ProtoLootPack? Crate, int Gain, int Price) FindWorthSaving(int missing, int leastGain)
    {
        var coins = Coins.GetAmount();
        return FindMerges(MostCoins).Select(static m => (m.Tile, Crate: (ProtoLootPack?)null, m.Gain, m.Price))
            .Concat(FindCrates(MostCoins).Select(static c => (Tile: 0, (ProtoLootPack?)c.Pack, c.Gain, c.Price)))
            .Where(s => s.Price > coins && s.Gain >= leastGain)
            .DefaultIfEmpty()
            .MaxBy(s => Math.Min(s.Gain, missing) / Math.Max(1d, s.Price - coins));
    }

    /// <summary>Until the city has earned what is missing of a price.</summary>
    public static TimeSpan GetWaitFor(long price) => price <= Coins.GetAmount() ? TimeSpan.Zero : TimeSpan.FromHours((double)(price - Coins.GetAmount()) / Math.Max(1, CoinsPerHour));

    private static TileCoordinates FindPlace(ProtoBuilding building) => Board.FindOpenPlacementForBuilding(building, Focus);

    /// <summary>One for each kind of building, near to where the player looks.</summary>
    private static IEnumerable<(int Tile, int Gain, int Price)> FindMerges(long mostCoins) => Board.FindMergeableBuildings(long.MaxValue)
        .OrderBy(static i => Vector2.DistanceSquared(Focus, new Vector2(new TileCoordinates(i).x, new TileCoordinates(i).y)))
        .Select(static i => (Tile: i, Id: Board.Get(i)!.Id!))
        .DistinctBy(static b => b.Id)
        .Select(static b => (b.Tile, Gain: MergeTiles.GetScoreGain(Database, b.Id, 2), Price: MergeTiles.GetMergeCost(Database, Blob, b.Id, 2)))
        .Where(m => m.Price <= mostCoins);

    /// <summary>Those for coins that can be bought at once, with what they bring without luck, and usually.</summary>
    private static IEnumerable<(ProtoLootPack Pack, int Gain, double UsualGain, int Price)> FindCrates(long mostCoins)
    {
        var now = ModelRoot.Instance.TimeContext.UtcNow;
        return from entry in StoreOffers.Of(SectionType.LootPacks)
               where entry is { CostCase: CostOneofCase.Currency, CostCurrencyId: PlayerBlob.CurrencyCoinId } && entry.CostCurrencyAmount <= mostCoins
               where StoreOffers.GetRest(entry, now) == TimeSpan.Zero
               let pack = Database.GetDataByTypeAndId<ProtoLootPack>(entry.GetLootPack() ?? "")
               where pack is not null
               let gains = CountGains(pack)
               select (pack, gains.Select(static g => g.Score).DefaultIfEmpty().Min(), gains.Sum(static g => g.Score * g.Chance / 100), (int)entry.CostCurrencyAmount);
    }

    /// <summary>What a crate can bring, each with its chance in percent.</summary>
    private static (int Score, double Chance)[] CountGains(ProtoLootPack pack)
    {
        var cards = LootOdds.CountCards(pack);
        return cards == 1 && LootOdds.FindNext(pack, Blob) is { } next
            ? [(ScoreOf(next.Id), 100)]
            : [.. LootOdds.Of(pack, Blob).Select(d => (cards * ScoreOf(d.Source.Id), d.Chance ?? 100))];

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
