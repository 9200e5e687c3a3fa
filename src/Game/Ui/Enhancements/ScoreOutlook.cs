using System.Numerics;
using Spirefold.Engine;
using static Spirefold.ProtoStoreEntry;

namespace Spirefold;

/// <summary>What would raise the city's score. One search serves all who ask within a moment: pages, cards, and the line over them.</summary>
internal sealed class ScoreOutlook
{
    private const float SecondsOfAMoment = 0.5f;

    /// <summary>So long the player rather waits for the best step than that he takes another one.</summary>
    public const double HoursOfPatience = 1;

    // So much of the city's work is worth a press less.
    private const double HoursPerPress = 0.25;

    // Who would have to do more rather saves for something larger.
    private const int MostSteps = 10;

    private const double HoursOfAYear = 365 * 24;

    // What brings as much as these helps always. Less is no start where thousands are missing.
    private const int ManyCottages = 100;

    // Of what something brings. Nobody counts the cottage that makes way for a tower.
    private const float NoLoss = 0.01f;

    // The store opens, the crate too, and both close. Then each building has to be placed.
    private const int PressesToBuy = 4;
    private const int PressesToBuild = 2;

    // Kinds of buildings. The search for a place is long, and the others come after them.
    private const int MostStored = 2;

    private const int Two = 2;
    private const int Five = 5;

    private static readonly PerHost<ScoreOutlook?> newest = new();

    private readonly double madeAt = Clock.Game;
    private readonly (int, int) madeFor = Now;
    private readonly List<ScoreStep> ways = [];

    // What there is to do it with: buildings by their ids, in the city, in the storage, and where five stand side by side.
    private readonly Dictionary<string, int> things = [];

    // The building that makes way in a full town.
    private readonly int smallest = ProtoBuilding.GetCake(Database, ZoneType.HOME, 0)!.CityScore;
    private readonly Dictionary<int, int> losses = [];

    private ScoreOutlook()
    {
        // The HUD asks before the city is there.
        if (Board.City.Value is not null)
        {
            AddMerges();
            AddStored();
            ways.AddRange(FindCrates());
            ways.RemoveAll(static w => w.Gain <= 0 || w.Price > MostCoins);
        }
    }

    public static ScoreOutlook Newest =>
        newest.Value is { } known && Clock.Game - known.madeAt < SecondsOfAMoment && known.madeFor == Now ? known : newest.Value = new ScoreOutlook();

    /// <summary>All that the player can have one day: what the purse holds, if the city earns anything.</summary>
    public static long MostCoins => CoinsPerHour > 0 ? Coins.GetMaxAmount() ?? int.MaxValue : Coins.GetAmount();

    // Whoever has just merged or bought something reads what comes after that.
    private static (int Score, int Stored) Now => (Blob.CityScore.Value, Blob.BuildingStorage.GetEntryCount());

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static CurrencyData Coins => Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId);

    private static int CoinsPerHour => Board.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId).Value;

    private static IEnumerable<BuildingStorageEntryGroup> BestStored => Blob.BuildingStorage.GetEntryGroups().OrderByDescending(static g => ScoreOf(g.BuildingId)).Take(MostStored);

    private static Vector2 Focus => GameboardCameraSystem.Instance.FocusPoint.Value;

    /// <summary>Until the city has earned what is missing of a price.</summary>
    public static TimeSpan GetWaitFor(double price) => TimeSpan.FromHours(Math.Clamp((price - Coins.GetAmount()) / Math.Max(1, CoinsPerHour), 0, HoursOfAYear));

    /// <summary>With the coins that the player has.</summary>
    public ScorePlan FindPlan(int missing) => MakePlan(ways, missing, Coins.GetAmount());

    /// <summary>How the player gets so much score, now or with the time.</summary>
    public ScoreAdvice FindAdvice(int missing)
    {
        if (FindPlan(missing) is { IsEnough: true } plan)
        {
            return new(plan.Steps.FirstOrDefault(), plan.Steps.Count);
        }

        // A single one has to be worth it. Many small merges are none on the way to something far.
        var coins = Coins.GetAmount();
        var helps = ways.FindAll(w => w.Gain >= Math.Min(missing / MostSteps, smallest * ManyCottages));

        // Who can soon have the best doesn't spend his coins on less. Otherwise he saves for what comes first.
        var best = FindBest(helps, long.MaxValue);
        var isNear = best is not null && GetWaitFor(best.Price).TotalHours <= HoursOfPatience;
        var now = FindBest(helps, isNear && best!.Price > coins ? 0 : coins);

        // What costs nothing comes first: it earns for all the rest. Only the last step doesn't wait for it.
        var stored = isNear && best!.Gain >= missing ? null : ways.Where(static w => w.HasLot).MaxBy(static w => w.Gain) ?? FindHouses();
        if ((now?.Price > 0 ? stored ?? now : now ?? stored) is { } first)
        {
            return new(first);
        }

        var later = isNear ? best : helps.Select(static s => s.Price).Order().Select(price => FindBest(helps, price)).FirstOrDefault(static s => s is not null);
        var last = later is null ? FindBest(ways, coins) ?? new(StepKind.Ask, static () => "", 0, 0, ShowCrates) : null;
        return new(FindLand() ?? FindCoins(later) ?? last, Later: later);

        ScoreStep? FindBest(IReadOnlyList<ScoreStep> among, long most) => MakePlan(among, missing, most, mostSteps: 1).Steps.FirstOrDefault();
    }

    private ScorePlan MakePlan(IReadOnlyList<ScoreStep> among, int missing, long coins, int mostSteps = MostSteps) =>
        ScorePlan.Make(among, things, missing, coins, HoursPerPress * CoinsPerHour, mostSteps);

    /// <summary>Near to where the player looks; also of kinds that only come of other merges, or out of the storage.</summary>
    private void AddMerges()
    {
        var tiles = Board.FindMergeableBuildings(long.MaxValue)
            .OrderBy(static i => Vector2.DistanceSquared(Focus, new Vector2(new TileCoordinates(i).x, new TileCoordinates(i).y)))
            .ToLookup(static i => Board.Get(i)!.Id!);
        foreach (var kind in tiles.Select(static k => k.Key).Concat(BestStored.Select(static g => g.BuildingId)))
        {
            for (var building = ProtoBuilding.Find(Database, kind); building is not null && MergeTiles.CanMerge(Database, building.id) && !things.ContainsKey(building.id); building = building.GetUpgradeTo(Database))
            {
                int[] own = [.. tiles[building.id]];
                var left = own.ToHashSet();
                var groups = own.Where(left.Contains).Select(i => MergeTargetPicks.TakeGroup(i, left)).Where(static g => g.Count >= Five).ToArray();
                things[building.id] = own.Length > 0 ? own.Length : Math.Min(1, Board.GetExactZoneCount(building.id));
                ways.Add(Merge(building, Two, own.FirstOrDefault()));
                if (groups.Length > 0)
                {
                    things[GroupOf(building)] = groups.Sum(static g => g.Count / Five);
                    ways.Add(Merge(building, Five, groups[0][0]));
                }
            }
        }
    }

    private static string GroupOf(ProtoBuilding building) => $"{building.id} side by side";

    private static ScoreStep Merge(ProtoBuilding building, int number, int tile)
    {
        var risen = MergeTiles.CountRisen(number);
        return new(
            StepKind.Merge,
            () => GameHelper.NameOf(building.Name, number),
            MergeTiles.GetScoreGain(Database, building.id, number),
            MergeTiles.GetMergeCost(Database, Blob, building.id, number),
            () => MergeController.MergeTile(tile, number))
        {
            Look = () => MergeController.ShowPartners(tile),
            Changes =
            [
                (building.id, -number),
                (building.ConstructionData.UpgradeTo!, risen),
                (ProtoBuilding.GetCake(Database, building.ZoneData!.Type, 0)!.id, number - risen),
                .. number == Five ? [(GroupOf(building), -1)] : ((string, int)[])[],
            ],
        };
    }

    /// <summary>Less what would have to make way.</summary>
    private void AddStored()
    {
        foreach (var stored in BestStored)
        {
            if (ProtoBuilding.Find(Database, stored.BuildingId) is not { } building)
            {
                continue;
            }

            // For small houses it is enough to know whether any lot is free.
            var hasLot = building.CityScore > smallest && Board.HasLotFor(building);
            if (Less(building.CityScore, hasLot ? 0 : CountLoss(building)) is > 0 and var gain)
            {
                // There may be a lot for one more cottage, but hardly for all.
                var inStorage = $"{building.id} in the storage";
                things[inStorage] = gain > smallest ? stored.Entries.Count : 1;
                ways.Add(new(StepKind.Build, () => GameHelper.NameOf(building.Name), gain, 0, () => MergeController.ShowStored(building.id))
                {
                    HasLot = hasLot,
                    Presses = PressesToBuild,
                    Changes = [(inStorage, -1), (building.id, 1)],
                });
            }
        }
    }

    /// <summary>For a small house, or a building that finds no free lot.</summary>
    private int CountLoss(ProtoBuilding building)
    {
        if (Footprint.Of(building, rotation: 0).IsSingleTile)
        {
            return CountLoss(1);
        }

        // On free land it would wait for a road.
        var place = Board.FindOpenPlacementForBuilding(building, Focus);
        var tiles = Footprint.Of(building, rotation: 0).TilesFrom(place.index).Select(static t => t.Index).ToArray();
        return Array.TrueForAll(tiles, Board.CanMakeWay) && tiles.Sum(static i => ProtoBuilding.Find(Database, Board.Get(i)!.Id)!.CityScore) is > 0 and var loss ? loss : int.MaxValue;
    }

    /// <summary>In a full town a small house makes way for each of them.</summary>
    private int CountLoss(int buildings)
    {
        if (!losses.TryGetValue(buildings, out var loss))
        {
            losses[buildings] = loss = Board.HasFreeLots(buildings) ? 0 : buildings * smallest;
        }

        return loss;
    }

    /// <summary>Those for coins that can be bought at once, by the least that they bring.</summary>
    private IEnumerable<ScoreStep> FindCrates() =>
        from entry in StoreOffers.Of(SectionType.LootPacks)
        where entry is { CostCase: CostOneofCase.Currency, CostCurrencyId: PlayerBlob.CurrencyCoinId }
        where StoreOffers.GetRest(entry, ModelRoot.Instance.TimeContext.UtcNow) == TimeSpan.Zero
        let pack = Database.GetDataByTypeAndId<ProtoLootPack>(entry.GetLootPack() ?? "")
        where pack is not null
        let cards = LootOdds.CountCards(pack)
        let least = LootOdds.Of(pack, Blob).Select(static d => ScoreOf(d.Source.Id)).DefaultIfEmpty().Min()
        let first = LootOdds.FindNext(pack, Blob) is { } known ? ScoreOf(known.Id) : least
        let loss = CountLoss(cards)
        let gain = Less(first + ((cards - 1) * least), loss)
        let next = Less(cards * least, loss)
        where next > 0
        select new ScoreStep(StepKind.Crate, () => GameHelper.NameOf(pack.Name), gain, entry.CostCurrencyAmount, ShowCrates) { NextGain = next, Presses = PressesToBuy + (cards * PressesToBuild) };

    private static int Less(int score, int loss) => loss > NoLoss * score ? score - loss : score;

    private static int ScoreOf(string? building) => ProtoBuilding.Find(Database, building)?.CityScore ?? 0;

    private static void ShowCrates() => StorePanelController.Show(null, SectionType.LootPacks, StorePanelController.OpenSource.ShopHud);

    /// <summary>New land waits, and something to put on it.</summary>
    private static ScoreStep? FindLand() =>
        Blob.BuildingStorage.GetEntryCount() > 0 && Board.Land.FindOffer() is { } sign ? new(StepKind.Land, static () => "", 0, 0, () => CameraMoves.ShowSign(sign)) : null;

    private static ScoreStep? FindHouses() => StorageOutlook.Find() is { } houses ? new(StepKind.House, () => houses.Words, 0, 0, houses.Place) : null;

    /// <summary>Who pays a good part of what is missing for it.</summary>
    private static ScoreStep? FindCoins(ScoreStep? later) => later is not null && CityStep.FindCoins(later.Price - Coins.GetAmount()) is { } earner ? new(StepKind.Coins, () => earner.Words, 0, 0, earner.Go) : null;
}
