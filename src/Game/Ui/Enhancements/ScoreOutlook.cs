using System.Numerics;
using Spirefold.Engine;
using static Spirefold.ProtoStoreEntry;

namespace Spirefold;

/// <summary>What would raise the city's score. One search serves all who ask within a moment: pages, cards, and the line over them.</summary>
internal sealed class ScoreOutlook
{
    private const float SecondsOfAMoment = 0.5f;

    // More at once are a plan, not a step.
    private const int MostCrates = 3;

    private static readonly PerHost<ScoreOutlook?> newest = new();

    private readonly double madeAt = Clock.Game;

    // The HUD asks before the city is there.
    private readonly ScoreStep[] ways = Board.City.Value is null ? [] : [.. FindMerges(), .. FindStored(), .. FindCrates()];

    public static ScoreOutlook Newest => newest.Value is { } known && Clock.Game - known.madeAt < SecondsOfAMoment ? known : newest.Value = new ScoreOutlook();

    /// <summary>All that the player can have one day: what the purse holds, if the city earns anything.</summary>
    public static long MostCoins => CoinsPerHour > 0 ? Coins.GetMaxAmount() ?? int.MaxValue : Coins.GetAmount();

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static CurrencyData Coins => Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId);

    private static int CoinsPerHour => Board.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId).Value;

    private static Vector2 Focus => GameboardCameraSystem.Instance.FocusPoint.Value;

    /// <summary>Until the city has earned what is missing of a price.</summary>
    public static TimeSpan GetWaitFor(long price) => TimeSpan.FromHours((double)Math.Max(0, price - Coins.GetAmount()) / Math.Max(1, CoinsPerHour));

    /// <summary>Of what can be paid now; null when nothing brings any score.</summary>
    public ScoreStep? FindBest(int missing) => ScoreStep.Choose(ways.Where(CanPay), missing);

    /// <summary>What to do now for so much score, and what to save for, where that brings more.</summary>
    public (ScoreStep Now, ScoreStep? Later) FindSteps(int missing)
    {
        var best = FindBest(missing);
        var later = best?.Gain >= missing ? null : ScoreStep.Choose(ways.Where(w => !CanPay(w) && w.Price <= MostCoins && w.Gain > (best?.Gain ?? 0)), missing);
        return (TakeTurns(best, later, missing).First(static s => s is not null)!, later);
    }

    /// <summary>The merge that can be paid and helps; null when there is none.</summary>
    public ScoreStep? FindMerge(int missing) => ScoreStep.Choose(ways.Where(w => w.Kind == StepKind.Merge && w.Helps(missing) && CanPay(w)), missing);

    /// <summary>The first that isn't null is shown, and those after it aren't looked for.</summary>
    private static IEnumerable<ScoreStep?> TakeTurns(ScoreStep? best, ScoreStep? later, int missing)
    {
        var help = best?.Helps(missing) == true ? best : null;
        var lacksCoins = later is not null && (best is null || later.Helps(missing));

        yield return help;
        yield return FindLand();
        yield return lacksCoins ? FindCoins() : null;

        // A little is more than nothing.
        yield return best;
        yield return new(StepKind.Ask, "", 0, 0, ShowCrates);
    }

    private static bool CanPay(ScoreStep way) => way.Price <= Coins.GetAmount();

    /// <summary>One for each kind of building, near to where the player looks.</summary>
    private static IEnumerable<ScoreStep> FindMerges() =>
        from tile in Board.FindMergeableBuildings(long.MaxValue)
            .OrderBy(static i => Vector2.DistanceSquared(Focus, new Vector2(new TileCoordinates(i).x, new TileCoordinates(i).y)))
            .DistinctBy(static i => Board.Get(i)!.Id)
        let building = ProtoBuilding.Find(Database, Board.Get(tile)!.Id)!
        select new ScoreStep(
            StepKind.Merge,
            GameHelper.NameOf(building.Name, 2),
            MergeTiles.GetScoreGain(Database, building.id, 2),
            MergeTiles.GetMergeCost(Database, Blob, building.id, 2),
            () => MergeController.MergeTile(tile)) { Look = () => MergeController.ShowPartners(tile) };

    /// <summary>The building in the storage that brings most, less what would have to make way for it.</summary>
    private static IEnumerable<ScoreStep> FindStored() => Blob.BuildingStorage.GetEntryGroups()
        .Select(static g => ProtoBuilding.Find(Database, g.BuildingId))
        .OfType<ProtoBuilding>()
        .OrderByDescending(static b => b.CityScore)
        .Select(static b => new ScoreStep(StepKind.Build, GameHelper.NameOf(b.Name), b.CityScore - CountLoss(b), 0, () => MergeController.ShowStored(b.id)))
        .Where(static s => s.Gain > 0)
        .Take(1);

    private static int CountLoss(ProtoBuilding building)
    {
        if (Board.HasRoomFor(building))
        {
            return 0;
        }

        if (MergeTiles.CanMerge(Database, building.id) && building.Level(Database) == 0)
        {
            // What makes way brings as much, and the search for it is long.
            return int.MaxValue;
        }

        var place = Board.FindOpenPlacementForBuilding(building, Focus);
        var tiles = Footprint.Of(building, rotation: 0).TilesFrom(place.index).Select(static t => t.Index).ToArray();
        return Array.TrueForAll(tiles, Board.CanMakeWay) ? tiles.Sum(static i => ProtoBuilding.Find(Database, Board.Get(i)!.Id)!.CityScore) : int.MaxValue;
    }

    /// <summary>In a full town a small house makes way for each of them.</summary>
    private static int CountLoss(int buildings) => Board.HasFreeLots(buildings) ? 0 : buildings * ProtoBuilding.GetCake(Database, ZoneType.HOME, 0)!.CityScore;

    /// <summary>Those for coins that can be bought at once, by the least that they bring.</summary>
    private static IEnumerable<ScoreStep> FindCrates() =>
        from entry in StoreOffers.Of(SectionType.LootPacks)
        where entry is { CostCase: CostOneofCase.Currency, CostCurrencyId: PlayerBlob.CurrencyCoinId }
        where StoreOffers.GetRest(entry, ModelRoot.Instance.TimeContext.UtcNow) == TimeSpan.Zero
        let pack = Database.GetDataByTypeAndId<ProtoLootPack>(entry.GetLootPack() ?? "")
        where pack is not null
        let cards = LootOdds.CountCards(pack)
        let least = LootOdds.Of(pack, Blob).Select(static d => ScoreOf(d.Source.Id)).DefaultIfEmpty().Min()
        let first = LootOdds.FindNext(pack, Blob) is { } next ? ScoreOf(next.Id) : least
        from number in Enumerable.Range(1, MostCrates)
        select new ScoreStep(StepKind.Crate, GameHelper.NameOf(pack.Name, number), first + (((number * cards) - 1) * least) - CountLoss(number * cards), number * entry.CostCurrencyAmount, ShowCrates) { Number = number };

    private static int ScoreOf(string? building) => ProtoBuilding.Find(Database, building)?.CityScore ?? 0;

    private static void ShowCrates() => StorePanelController.Show(null, SectionType.LootPacks, StorePanelController.OpenSource.ShopHud);

    /// <summary>New land waits, and something to put on it.</summary>
    private static ScoreStep? FindLand() =>
        Blob.BuildingStorage.GetEntryCount() > 0 && Board.Land.FindOffer() is { } sign ? new(StepKind.Land, "", 0, 0, () => CameraMoves.ShowSign(sign)) : null;

    private static ScoreStep? FindCoins() => CityStep.FindCoins() is { } earner ? new(StepKind.Coins, earner.Words, 0, 0, earner.Go) : null;
}
