using System.Numerics;
using Spirefold.Engine;
using static Spirefold.ProtoStoreEntry;

namespace Spirefold;

/// <summary>What would raise the city's score. One search serves all who ask within a moment: pages, cards, and the line over them.</summary>
internal sealed class ScoreOutlook
{
    private const float SecondsOfAMoment = 0.5f;

    // Of what is missing: a cottage is no help where thousands are.
    private const float GoodPart = 0.05f;

    private static readonly PerHost<ScoreOutlook?> newest = new();

    private readonly double madeAt = Clock.Game;
    private readonly ScoreStep[] merges = [.. FindMerges()];
    private readonly ScoreStep? stored = FindStored();
    private readonly (ScoreStep Step, double UsualGain)[] crates = [.. FindCrates()];

    public static ScoreOutlook Newest => newest.Value is { } known && Clock.Game - known.madeAt < SecondsOfAMoment ? known : newest.Value = new ScoreOutlook();

    /// <summary>All that the player can have one day: what the purse holds, if the city earns anything.</summary>
    public static long MostCoins => CoinsPerHour > 0 ? Coins.GetMaxAmount() ?? int.MaxValue : Coins.GetAmount();

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static CurrencyData Coins => Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);

    private static int CoinsPerHour => Board.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId).Value;

    private static Vector2 Focus => GameboardCameraSystem.Instance.FocusPoint.Value;

    /// <summary>Until the city has earned what is missing of a price.</summary>
    public static TimeSpan GetWaitFor(long price) => TimeSpan.FromHours((double)Math.Max(0, price - Coins.GetAmount()) / Math.Max(1, CoinsPerHour));

    /// <summary>What to do now for so much score, the first that fits; and what to save for, where that brings more.</summary>
    public (ScoreStep? Now, ScoreStep? Later) FindSteps(int missing)
    {
        var goodPart = Math.Max(1, (int)MathF.Ceiling(GoodPart * missing));
        ScoreStep[] payable = [.. new[] { merges.Where(CanPay).Append(stored).MaxBy(static s => s?.Gain), FindCrate(missing, goodPart) }.OfType<ScoreStep>()];
        var most = payable.Select(static s => s.Gain).DefaultIfEmpty().Max();
        var now = Array.Find(payable, s => s.Gain >= goodPart) ?? FindLand(payable);
        var later = most >= missing ? null : FindWorthSaving(missing, Math.Max(goodPart, most + 1)) ?? (now is null ? FindWorthSaving(missing, most + 1) : null);

        // Where no good part is to be had, now or later, the best of what can be done is one.
        now ??= later?.Gain >= goodPart ? null : payable.MaxBy(static s => s.Gain);
        return (now ?? (later is null ? new ScoreStep(StepKind.Ask, "", 0, 0, ShowCrates) : FindCoins()), later);
    }

    /// <summary>One for each kind of building, near to where the player looks.</summary>
    public static IEnumerable<ScoreStep> FindMerges() => Board.FindMergeableBuildings(long.MaxValue)
        .OrderBy(static i => Vector2.DistanceSquared(Focus, new Vector2(new TileCoordinates(i).x, new TileCoordinates(i).y)))
        .DistinctBy(static i => Board.Get(i)!.Id)
        .Select(static i => (Tile: i, Building: ProtoBuilding.Find(Database, Board.Get(i)!.Id)!))
        .Select(static b => new ScoreStep(
            StepKind.Merge,
            GameHelper.NameOf(b.Building.Name, 2),
            MergeTiles.GetScoreGain(Database, b.Building.id, 2),
            MergeTiles.GetMergeCost(Database, Blob, b.Building.id, 2),
            () => MergeController.MergeTile(b.Tile)));

    private static bool CanPay(ScoreStep step) => step.Price <= Coins.GetAmount();

    private static void ShowCrates() => StorePanelController.Show(null, SectionType.LootPacks, StorePanelController.OpenSource.ShopHud);

    /// <summary>New land waits, with something to put on it or no merge to do instead.</summary>
    private static ScoreStep? FindLand(ScoreStep[] payable) =>
        (Blob.BuildingStorage.GetEntryCount() > 0 || !Array.Exists(payable, static s => s.Kind == StepKind.Merge)) && Board.Land.FindOffer() is { } sign
            ? new(StepKind.Land, "", 0, 0, () => CameraMoves.ShowSign(sign))
            : null;

    private static ScoreStep? FindCoins() => CityStep.FindCoins() is { } earner ? new(StepKind.Coins, earner.Words, 0, 0, earner.Go) : null;

    /// <summary>The building in the storage that brings most, less what would have to make way for it; null when none does.</summary>
    private static ScoreStep? FindStored() => Blob.BuildingStorage.GetEntryGroups()
        .Select(static g => ProtoBuilding.Find(Database, g.BuildingId))
        .Where(static b => b is { CityScore: > 0 })
        .OrderByDescending(static b => b!.CityScore)
        .Select(static b => new ScoreStep(StepKind.Build, GameHelper.NameOf(b!.Name), b.CityScore - CountLoss(b), 0, () => MergeController.ShowStored(b.id)))
        .FirstOrDefault(static s => s.Gain > 0);

    /// <summary>Those for coins that can be bought at once, with what they usually bring.</summary>
    private static IEnumerable<(ScoreStep Step, double UsualGain)> FindCrates() =>
        from entry in StoreOffers.Of(SectionType.LootPacks)
        where entry is { CostCase: CostOneofCase.Currency, CostCurrencyId: PlayerBlob.CurrencyCoinId }
        where StoreOffers.GetRest(entry, ModelRoot.Instance.TimeContext.UtcNow) == TimeSpan.Zero
        let pack = Database.GetDataByTypeAndId<ProtoLootPack>(entry.GetLootPack() ?? "")
        where pack is not null
        let gains = CountGains(pack)
        let step = new ScoreStep(StepKind.Crate, GameHelper.NameOf(pack.Name), gains.Select(static g => g.Score).DefaultIfEmpty().Min(), (int)entry.CostCurrencyAmount, ShowCrates)
        select (step, gains.Sum(static g => g.Score * g.Chance / 100));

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

        var place = Board.FindOpenPlacementForBuilding(building, Focus);
        var tiles = Footprint.Of(building, rotation: 0).TilesFrom(place.index).Select(static t => t.Index).ToArray();
        return Array.TrueForAll(tiles, Board.CanMakeWay) ? tiles.Sum(static i => ProtoBuilding.Find(Database, Board.Get(i)!.Id)!.CityScore) : int.MaxValue;
    }

    /// <summary>
    /// Of the crates that the player can pay now, the one that usually brings most of the missing score for each coin, if any brings so much; else the one that
    /// brings most.
    /// </summary>
    private ScoreStep? FindCrate(int missing, int leastGain) => crates
        .Where(static c => CanPay(c.Step))
        .OrderByDescending(c => c.Step.Gain >= leastGain ? Math.Min(c.UsualGain, missing) / Math.Max(1, c.Step.Price) : 0)
        .ThenByDescending(static c => c.UsualGain)
        .FirstOrDefault().Step;

    /// <summary>
    /// The merge or crate to save for: of those that the player can't pay yet and that bring so much, the one that brings most of the missing score for each
    /// coin that he lacks.
    /// </summary>
    private ScoreStep? FindWorthSaving(int missing, int leastGain) => merges.Concat(crates.Select(static c => c.Step))
        .Where(s => !CanPay(s) && s.Price <= MostCoins && s.Gain >= leastGain)
        .MaxBy(s => Math.Min(s.Gain, missing) / (double)(s.Price - Coins.GetAmount()));
}
