using Plugins.Game.GrantHelpers;
using static Spirefold.ProjectMonitoringSystem;

namespace Spirefold;

/// <summary>What can be done in a city, mostly for a player who has done all quests.</summary>
/// <param name="Words">What the player reads.</param>
/// <param name="Go">Leads there.</param>
/// <param name="Way">How much of it is done, up to 1.</param>
internal sealed record CityStep(string Words, Action Go, float Way = 0)
{
    // Of the way from one title to the next.
    private const float NearTitle = 0.8f;

    // Of what is missing: less is not worth the way.
    private const float GoodPart = 0.1f;

    // The same of what costs nothing but room.
    private const float SmallPart = 0.02f;

    // With room for fewer it isn't worth a visit to the storage.
    private const int FewLots = 3;

    private static readonly TextName CompleteProject = new("Dialogs", "StepProject");
    private static readonly TextName TakeLand = new("Dialogs", "StepLand");
    private static readonly TextName TakeTitle = new("Dialogs", "StepNewTitle");
    private static readonly TextName ReachTitle = new("Dialogs", "StepTitle");
    private static readonly TextName PlaceStored = new("Dialogs", "StepStored");
    private static readonly TextName WinScore = new("Dialogs", "StepScore");
    private static readonly TextName MergeTwo = new("Dialogs", "StepMerge");
    private static readonly TextName BuyCrate = new("Dialogs", "StepCrate");
    private static readonly TextName TakeReward = new("Dialogs", "StepSeason");
    private static readonly TextName MeetHero = new("Dialogs", "StepHero");
    private static readonly TextName PlayGame = new("Dialogs", "StepGame");
    private static readonly TextName SeasonPays = new("Dialogs", "CoinsOfSeason");
    private static readonly TextName HeroPays = new("Dialogs", "CoinsOfHero");
    private static readonly TextName GamePays = new("Dialogs", "CoinsOfGame");

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static IEnumerable<Citizen> WaitingHeroes => ModelRoot.Instance.CitySim.Heroes.Where(static h => h is { IsReady: true, View: CitizenViewModel });

    private static IEnumerable<ProjectState> WaitingForScore => ProjectMonitoringSystem.Instance.Projects.Values
        .Where(static p => p is { Project: not null, MeetsCityScoreRequirement: false, State: not ProjectScheduleState.LOCKED });

    /// <summary>Of the next project or parcel that the city is too small for.</summary>
    private static int ScoreToNextGoal
    {
        get
        {
            var score = CityScoreMonitoringSystem.Instance.CityScore.Value;
            var goals = WaitingForScore.Select(static p => p.Project!.CityScore).Concat(Board.Land.GetActiveSignSubdivisions().Select(static p => p.UnlockAmount));
            return goals.Where(g => g > score).DefaultIfEmpty(score + 1).Min() - score;
        }
    }

    /// <summary>The first that there is; null when nothing waits. What has to be waited for comes last.</summary>
    public static CityStep? Find() =>
        FindComplete() ?? FindLand() ?? FindNewTitle() ?? FindScore(isNow: true) ?? FindTitle() ?? FindStored() ?? FindHelp()
        ?? FindReward() ?? FindHero() ?? FindGame(PlayGame) ?? FindScore();

    /// <summary>Who pays a good part of so many coins at once; null when nobody does.</summary>
    public static CityStep? FindCoins(long missing)
    {
        var least = Math.Max(1, (long)(GoodPart * missing));
        if (CountCoinsOfSeason() is var reward && reward >= least)
        {
            return new(Say(SeasonPays, reward), FromProjects(static () => BattlePassDialogController.Show()));
        }

        var (hero, coins) = WaitingHeroes.Select(static h => (Hero: h, Coins: CountCoins(h))).DefaultIfEmpty().MaxBy(static h => h.Coins);
        return coins >= least ? new(Say(HeroPays, coins), ToHero(hero)) : FindGame(GamePays);
    }

    /// <summary>Of the full projects that wait for city score, the one that needs least. Its page says what brings that.</summary>
    /// <param name="most">That it may need.</param>
    /// <param name="isNow">Only if the player can have all of it now.</param>
    public static CityStep? FindScore(int most = int.MaxValue, bool isNow = false) =>
        WaitingForScore.Where(static p => p.MeetsPointsRequirement).MinBy(static p => p.Project!.CityScore) is { Project.CityScore: var needed, CityScore: var score } nearest
        && needed <= most
        && (!isNow || ScoreOutlook.Newest.FindPlan(needed - score).IsEnough)
            ? new(Say(WinScore, needed - score), ToProject(nearest.Schedule), (float)score / needed)
            : null;

    /// <summary>One that only has to be taken.</summary>
    public static CityStep? FindNewTitle() =>
        UIRootViewModel.Instance is { MeetsPopultationThreshold: true } hud ? new(Say(TakeTitle), FromProjects(hud.OnPopulationPressed), Way: 1) : null;

    private static string Say(TextName goal, int number = 1, string thing = "Building") =>
        GameHelper.T2(goal, "num", GameHelper.FormatNumber(number), "thing", GameHelper.TK("Dialogs", thing, number));

    private static CityStep? FindComplete() =>
        ProjectMonitoringSystem.Instance.Projects.Values.FirstOrDefault(static p => p.State == ProjectScheduleState.COMPLETE) is { } ready
            ? new(Say(CompleteProject), ToProject(ready.Schedule), Way: 1)
            : null;

    private static CityStep? FindLand() => Board.Land.FindOffer() is { } sign ? new(Say(TakeLand), FromProjects(() => CameraMoves.ShowSign(sign))) : null;

    private static CityStep? FindTitle()
    {
        if (UIRootViewModel.Ranks is not var (reached, next))
        {
            return null;
        }

        var missing = next.Population - Board.Population.Value;
        var way = 1 - ((float)missing / (next.Population - reached.Population));
        return way >= NearTitle ? new(Say(ReachTitle, missing, "Person"), FromProjects(PopulationInfoDialogController.Show), way) : null;
    }

    /// <summary>New ones, or as many as bring something on the way to the next goal.</summary>
    private static CityStep? FindStored()
    {
        var storage = Blob.BuildingStorage;
        var (all, news) = (storage.GetEntryCount(), storage.GetCountSinceLastSeen());
        if (news > 0)
        {
            return Offer(news, Math.Min(news, FewLots));
        }

        var score = storage.GetEntries().Sum(static e => ProtoBuilding.Find(Database, e.BuildingId)?.CityScore ?? 0);
        var helpful = (int)Math.Ceiling(SmallPart * ScoreToNextGoal * all / Math.Max(1, score));
        return all >= helpful ? Offer(all, Math.Max(helpful, Math.Min(all, FewLots))) : null;

        static CityStep? Offer(int number, int lots) => lots > 0 && Board.HasFreeLots(lots) ? new(Say(PlaceStored, number), FromProjects(MergeController.ShowStorage)) : null;
    }

    /// <summary>What can be paid, and helps on the way to the next goal.</summary>
    private static CityStep? FindHelp() => ScoreOutlook.Newest.FindAdvice(ScoreToNextGoal).Now is { Kind: StepKind.Merge or StepKind.Crate } help
        ? new(GameHelper.T2(help.Kind == StepKind.Merge ? MergeTwo : BuyCrate, "names", help.Names(), "num", GameHelper.FormatNumber(help.Gain)), FromProjects(help.Look), Way: 1)
        : null;

    private static CityStep? FindReward() => BattlePassSeasonHelper.IsAnyTierRewardCollectable(Database, ModelRoot.Instance.TimeContext.UtcNow, Blob)
        ? new(Say(TakeReward), FromProjects(static () => BattlePassDialogController.Show()), Way: 1)
        : null;

    private static CityStep? FindHero() => WaitingHeroes.FirstOrDefault() is { } hero ? new(Say(MeetHero), ToHero(hero), Way: 1) : null;

    private static CityStep? FindGame(TextName goal) => GameOutlook.FindWay() is { } go ? new(Say(goal), FromProjects(go), Way: 1) : null;

    private static int CountCoinsOfSeason()
    {
        BattlePassSeasonHelper.TryGetCollectableTierRewards(Database, ModelRoot.Instance.TimeContext.UtcNow, Blob, out var free, out var premium);
        return GrantPreview.FromGrants(free.Concat(premium).OfType<ProtoGrantEntry>(), Blob).Where(static g => g.Source.Id == PlayerBlob.CurrencyCoinId).Sum(static g => g.Quantity);
    }

    /// <summary>For the best that he offers.</summary>
    private static int CountCoins(Citizen hero) => hero.ActiveActions
        .Select(static id => Database.GetDataByTypeAndId<ProtoCitizenAction>(id))
        .Where(static a => a?.LootCurrency1 == PlayerBlob.CurrencyCoinId)
        .Select(static a => ProtoCitizenAction.GetRewardAmount(Database, Blob, a!.LootCurrency1!, a.LootAmount1))
        .DefaultIfEmpty()
        .Max();

    private static Action ToHero(Citizen hero) => FromProjects(() => (hero.View as CitizenViewModel)?.Inspect());

    /// <summary>An open page stays.</summary>
    private static Action ToProject(ProtoProjectSchedule schedule) => () =>
    {
        if ((ToDoList.Controller as EnhancementDialogController)?.CurrentFocus != schedule.id)
        {
            EnhancementDialogController.Show(schedule);
        }
    };

    private static Action FromProjects(Action go) => () => EnhancementDialogController.LeaveFor(go);
}
