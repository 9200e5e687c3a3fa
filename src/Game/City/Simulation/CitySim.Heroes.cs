using Quarn.Core.QLogger;

namespace Spirefold;

// The heroes of the player, twelve at most, and what they offer.
public sealed partial class CitySim
{
    private static readonly (int X, int Y)[] Beside = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    private const float OfferSeconds = 1;
    private const int Offers = 2;

    private readonly Dictionary<int, Citizen> wanderingCitizens = [];
    private readonly List<int> streets = [];
    private int streetsVersion = -1;
    private bool shouldSpawnHeroes = true;
    private Task lastOffer = Task.CompletedTask;

    /// <summary>A hero has brought what he worked for.</summary>
    public event Action<Citizen, ProtoCurrency, int>? HeroPaid;

    /// <summary>More of them than usual may be waiting for the player.</summary>
    public bool PickAllCitizens { get; set; }

    public IReadOnlyCollection<Citizen> Heroes => wanderingCitizens.Values;

    /// <summary>Until a hero may offer something again. Null when none has worked yet.</summary>
    public TimeSpan? UntilNextOffer => Board.LastTimeHeroActions is [var first, ..]
        ? first + TimeSpan.FromSeconds((int)protoDB.GetSetting(Settings.HeroCitizenPickTimeAmount)) - host.Time.UtcNow
        : null;

    public void NewHeroAdded(CitizenData hero)
    {
        TrackHero("new", "unlock", hero);
        shouldSpawnHeroes = true;
    }

    public void SpawnNewHeroes() => shouldSpawnHeroes = true;

    public void HeroUpdated(CitizenData hero)
    {
        TrackHero("level_up", "progress", hero);
        if (hero.PrevViewedLevel != hero.Level && hero.Xp == 0)
        {
            TrackHero("level_up", "complete", hero);
        }

        shouldSpawnHeroes = true;
    }

    /// <summary>The hero as he is seen in the streets; null when he isn't.</summary>
    public CitizenViewModel? FindCitizen(string citizenId) =>
        wanderingCitizens.Values.FirstOrDefault(c => c.Data.Id == citizenId)?.View as CitizenViewModel;

    /// <summary>The player can use what it brings: neither the purse nor the project is full.</summary>
    public bool IsOfUse(ProtoCitizenAction action) => HasRoomFor(action.LootCurrency1) || HasRoomFor(action.LootCurrency2);

    /// <summary>What a hero's work brings. A project takes no more points than it lacks, so others aren't promised. Work for a full one shows what it brings at other times.</summary>
    public int CountPay(string currencyId, int amount)
    {
        var pay = ProtoCitizenAction.GetRewardAmount(protoDB, host.LocalBlob, currencyId, amount);
        return pay - projects.CountUseless(currencyId, pay) is > 0 and var useful ? useful : pay;
    }

    /// <summary>Whether any hero could bring something that the player can use.</summary>
    public bool HasWorkForHeroes() => wanderingCitizens.Values.Any(h => FindUsefulActions(h).Any());

    /// <summary>Lets a hero offer something at once. The id may be that of any of his levels.</summary>
    public bool SelectCitizenAction(string citizenId) => wanderingCitizens.Values.FirstOrDefault(c => c.HeroIds.Contains(citizenId)) is { } hero && Offer(hero);

    /// <summary>Tiles from which somebody of that kind may come: his own building's, else the streets; else homes, unless that is where he lives.</summary>
    public IReadOnlyCollection<int> SourceBuildings(ProtoCitizen citizen)
    {
        if (Board.GetTilesById(citizen.MainBuilding ?? "") is { Count: > 0 } own)
        {
            return own;
        }

        if (citizen.ZoneType != ZoneType.EMPTY && Board.GetTilesByType(ZoneType.ROAD) is { Count: > 0 } streets)
        {
            return streets;
        }

        return citizen.ZoneType == ZoneType.HOME ? [] : Board.GetTilesByType(ZoneType.HOME);
    }

    /// <summary>Sends a hero to work. False when there is no place for it.</summary>
    public bool ExecuteCitizenAction(Citizen hero, ProtoCitizenAction action)
    {
        if (GetCitizenActionTarget(hero, action) is not { } target)
        {
            Log<CitySim>.Error("Hero could not find target. {0} performing {1}", hero.Record.id, action.id);
            return false;
        }

        CollectRunningActions();
        StatManager.TrackCount("hero", "action", "start", hero.Record.id, action.id, GetCityScore(), hero.CurrentLevel);
        Commit(new ExecuteCitizenAction(hero.Data.Id, action.id, hero.Data.Number, target, host.Time.UtcNow));
        hero.StartAction(action, target);
        return true;
    }

    /// <summary>Where a hero would do it; null when there is no such place in reach.</summary>
    public int? GetCitizenActionTarget(Citizen hero, ProtoCitizenAction action)
    {
        hero.Sample(out var position, out _);
        var start = position.ToTileCoordinates();
        var routes = Roads.FindAllRoutes(start.index);
        switch (action.Type)
        {
            case CitizenActionType.SELF:
                var beside = Beside.Select(b => start + new TileCoordinates(b.X, b.Y)).Where(Roads.IsRoad).Select(static t => (int?)t.index);
                return beside.FirstOrDefault() ?? DrawStreet();
            case CitizenActionType.SPECIFIC_BUILDING:
                return FindNearest(routes, Board.GetTilesById(action.TargetBuilding ?? "") ?? new HashSet<int>(), Settings.MaxHeroTravelDistance)
                    ?? FindPlaceToWork(routes, action);
            case CitizenActionType.RANDOM_BUILDING:
                return FindPlaceToWork(routes, action);
            default:
                return null;
        }
    }

    /// <summary>Lets a hero come into the streets. Null without a street, or when the game doesn't know him.</summary>
    public Citizen? Welcome(CitizenData hero)
    {
        if (protoDB.GetDataByTypeAndId<ProtoCitizen>(hero.Id ?? "") is null || DrawStreet() is not { } street)
        {
            return null;
        }

        var citizen = wanderingCitizens[hero.Number] = new Citizen(this, hero, new TileCoordinates(street));
        AddAgent(citizen);
        return citizen;
    }

    /// <summary>The player knows now how far a hero has come.</summary>
    public void MarkAsSeen(Citizen hero)
    {
        if (Board.Citizens.ToList().FindIndex(c => c.Number == hero.Data.Number) is >= 0 and var index)
        {
            Commit(new InspectCitizen(hero.Data.Number, index));
        }
    }

    internal IReadOnlyList<string> GetHeroLevels(CitizenData hero)
    {
        var record = FindCitizenRecord(hero.Id!);
        while (!string.IsNullOrEmpty(record.UpgradeFrom))
        {
            record = FindCitizenRecord(record.UpgradeFrom);
        }

        return CitizenData.GetHeroLevelIds(protoDB, record);
    }

    internal IReadOnlyList<string> GetHeroActions(IReadOnlyList<string> heroIds) =>
        [.. protoDB.EnumerateDataByType<ProtoCitizenAction>().Where(a => heroIds.Contains(a.CitizenId!)).OrderBy(static a => a.LevelUnlock).Select(static a => a.id)];

    internal ProtoCitizen FindCitizenRecord(string id) => protoDB.GetDataByTypeAndId<ProtoCitizen>(id)!;

    internal ProtoScriptedHeroActions? FindPerformance(ProtoCitizenAction action) =>
        protoDB.GetDataByTypeAndId<ProtoScriptedHeroActions>(action.HeroActionId ?? "");

    internal RouteStyle StyleOf(ProtoCitizen record, float speed) =>
        new(FindShapes(record.RouteCurvesPath), record.Acceleration * speed / record.MaxSpeed, speed, Walker.Pavement, 0, IsOnFoot: true);

    /// <summary>Any piece of road on the player's land; null when there is none.</summary>
    internal int? DrawStreet()
    {
        if (streetsVersion != EconomyVersion)
        {
            streetsVersion = EconomyVersion;
            streets.Clear();
            streets.AddRange(Board.Roads.Where(Board.Land.IsUnlocked).Select(static r => r.index));
        }

        return streets.Count > 0 ? streets[random.Next(streets.Count)] : null;
    }

    /// <summary>Pays what a hero has worked for.</summary>
    internal void CollectHeroAction(Citizen hero, ProtoCitizenAction action, bool isSeenOnHero)
    {
        if (Board.CitizenActions.FirstOrDefault(a => a.Number == hero.Data.Number) is not { } running)
        {
            return;
        }

        StatManager.TrackCount("hero", "action", "collect", hero.Record.id, action.id, GetCityScore(), hero.Data.Level);
        var blips = isSeenOnHero ? hero.View?.Blips : Stage?.FindBuilding(running.Tile);
        foreach (var (currencyId, amount) in ((string?, int)[])[(action.LootCurrency1, action.LootAmount1), (action.LootCurrency2, action.LootAmount2)])
        {
            if (!string.IsNullOrEmpty(currencyId))
            {
                var reward = CountPay(currencyId, amount);
                var currency = protoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId)!;
                blips?.AddBlip(currency, reward);
                HeroPaid?.Invoke(hero, currency, reward);
            }
        }

        Commit(new CollectCitizenAction(running.ActionNumber, host.Time.UtcNow));
    }

    private void SpawnHeroes()
    {
        if (!shouldSpawnHeroes)
        {
            return;
        }

        shouldSpawnHeroes = false;
        var isBeginning = wanderingCitizens.Count == 0 && !Board.Visiting;
        foreach (var hero in Board.Citizens)
        {
            if (wanderingCitizens.TryGetValue(hero.Number, out var known))
            {
                known.Learn(hero);
            }
            else
            {
                Welcome(hero);
            }
        }

        if (isBeginning)
        {
            // Who was on the way when the game ended doesn't arrive any more.
            CollectRunningActions();
        }
    }

    /// <summary>A new action ends the one before, and that would be without pay.</summary>
    private void CollectRunningActions()
    {
        foreach (var running in Board.CitizenActions.ToList())
        {
            if (wanderingCitizens.TryGetValue(running.Number, out var hero)
                && protoDB.GetDataByTypeAndId<ProtoCitizenAction>(running.Id ?? "") is { } action)
            {
                CollectHeroAction(hero, action, isSeenOnHero: true);
            }
        }
    }

    private void ForgetHeroes()
    {
        wanderingCitizens.Clear();
        shouldSpawnHeroes = true;
    }

    /// <summary>Who has rested long enough offers something again; one hero at a time, and the one that was neglected longest comes first.</summary>
    private void OfferActions()
    {
        ArriveTarget.Schedule(Timeline, OfferActions, OfferSeconds);
        if (Board.Visiting)
        {
            return;
        }

        foreach (var hero in wanderingCitizens.Values)
        {
            // What he offers may have become useless while he waited.
            if ((hero.Data.IsActionReady && IsIdle(hero)) || !hero.ActiveActions.All(a => IsOfUse(FindAction(a))))
            {
                Offer(hero);
            }
        }

        var most = PickAllCitizens ? wanderingCitizens.Count : (int)protoDB.GetSetting(Settings.HeroCitizenPickMax);
        if (lastOffer.IsCompleted
            && IsNextOfferDue()
            && wanderingCitizens.Values.Count(static c => c.IsReady && c.Data.NeglectPoints != int.MaxValue) < most
            && wanderingCitizens.Values.Where(IsIdle).OrderByDescending(static c => c.Data.NeglectPoints).FirstOrDefault(Offer) is { } next)
        {
            lastOffer = Commit(new ReadyHero(next.Data.Id));
        }
    }

    // A clock that was set back must not make heroes wait for years.
    private bool IsNextOfferDue()
    {
        var pause = TimeSpan.FromSeconds((int)protoDB.GetSetting(Settings.HeroCitizenPickTimeAmount));
        return Board.LastTimeHeroActions.Count > 0 && (host.Time.UtcNow - Board.LastTimeHeroActions[0]).Duration() > pause;
    }

    private static bool IsIdle(Citizen hero) => hero is { IsReady: false, IsPerformingAction: false, VisualState: not CitizenState.RUNNING };

    private bool Offer(Citizen hero)
    {
        var useful = FindUsefulActions(hero).ToArray();
        random.Shuffle(useful);
        hero.SetActiveActions([.. useful.Take(Offers)]);
        return hero.IsReady;
    }

    private IEnumerable<string> FindUsefulActions(Citizen hero) =>
        hero.AllHeroActions.Where(a => FindAction(a) is var action && action.LevelUnlock <= hero.CurrentLevel + 1 && IsOfUse(action));

    private bool HasRoomFor(string? currencyId)
    {
        if (string.IsNullOrEmpty(currencyId) || projects.CountUseless(currencyId, 1) > 0)
        {
            return false;
        }

        var purse = host.LocalBlob.Wallet.GetCurrency(currencyId);
        return purse.GetMaxAmount() is not { } most || purse.GetAmount() < most;
    }

    private ProtoCitizenAction FindAction(string id) => protoDB.GetDataByTypeAndId<ProtoCitizenAction>(id)!;

    private int? FindPlaceToWork(RouteTree routes, ProtoCitizenAction action)
    {
        var known = new[] { action.PrimaryDest, action.SecondaryDest }.Where(ProtoBuilding.CakeZones.Contains);
        var others = ProtoBuilding.CakeZones.ToArray();
        random.Shuffle(others);
        return known.Select(z => FindNearest(routes, Board.GetTilesByType(z), Settings.MaxHeroTravelDistance))
            .Concat(others.Select(z => FindNearest(routes, Board.GetTilesByType(z), Settings.MaxOutingDistance)))
            .FirstOrDefault(static t => t is not null);
    }

    private int? FindNearest(RouteTree routes, IEnumerable<int> targets, SettingName reach)
    {
        int farthest = protoDB.GetSetting(reach);
        var near = targets.Where(t => Roads.IsValidTarget(t) && routes.DistanceTo(t) > 1 && routes.DistanceTo(t) <= farthest)
            .GroupBy(routes.DistanceTo).MinBy(static g => g.Key)?.ToArray();
        return near?[random.Next(near.Length)];
    }

    private void TrackHero(string kind, string step, CitizenData hero) =>
        StatManager.TrackCount("hero", kind, step, hero.Id, null, GetCityScore(), hero.Level);

    private Task Commit(Transaction transaction)
    {
        var commit = Board.Visiting ? Task.CompletedTask : host.CommitAsync(transaction);
        commit.LogExceptions();
        return commit;
    }
}
