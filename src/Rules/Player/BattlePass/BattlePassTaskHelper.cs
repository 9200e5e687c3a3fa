/*
 * Fills the player's season and daily task lists and raises the progress of the tasks in them.
 * RefreshSeasonTasks and RefreshDailyTasks shuffle the candidates and let AddTask pick from them,
 * with one generator from the shuffle to the last draw. Event methods such as Paint or Merge turn
 * a game event into AddProgress, which adds a delta, or MakeProgress, which compares a running
 * total with the task's StartAmount. Both find their tasks through FindOpenTasks, where ids must
 * match exactly, so some events are reported twice: with an id and without. Lists and progress
 * live in the PlayerBlob.
 */
using Quarn.Core.QLogger;
using Quarn.RandomNumberGeneration;
using Goal = Spirefold.BattlePassTaskGoalType;

namespace Spirefold;

/// <summary>
/// Draws the tasks of the battle pass and moves them on. Draws are seeded from the transaction's time, so the game server
/// draws the same ones: orders and the number of draws matter.
/// </summary>
public static class BattlePassTaskHelper
{
    private static readonly TimeSpan DayLength = TimeSpan.FromDays(1);

    /// <summary>
    /// The feature that must be unlocked before a task may ask for a currency. IsCurrencyUnlocked
    /// takes an id that is not a key here as locked, so no COLLECT_CURRENCY task can be drawn for a
    /// currency until it has an entry.
    /// </summary>
    private static readonly Dictionary<string, ProtoFeature> CurrencyFeatures = new()
    {
        ["Cash"] = ProtoFeature.Cash,
        ["EPYellow"] = ProtoFeature.UnlockEPYellow,
        ["EPGreen"] = ProtoFeature.UnlockEPGreen,
        ["EPPink"] = ProtoFeature.UnlockEPPink,
        ["EPViolet"] = ProtoFeature.UnlockEPViolet,
        ["EPWhite"] = ProtoFeature.UnlockEPWhite,
        ["Coin"] = ProtoFeature.Coins,
    };

    /// <summary>
    /// Gates for goals that have no case of their own in CheckRequirements. A gap means the
    /// opposite of one in CurrencyFeatures: a goal that is missing here counts as available.
    /// </summary>
    private static readonly Dictionary<Goal, ProtoFeature> GoalFeatures = new()
    {
        [Goal.COLLECT_FROM_CARS] = ProtoFeature.CarTaps,
        [Goal.COLLECT_FROM_BALLOONS] = ProtoFeature.Balloons,
        [Goal.COLLECT_CRITTERS] = ProtoFeature.Critters,
        [Goal.PAINT] = ProtoFeature.Paint,
        [Goal.VISIT_LIKE] = ProtoFeature.Social,
        [Goal.VISIT] = ProtoFeature.Social,
        [Goal.PLAY_MINIGAME_VISIT] = ProtoFeature.Social,
        [Goal.EMIT_POPULATION] = ProtoFeature.CarPopulation,
        [Goal.UPGRADE_SPECIAL_BUILDINGS] = ProtoFeature.Coins,
        [Goal.OBTAIN_NEW_HERO] = ProtoFeature.Store,
        [Goal.LEVEL_UP_HERO] = ProtoFeature.Store,
        [Goal.START_HERO_ACTION] = ProtoFeature.Store,
        [Goal.FINISH_HERO_ACTION] = ProtoFeature.Store,
    };

    /// <summary>
    /// Zero or negative once a day has passed since the start, so callers test for more than zero.
    /// With a start at 02:00 and now at 05:00 the next day, the result is minus three hours.
    /// </summary>
    public static TimeSpan GetDailyTaskTimeRemaining(PlayerBlob blob, DateTimeOffset now) =>
        blob.BattlePassSeasonData.DailyTaskStartTime.Value + DayLength - now;

    /// <summary>
    /// Reads the score stored in the blob and adds nothing up, so it is only as current as the last
    /// write to CityScore.
    /// </summary>
    public static int CalculateCityScore(IProtoDatabase database, PlayerBlob blob) => blob.CityScore.Value;

    /// <summary>Everyone who lives in a finished building.</summary>
    public static int CalculatePopulation(PlayerBlob blob) => blob.Cities.Values
        .SelectMany(static c => c.TileDict.Values)
        .Where(static t => t is { IsUnderConstruction: false })
        .Sum(static t => t.Population);

    public static bool RefreshSeasonTasks(IProtoDatabase database, PlayerBlob blob, DateTimeOffset timestamp, ProtoBattlePassSeason activeSeason)
    {
        // Ticks of a DateTimeOffset count its own clock time, so the same instant written with
        // another offset gives another seed. Both sides need the same timestamp, offset included.
        var random = new Xorshift1024Star((ulong)timestamp.Ticks);
        var candidates = ShuffleTasks(database, static t => t.season, random);
        var tasks = blob.BattlePassSeasonData.SeasonTasks;
        tasks.Clear();
        for (var i = 0; i < activeSeason.SeasonTaskCount; i++)
        {
            // AddTask takes the chosen task out of the candidates, so no id comes twice, while
            // several tasks of one goal type may stand side by side.
            if (!AddTask(database, blob, candidates, tasks, random, allowMultipleOfSameGoalType: true))
            {
                // The season then has fewer tasks than SeasonTaskCount, and the method still
                // returns true. A failed AddTask uses up no random number.
                Log<StartBattlePassSeason>.Error("No available Season Task");
            }
        }

        blob.IsDirty = true;
        return true;
    }

    /// <summary>The first day of a season has tasks of its own.</summary>
    public static bool RefreshDailyTasks(IProtoDatabase database, PlayerBlob blob, DateTimeOffset timestamp)
    {
        var data = blob.BattlePassSeasonData;
        // Must be read before the list is cleared, since an empty list is what marks the first
        // day.
        var isFirstDay = data.DailyTasks.Count == 0;
        data.DailyTasks.Clear();
        var random = new Xorshift1024Star((ulong)timestamp.Ticks);
        var pool = ShuffleTasks(database, static t => !t.season, random);
        if (isFirstDay)
        {
            // FindAll keeps the shuffled order and returns a new list, so what AddTask removes
            // from it stays in the pool.
            Draw(pool.FindAll(static t => t.first), 3);
            if (data.DailyTasks.FirstOrDefault(static t => t.TaskId == "PlayMinigameVisit_001") is { } started)
            {
                // Set on this one task directly, because AddProgress would move on the other open
                // tasks of the same goal too, season tasks included.
                started.Progress.Value = 1;
            }
        }
        else
        {
            Draw(pool.FindAll(static t => !t.hard), 2);
            // Hard tasks come from a list of their own, so this one may share its goal type with
            // one of the two drawn above. Swapping the two calls would give the random numbers to
            // other tasks and change the result.
            Draw(pool.FindAll(static t => t.hard), 1);
        }

        // Counting from the start of the day, not from the timestamp, lets the tasks run out at
        // the same hour however late they were drawn. Drawn at 20:00 on the clock that
        // GetStartOfDay uses, they have six hours left.
        data.DailyTaskStartTime.Value = GetStartOfDay(timestamp);
        data.DailyTaskStartTime.RaiseChanged();
        blob.IsDirty = true;
        return true;

        // One list serves all rounds of a call, so a goal type that AddTask struck out in one
        // round stays out in the next. When no candidate is left, the day has fewer tasks and
        // nothing is logged.
        void Draw(List<ProtoBattlePassTask> candidates, int count)
        {
            for (var i = 0; i < count; i++)
            {
                AddTask(database, blob, candidates, data.DailyTasks, random, allowMultipleOfSameGoalType: false);
            }
        }
    }

    /// <summary>Takes the first candidate that the player is ready for, and from the list whatever may not follow it.</summary>
    public static bool AddTask(
        IProtoDatabase database,
        PlayerBlob blob,
        List<ProtoBattlePassTask> tasks,
        ObservableList<BattlePassTaskData> taskDatas,
        IRandomNumberGenerator random,
        bool allowMultipleOfSameGoalType)
    {
        // The callers have shuffled the list, so taking the first match is a random choice. When
        // none fits, neither the lists nor the generator are touched.
        var index = tasks.FindIndex(t => CheckRequirements(database, blob, t));
        if (index < 0)
        {
            return false;
        }

        var chosen = tasks[index];
        // Both ends can come up, and the amounts may stand in either order: 5 and 3 give a span of
        // 3, and 3 plus a remainder of 0 to 2 gives 3 to 5. Equal amounts give a span of 1 and
        // still use up a number, so the count of draws does not depend on them.
        var span = (ulong)Math.Abs(chosen.maxAmount - chosen.minAmount) + 1;
        taskDatas.Add(new BattlePassTaskData
        {
            TaskId = chosen.id,
            StartAmount = GetStartAmount(database, blob, chosen),
            Requirement = Math.Min(chosen.minAmount, chosen.maxAmount) + (int)(random.NextValue() % span),
        });
        // Those before it failed for now only, and stay.
        for (var i = tasks.Count - 1; i >= index; i--)
        {
            // The loop runs from the end down, so RemoveAt shifts only entries that were already
            // looked at. The chosen task goes as well, since its own id matches.
            if (tasks[i].id == chosen.id || (!allowMultipleOfSameGoalType && tasks[i].goalType == chosen.goalType))
            {
                tasks.RemoveAt(i);
            }
        }

        return true;
    }

    /// <summary>Where a goal that measures a total begins.</summary>
    public static int GetStartAmount(IProtoDatabase database, PlayerBlob blob, ProtoBattlePassTask goal) => goal.goalType switch
    {
        Goal.GAIN_POPULATION => CalculatePopulation(blob),
        Goal.GAIN_CITY_SCORE => CalculateCityScore(database, blob),
        _ => 0,
    };

    /// <summary>Whether the player can work on the task already.</summary>
    public static bool CheckRequirements(IProtoDatabase database, PlayerBlob blob, ProtoBattlePassTask goal)
    {
        // A currency that is locked, or that is celebrated and not yet discovered, rules the task
        // out whatever its goal. An id that the database does not know passes here and is left to
        // the switch below.
        if (!string.IsNullOrEmpty(goal.currency)
            && database.GetDataByTypeAndId<ProtoCurrency>(goal.currency) is { } currency
            && (!currency.IsUnlocked(database, blob) || (currency.Celebrate && !blob.DiscoveredIds.Contains(currency.id))))
        {
            return false;
        }

        // A schedule with no progress entry counts as 0, so it is open if it has any choices; with
        // 3 choices and a progress of 3 it is used up. A MERGE task without a building id fails.
        // The last arm takes the goals that have no case here.
        return goal.goalType switch
        {
            Goal.FUND_PROJECT => database.EnumerateDataByType<ProtoProjectSchedule>()
                .Any(s => blob.ProjectScheduleProgress.GetValueOrDefault(s.id) < s.ProjectChoices.Length),
            Goal.MERGE => HasBuildingOfSameZone(database, blob, goal.building),
            Goal.UPGRADE_BUILDING => blob.Flags.GetValueOrDefault("critter") > 0,
            Goal.COLLECT_CURRENCY => IsCurrencyUnlocked(blob, goal.currency),
            Goal.PLAY_MINIGAME => HasBuildingWithMinigame(database, blob),
            var type => !GoalFeatures.TryGetValue(type, out var feature) || GrantHelper.IsFeatureUnlocked(blob, feature),
        };
    }

    /// <summary>Moves on every open task of the goal that asks for just these ids.</summary>
    public static void AddProgress(
        IProtoDatabase database,
        PlayerBlob blob,
        Goal goalType,
        DateTimeOffset now,
        int delta,
        string? buildingId = null,
        string? critterId = null,
        string? currencyId = null)
    {
        // Without an active season the event is dropped, and nothing is kept to be counted later.
        if (BattlePassSeasonHelper.FindPlayerActiveSeason(database, now, blob) is null)
        {
            return;
        }

        foreach (var task in FindOpenTasks(database, blob, goalType, now, buildingId, critterId, currencyId))
        {
            // Capped at the requirement: 4 of 7 plus 5 becomes 7. From then on FindOpenTasks
            // leaves the task out.
            task.Progress.Value = Math.Min(task.Requirement, task.Progress.Value + delta);
        }
    }

    /// <summary>For goals that measure a total: progress is what came since the start, and never goes back.</summary>
    public static void MakeProgress(
        IProtoDatabase database,
        PlayerBlob blob,
        Goal goalType,
        int newAmount,
        DateTimeOffset now,
        string? buildingId = null,
        string? critterId = null,
        string? currencyId = null)
    {
        foreach (var task in FindOpenTasks(database, blob, goalType, now, buildingId, critterId, currencyId))
        {
            // With a start of 100 and a requirement of 50, a total of 130 gives 30. If the total
            // then falls to 120, the outer Max keeps 30; at 170 the inner Min stops at 50.
            task.Progress.Value = Math.Max(task.Progress.Value, Math.Min(task.Requirement, newAmount - task.StartAmount));
        }
    }

    /// <summary>
    /// With no payload it still counts as one collection, because CollectPayload adds that step
    /// after its loop.
    /// </summary>
    public static void CollectFromCars(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, CurrencyPair[]? payload) =>
        CollectPayload(database, blob, Goal.COLLECT_FROM_CARS, now, payload.EmptyIfNull().Select(static p => (p.Id, p.Amount)));

    public static void CollectFromBallons(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, CurrencyPair[]? payload) =>
        CollectPayload(database, blob, Goal.COLLECT_FROM_BALLOONS, now, payload.EmptyIfNull().Select(static p => (p.Id, p.Amount)));

    public static void CollectCritters(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta, string? critterId)
    {
        // Ids are compared exactly, so this call reaches tasks that name the critter, and the next
        // one those that name none. FundProject, Merge and UpgradeBuilding report in pairs for the
        // same reason.
        AddProgress(database, blob, Goal.COLLECT_CRITTERS, now, delta, critterId: critterId);
        AddProgress(database, blob, Goal.COLLECT_CRITTERS, now, delta);
    }

    /// <summary>
    /// The new score must be in the blob before this is called, since it is read from there.
    /// </summary>
    public static void GainCityScore(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now) =>
        MakeProgress(database, blob, Goal.GAIN_CITY_SCORE, CalculateCityScore(database, blob), now);

    public static void Paint(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta) =>
        AddProgress(database, blob, Goal.PAINT, now, delta);

    public static void Like(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta) =>
        AddProgress(database, blob, Goal.VISIT_LIKE, now, delta);

    public static void Visit(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta) =>
        AddProgress(database, blob, Goal.VISIT, now, delta);

    public static void FundProject(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta, string? currencyId)
    {
        AddProgress(database, blob, Goal.FUND_PROJECT, now, delta, currencyId: currencyId);
        AddProgress(database, blob, Goal.FUND_PROJECT, now, delta);
    }

    public static void Merge(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta, string? buildingId)
    {
        AddProgress(database, blob, Goal.MERGE, now, delta, buildingId);
        AddProgress(database, blob, Goal.MERGE, now, delta);
    }

    public static void UpgradeBuilding(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta, string buildingId)
    {
        AddProgress(database, blob, Goal.UPGRADE_BUILDING, now, delta, buildingId);
        AddProgress(database, blob, Goal.UPGRADE_BUILDING, now, delta);
        // A special building serves another goal on top of the two reports above. No id is passed,
        // so a task of this goal must not name a building if it is to move on.
        if (database.GetDataByTypeAndId<ProtoBuilding>(buildingId)?.Special == true)
        {
            AddProgress(database, blob, Goal.UPGRADE_SPECIAL_BUILDINGS, now, delta);
        }
    }

    /// <summary>
    /// The keys of the results serve as currency ids. A result of 30 Coin adds 30 to tasks that
    /// name Coin, and the game itself adds 1 to tasks that name no currency.
    /// </summary>
    public static void PlayMinigame(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, Dictionary<string, Observable<int>> results) =>
        CollectPayload(database, blob, Goal.PLAY_MINIGAME, now, results.Select(static r => ((string?)r.Key, r.Value.Value)));

    public static void PlayMinigameVisit(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, Dictionary<string, Observable<int>> results) =>
        CollectPayload(database, blob, Goal.PLAY_MINIGAME_VISIT, now, results.Select(static r => ((string?)r.Key, r.Value.Value)));

    /// <summary>
    /// Counts the tiles anew, so it belongs after the change to the city. Tiles still under
    /// construction add nothing.
    /// </summary>
    public static void GainPopulation(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now) =>
        MakeProgress(database, blob, Goal.GAIN_POPULATION, CalculatePopulation(blob), now);

    public static void EmitPopulation(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta) =>
        AddProgress(database, blob, Goal.EMIT_POPULATION, now, delta);

    /// <summary>
    /// One report is enough, unlike in FundProject: IsCurrencyUnlocked is false without an id, so
    /// CheckRequirements lets no COLLECT_CURRENCY task through that names no currency.
    /// </summary>
    public static void CollectCurrency(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta, string? currencyId) =>
        AddProgress(database, blob, Goal.COLLECT_CURRENCY, now, delta, currencyId: currencyId);

    /// <summary>Whether a task is open that counts such a currency.</summary>
    public static bool AsksFor(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, string currencyId) =>
        BattlePassSeasonHelper.FindPlayerActiveSeason(database, now, blob) is not null
        && FindOpenTasks(database, blob, Goal.COLLECT_CURRENCY, now, null, null, currencyId).Count > 0;

    public static void ObtainNewHero(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta) =>
        AddProgress(database, blob, Goal.OBTAIN_NEW_HERO, now, delta);

    public static void LevelUpHero(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta) =>
        AddProgress(database, blob, Goal.LEVEL_UP_HERO, now, delta);

    public static void StartHeroAction(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta) =>
        AddProgress(database, blob, Goal.START_HERO_ACTION, now, delta);

    public static void FinishHeroAction(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, int delta) =>
        AddProgress(database, blob, Goal.FINISH_HERO_ACTION, now, delta);

    /// <summary>What a list of grants brought, by currency.</summary>
    public static bool TryGetCurrencyTaskProgress(IReadOnlyList<ProtoGrantResult>? grantResults, out Dictionary<string, int> currencyDeltas)
    {
        // For a null list, or one without currency grants, the dictionary is empty, not null, and
        // the method returns false.
        currencyDeltas = [];
        foreach (var result in grantResults ?? [])
        {
            if (result.GrantType == ProtoGrantResult.Type.Currency)
            {
                // Grants of the same currency are added up: 5 and 7 Cash become one entry of 12.
                currencyDeltas[result.Id!] = currencyDeltas.GetValueOrDefault(result.Id!) + result.Amount;
            }
        }

        return currencyDeltas.Count > 0;
    }

    /// <summary>Tasks about a currency go on with what was just granted of it.</summary>
    public static void CollectGranted(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, IReadOnlyList<ProtoGrantResult> grantResults)
    {
        // The returned flag isn't needed, as an empty dictionary gives the loop nothing to do.
        TryGetCurrencyTaskProgress(grantResults, out var currencyDeltas);
        foreach (var (currencyId, amount) in currencyDeltas)
        {
            CollectCurrency(database, blob, now, amount, currencyId);
        }
    }

    /// <summary>Tasks about heroes go on with those just granted.</summary>
    public static void ObtainGranted(
        IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, IReadOnlyList<ProtoGrantResult> grantResults, ISet<string> obtainedCitizens)
    {
        // The set must still be as it was before the grant; if the new heroes were already in it,
        // they would count as levelled up.
        TryGetHeroCitizenTaskProgress(grantResults, obtainedCitizens, out var newHeroCount, out var levelUpHeroCount);
        if (newHeroCount > 0)
        {
            ObtainNewHero(database, blob, now, newHeroCount);
        }

        if (levelUpHeroCount > 0)
        {
            LevelUpHero(database, blob, now, levelUpHeroCount);
        }
    }

    public static bool TryGetHeroCitizenTaskProgress(
        IReadOnlyList<ProtoGrantResult>? grantResults, ISet<string>? blobObtainedCitizens, out int newHeroCount, out int levelUpHeroCount)
    {
        (newHeroCount, levelUpHeroCount) = (0, 0);
        if (grantResults is null || blobObtainedCitizens is null)
        {
            return false;
        }

        var heroes = grantResults.Where(static r => r.GrantType == ProtoGrantResult.Type.Hero).ToList();
        // A hero found in the set is a level-up, and the rest are new: three hero grants with one
        // of them in the set give one level-up and two new heroes.
        levelUpHeroCount = heroes.Count(r => blobObtainedCitizens.Contains(r.Id!));
        newHeroCount = heroes.Count - levelUpHeroCount;
        return heroes.Count > 0;
    }

    /// <summary>Whether a daily task wants this building merged. Asked for every building, so what costs most comes last.</summary>
    public static bool ShowBuildingPick(IProtoDatabase database, PlayerBlob blob, DateTimeOffset now, string buildingId) =>
        GetDailyTaskTimeRemaining(blob, now) > TimeSpan.Zero
        && blob.BattlePassSeasonData.DailyTasks.Any(t => t.Progress.Value < t.Requirement
            && FindRecord(database, t) is { goalType: Goal.MERGE } record
            && CompareIds(record.building, buildingId))
        && BattlePassSeasonHelper.FindPlayerActiveSeason(database, now, blob) is not null;

    public static bool IsCurrencyUnlocked(PlayerBlob blob, string? currencyId) =>
        currencyId is not null && CurrencyFeatures.TryGetValue(currencyId, out var feature) && GrantHelper.IsFeatureUnlocked(blob, feature);

    /// <summary>No id only goes with no id.</summary>
    public static bool CompareIds(string? a, string? b) => string.IsNullOrEmpty(a) ? string.IsNullOrEmpty(b) : a == b;

    private static void CollectPayload(
        IProtoDatabase database, PlayerBlob blob, Goal goalType, DateTimeOffset now, IEnumerable<(string? Id, int Amount)> payload)
    {
        foreach (var (id, amount) in payload)
        {
            // An empty id would match the tasks that name no currency and add the amount to them,
            // though they count collections or games.
            if (!string.IsNullOrEmpty(id))
            {
                AddProgress(database, blob, goalType, now, amount, currencyId: id);
            }
        }

        // Runs once per event, even for an empty payload, and reaches only the tasks that name no
        // currency.
        AddProgress(database, blob, goalType, now, 1);
    }

    /// <summary>
    /// The one filter behind AddProgress, MakeProgress and AsksFor. Season tasks are looked at
    /// regardless of the time, daily tasks only until their day is over.
    /// </summary>
    private static List<BattlePassTaskData> FindOpenTasks(
        IProtoDatabase database, PlayerBlob blob, Goal goalType, DateTimeOffset now, string? buildingId, string? critterId, string? currencyId)
    {
        var data = blob.BattlePassSeasonData;
        IEnumerable<BattlePassTaskData> candidates = data.SeasonTasks;
        if (GetDailyTaskTimeRemaining(blob, now) > TimeSpan.Zero)
        {
            candidates = candidates.Concat(data.DailyTasks);
        }

        // Progress is compared first, which spares finished tasks the database lookup. A task
        // whose record is not found is left out. The matches are gathered into a list before the
        // caller changes any progress.
        return [.. candidates.Where(t => t.Progress.Value < t.Requirement
            && FindRecord(database, t) is { } record
            && record.goalType == goalType
            && CompareIds(record.building, buildingId)
            && CompareIds(record.critter, critterId)
            && CompareIds(record.currency, currencyId))];
    }

    /// <summary>
    /// Can be null, for one when the task has no id, so callers match on the result before they
    /// read it.
    /// </summary>
    private static ProtoBattlePassTask? FindRecord(IProtoDatabase database, BattlePassTaskData task) =>
        task.TaskId is { } id ? database.GetDataByTypeAndId<ProtoBattlePassTask>(id) : null;

    private static bool HasBuildingWithMinigame(IProtoDatabase database, PlayerBlob blob) => blob.Cities.Values
        .SelectMany(static c => c.TileDict.Values)
        .Any(t => t is { IsUnderConstruction: false, Id: { Length: > 0 } id } && database.GetDataByTypeAndId<ProtoBuilding>(id)?.MinigameData is not null);

    /// <summary>
    /// DiscoveredIds holds currency ids too, as CheckRequirements looks for them there, so ids that
    /// lead to no building are passed over.
    /// </summary>
    private static bool HasBuildingOfSameZone(IProtoDatabase database, PlayerBlob blob, string? buildingId) =>
        !string.IsNullOrEmpty(buildingId)
        && database.GetDataByTypeAndId<ProtoBuilding>(buildingId) is { } building
        && blob.DiscoveredIds.Any(id =>
            database.GetDataByTypeAndId<ProtoBuilding>(id) is { } discovered && discovered.ZoneData?.Type == building.ZoneData?.Type);

    private static List<ProtoBattlePassTask> ShuffleTasks(IProtoDatabase database, Func<ProtoBattlePassTask, bool> isCandidate, IRandomNumberGenerator random)
    {
        var tasks = database.EnumerateDataByType<ProtoBattlePassTask>().Where(isCandidate).ToList();
        // The shuffle goes by position, so the same seed gives the same order only if the database
        // lists its tasks in the same order on both sides. It is also the first use of the
        // generator, ahead of the draws in AddTask.
        Shuffler.InPlaceShuffle(random, tasks);
        return tasks;
    }

    // The day changes at two in the morning, eight hours west of Greenwich, by the date that the player's clock shows.
    private static DateTimeOffset GetStartOfDay(DateTimeOffset timestamp)
    {
        // Date has no kind of its own, which is why it can be combined with any offset here.
        var start = new DateTimeOffset(timestamp.Date.AddHours(2), TimeSpan.FromHours(-8));
        // At 01:00 on the 5th, eight hours west, the start would lie an hour ahead, so the day
        // that began on the 4th at 02:00 still runs. At 03:00 the start on the 5th stands.
        return start > timestamp ? start.AddDays(-1) : start;
    }
}
