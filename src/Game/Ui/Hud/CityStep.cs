using Plugins.Game.GrantHelpers;
using static Spirefold.ProjectMonitoringSystem;

namespace Spirefold;

/// <summary>What can be done in a city, mostly for a player who has done all quests.</summary>
/// <param name="Words">What the player reads.</param>
/// <param name="Go">Leads there.</param>
/// <param name="Way">How much of it is done, up to 1.</param>
internal sealed partial record CityStep(string Words, Action Go, float Way = 0)
{
    // Of the way from one title to the next.
    private const float NearTitle = 0.8f;

    // Of what is missing: less is not worth the way.
    private const float GoodPart = 0.1f;

    // For so little time nobody looks for coins elsewhere.
    private const double SoonInHours = 0.05;

    // What the city earns until the player comes back tomorrow.
    private const double HoursOfANight = 12;

    // Nobody pays gems for this.
    private const double HoursWithoutGems = 0.25;

    private static readonly TextName CompleteProject = new("Dialogs", "StepProject");
    private static readonly TextName TakeLand = new("Dialogs", "StepLand");
    private static readonly TextName TakeMoreLand = new("Dialogs", "StepLands");
    private static readonly TextName TakeTitle = new("Dialogs", "StepNewTitle");
    private static readonly TextName ReachTitle = new("Dialogs", "StepTitle");
    private static readonly TextName WinScore = new("Dialogs", "StepScore");
    private static readonly TextName ForBuilding = new("Dialogs", "GoalBuilding");
    private static readonly TextName ForProject = new("Dialogs", "GoalProject");
    private static readonly TextName ForLand = new("Dialogs", "GoalLand");
    private static readonly TextName OpenCrate = new("Dialogs", "StepOpenCrate");
    private static readonly TextName MeetEarner = new("Dialogs", "StepHeroForCoins");
    private static readonly TextName MeetHero = new("Dialogs", "StepHero");
    private static readonly TextName PlayGame = new("Dialogs", "StepGame");
    private static readonly TextName PlayGuestGame = new("Dialogs", "StepGuestGame");
    private static readonly TextName SeasonPays = new("Dialogs", "CoinsOfSeason");
    private static readonly TextName GemsPay = new("Dialogs", "CoinsOfGems");

    // What brings city score: said when it can be done, while somebody pays coins for it, and while they come in by themselves.
    private static readonly Dictionary<StepKind, (TextName Now, TextName Earn, TextName Later)> Ways = new()
    {
        [StepKind.Merge] = (new("Dialogs", "StepMerge"), new("Dialogs", "EarnForMerge"), new("Dialogs", "SaveForMerge")),
        [StepKind.Build] = (new("Dialogs", "StepBuild"), default, default),
        [StepKind.Crate] = (new("Dialogs", "StepCrate"), new("Dialogs", "EarnForCrate"), new("Dialogs", "SaveForCrate")),
    };

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static IEnumerable<Citizen> WaitingHeroes => ModelRoot.Instance.CitySim.Heroes.Where(static h => h is { IsReady: true, View: CitizenViewModel });

    private static IEnumerable<ProjectState> WaitingForScore => ProjectMonitoringSystem.Instance.Projects.Values
        .Where(static p => p is { Project: not null, MeetsCityScoreRequirement: false, State: not ProjectScheduleState.LOCKED });

    private static int CityScore => CityScoreMonitoringSystem.Instance.CityScore.Value;

    /// <summary>The first that there is; null when nothing waits. What only has to be taken comes first, and last what has to be waited for.</summary>
    public static CityStep? Find() =>
        FindComplete() ?? FindLand() ?? FindNewTitle() ?? FindReward() ?? FindCrate()
        ?? FindHelp() ?? FindLastStep() ?? FindHouses() ?? FindNew() ?? FindRoom() ?? FindSaving(SoonInHours) ?? FindMerges() ?? FindEarner() ?? FindHero() ?? FindGame()
        ?? FindTitle() ?? FindVisit() ?? FindSaving(HoursOfANight) ?? FindTask() ?? FindSaving() ?? FindScore();

    /// <summary>Who pays a good part of so many coins at once; null when nobody does.</summary>
    public static CityStep? FindCoins(long missing)
    {
        var least = Math.Max(1, (long)(GoodPart * missing));
        if (CountCoinsOfSeason() is var reward && reward >= least)
        {
            return new(Say(SeasonPays, reward), FromProjects(static () => BattlePassDialogController.Show()));
        }

        var hero = WaitingHeroes.MaxBy(CountCoins);
        return hero is not null && CountCoins(hero) >= least ? Meet(hero) : FindGame() ?? FindSack(missing);
    }

    /// <summary>What can be done now, and helps on the way to the next goal.</summary>
    public static CityStep? FindHelp() => FindGoal() is { } goal ? FindHelp(goal) : null;

    /// <summary>The same for a full project that needs no more city score than that.</summary>
    public static CityStep? FindHelp(int mostScore) => FindGoal() is { HasPage: true } goal && goal.Score <= mostScore ? FindHelp(goal) : null;

    /// <summary>One that only has to be taken.</summary>
    public static CityStep? FindNewTitle() =>
        UIRootViewModel.Instance is { MeetsPopultationThreshold: true } hud ? new(Say(TakeTitle), FromProjects(hud.OnPopulationPressed), Way: 1) : null;

    private static string Say(TextName goal, int number = 1, string thing = "Building") =>
        GameHelper.T2(goal, "num", GameHelper.FormatNumber(number), "thing", GameHelper.TK("Dialogs", thing, number));

    private static CityStep? FindComplete() =>
        ProjectMonitoringSystem.Instance.Projects.Values.FirstOrDefault(static p => p.State == ProjectScheduleState.COMPLETE) is { } ready
            ? new(Say(CompleteProject), ToProject(ready.Schedule), Way: 1)
            : null;

    private static CityStep? FindLand() => Board.Land.FindOffers().Where(static s => !Board.Land.RefusedSigns.Contains(s.index)).ToArray() is [var sign, ..] all
        ? new(Say(all.Length > 1 ? TakeMoreLand : TakeLand, all.Length), FromProjects(() => CameraMoves.ShowSign(sign)))
        : null;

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

    /// <summary>What the city is too small for: the nearest project, full ones first, or land that comes before it.</summary>
    private static Goal? FindGoal()
    {
        var project = WaitingForScore.OrderByDescending(static p => p.MeetsPointsRequirement).ThenBy(static p => p.Project!.CityScore).FirstOrDefault();
        var land = Board.Land.GetActiveSignSubdivisions().Select(static p => p.UnlockAmount).Where(static amount => amount > CityScore).DefaultIfEmpty(int.MaxValue).Min();
        return land < (project?.Project!.CityScore ?? int.MaxValue) ? new(land, null) : project is null ? null : new(project.Project!.CityScore, project);
    }

    private static CityStep? FindHelp(Goal goal) => goal.Advice.Now switch
    {
        { Kind: StepKind.House } => FindHouses(),
        { } help when Ways.TryGetValue(help.Kind, out var words) =>
            new(GameHelper.T2(words.Now, "names", help.Names(), "num", GameHelper.FormatNumber(help.Gain), "goal", goal.Name), goal.LeadTo(help), (float)CityScore / goal.Score),
        _ => null,
    };

    /// <summary>Who pays coins for the next goal: the same that its page names.</summary>
    private static CityStep? FindEarner()
    {
        if (FindGoal() is not { Advice: { Now: { Kind: StepKind.Coins } earner, Later: { } later } } goal)
        {
            return null;
        }

        var coins = Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount();
        var words = GameHelper.T2(
            Ways[later.Kind].Earn,
            "names", later.Names(),
            "goal", goal.Name,
            "coins", UIRootViewModel.ToText(coins),
            "price", UIRootViewModel.ToText((int)later.Price),
            "words", earner.Names());
        return new(words, earner.Go, (float)coins / later.Price);
    }

    /// <summary>What the player saves for brings all that is missing, and soon. Then nothing else is looked for.</summary>
    private static CityStep? FindLastStep() => FindGoal() is { Advice.Later: { } later } goal && later.Gain >= goal.Score - CityScore && ScoreOutlook.GetWaitFor(later.Price).TotalHours <= ScoreOutlook.HoursOfPatience
        ? FindSaving(SoonInHours) ?? FindEarner() ?? FindSaving()
        : null;

    /// <summary>What the player has to wait for.</summary>
    private static CityStep? FindSaving(double mostHours = double.PositiveInfinity)
    {
        if (FindGoal() is not { Advice.Later: { } later } goal || ScoreOutlook.GetWaitFor(later.Price) is var wait && wait.TotalHours > mostHours)
        {
            return null;
        }

        var time = GameHelper.LocalizedDuration(wait, 1);
        var words = GameHelper.T2(Ways[later.Kind].Later, "names", later.Names(), "num", GameHelper.FormatNumber(later.Gain), "goal", goal.Name, "time", time);
        return new(words, goal.LeadTo(later), (float)Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount() / later.Price);
    }

    /// <summary>Of the full projects that wait for city score, the one that needs least. Its page says what brings that.</summary>
    private static CityStep? FindScore() =>
        WaitingForScore.Where(static p => p.MeetsPointsRequirement).MinBy(static p => p.Project!.CityScore) is { Project.CityScore: var needed, CityScore: var score } nearest
            ? new(Say(WinScore, needed - score), ToProject(nearest.Schedule), (float)score / needed)
            : null;

    private static CityStep? FindCrate() => Blob.LootPacks.Values.Sum() > 0 ? new(Say(OpenCrate), FromProjects(LootPackCollectionController.Show), Way: 1) : null;

    /// <summary>The smallest that is enough, if the player has the gems for it.</summary>
    private static CityStep? FindSack(long missing)
    {
        if (missing < HoursWithoutGems * Board.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId).Value)
        {
            return null;
        }

        var sack = StoreOffers.Of(ProtoStoreEntry.SectionType.Coins)
            .Select(static e => (e.CostCurrencyId, Gems: e.CostCurrencyAmount, Coins: GrantPreview.FromGrants(e.Grants, Blob).Where(static g => g.Source.Id == PlayerBlob.CurrencyCoinId).Sum(static g => (long)g.Quantity)))
            .Where(s => s.CostCurrencyId == PlayerBlob.CurrencyCashId && s.Coins >= missing && s.Gems <= Board.GetWalletCurrency(PlayerBlob.CurrencyCashId).GetAmount())
            .OrderBy(static s => s.Gems)
            .FirstOrDefault();
        return sack.Coins == 0 ? null : new(
            GameHelper.T2(GemsPay, "num", GameHelper.FormatNumber(sack.Gems), "coins", GameHelper.FormatNumber(sack.Coins)),
            FromProjects(static () => StorePanelController.Show(null, ProtoStoreEntry.SectionType.Coins, StorePanelController.OpenSource.CoinHud)));
    }

    private static CityStep? FindHero() => WaitingHeroes.FirstOrDefault() is { } hero ? Meet(hero) : null;

    private static CityStep Meet(Citizen hero) =>
        new(GameHelper.T2(CountCoins(hero) > 0 ? MeetEarner : MeetHero, "name", GameHelper.NameOf(hero.Record.Name), "num", GameHelper.FormatNumber(CountCoins(hero))), ToHero(hero), Way: 1);

    private static CityStep? FindGame() => GameOutlook.FindWay() is { } go ? new(Say(MinigamePicks.FindReady().Any() ? PlayGame : PlayGuestGame), FromProjects(go), Way: 1) : null;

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

    /// <param name="Score">What the city needs for it.</param>
    /// <param name="Project">Null for land.</param>
    private sealed record Goal(int Score, ProjectState? Project)
    {
        public bool HasPage => Project?.MeetsPointsRequirement == true;

        public ScoreAdvice Advice => ScoreOutlook.Newest.FindAdvice(Score - CityScore);

        /// <summary>The first that it brings.</summary>
        public string Name => Project is null ? GameHelper.T(ForLand)
            : Project.Project!.RewardGrants?.FirstOrDefault(static g => g.GrantType == ProtoGrantItemType.Building) is { Amount: 1, Id: var id }
                ? GameHelper.T2(ForBuilding, "name", GameHelper.NameOf(ProtoBuilding.Find(Database, id)?.Name))
                : GameHelper.T(ForProject);

        /// <summary>The page of a full project says the same, and its price if there is one.</summary>
        public Action LeadTo(ScoreStep step) => HasPage && step.Price > 0 ? ToProject(Project!.Schedule) : FromProjects(step.Look);
    }
}
