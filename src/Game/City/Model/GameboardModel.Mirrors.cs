/*
 * Keeps observable copies of the shown player's and city's data, and passes changes on to the
 * host, the land and the building marks. The Follow methods attach handlers and fill the mirrors
 * when a city is loaded; the Unfollow methods take the handlers off before the next load. A
 * handler added in one needs its counterpart in the other, or loading again would make it run
 * twice for each change. Changes to lists go through Repeat, which turns away those of a list that
 * is not shown.
 */
namespace Spirefold;

// What views follow of the shown player. Each mirror is filled when a city is loaded, and then takes over every change.
public sealed partial class GameboardModel
{
    public ObservableList<CitizenData> Citizens { get; } = [];

    public ObservableList<CitizenActionData> CitizenActions { get; } = [];

    /// <summary>When the running actions of heroes began, the oldest first.</summary>
    public ObservableList<DateTimeOffset> LastTimeHeroActions { get; } = [];

    /// <summary>Likes that visitors left, by tile.</summary>
    public ObservableDictionary<int, List<TileVisit>> VisitData { get; } = [];

    private void FollowContests(PlayerBlob blob)
    {
        blob.Rep.CollectionModified += OnRepChanged;
        blob.LastSeenRank.CollectionModified += OnLastSeenRankChanged;
        // The handlers report later changes only, so what is already there is checked once here.
        CheckForNewContestRank?.Invoke();
    }

    private void FollowVisits(CityData city)
    {
        city.VisitData.CollectionModified += OnVisitDataChanged;
        VisitData.ReplaceWith(city.VisitData);
    }

    private void FollowHeroes(PlayerBlob blob)
    {
        blob.Citizens.CollectionModified += OnCitizensChanged;
        Copy(blob.Citizens, Citizens);
        // The actions are not followed yet at this point. Should this call change them, the copy
        // below takes that in, and nothing is entered twice.
        host.SpawnNewHeroes();
        blob.CitizenActions.CollectionModified += OnCitizenActionsChanged;
        Copy(blob.CitizenActions, CitizenActions);
        blob.HeroActionTimeList.CollectionModified += OnLastHeroActionTimeChanged;
        Copy(blob.HeroActionTimeList, LastTimeHeroActions);
    }

    private void FollowDailyTasks(PlayerBlob blob)
    {
        var season = blob.BattlePassSeasonData;
        season.DailyTaskStartTime.Changed += OnDailyTaskStartTimeChanged;
        season.DailyTasks.CollectionModified += OnDailyTasksChanged;
        // Takes care of the tasks already in the list; OnDailyTasksChanged does the same for those
        // that come later.
        FollowProgress(season.DailyTasks);
    }

    private void FollowLand(CityData city) => city.UnlockedSubdivisions.CollectionModified += OnUnlockedSubdivisionsChanged;

    /// <summary>
    /// Taking off a handler that was not attached does nothing, so a saved game that was never
    /// followed may be passed too.
    /// </summary>
    private void UnfollowBlob(PlayerBlob blob)
    {
        blob.Wallet.Changed -= OnPlayerWalletChanged;
        blob.Rep.CollectionModified -= OnRepChanged;
        blob.LastSeenRank.CollectionModified -= OnLastSeenRankChanged;
        blob.Citizens.CollectionModified -= OnCitizensChanged;
        blob.CitizenActions.CollectionModified -= OnCitizenActionsChanged;
        blob.HeroActionTimeList.CollectionModified -= OnLastHeroActionTimeChanged;
        var season = blob.BattlePassSeasonData;
        season.DailyTaskStartTime.Changed -= OnDailyTaskStartTimeChanged;
        season.DailyTasks.CollectionModified -= OnDailyTasksChanged;
        // Reaches only the tasks now in the list. Those that left it earlier were released by
        // OnDailyTasksChanged.
        UnfollowProgress(season.DailyTasks);
    }

    private void UnfollowCity(CityData city)
    {
        city.AverageCurrencyPerHour.CollectionModified -= OnAverageCurrencyPerHourChanged;
        city.VisitData.CollectionModified -= OnVisitDataChanged;
        city.UnlockedSubdivisions.CollectionModified -= OnUnlockedSubdivisionsChanged;
        city.TapToCollectModified -= wallet.OnTapToCollectModified;
    }

    /// <summary>
    /// The whole table is copied whatever the change was, so the arguments are not needed.
    /// </summary>
    private void OnVisitDataChanged(object? sender, ObservableDictionary<int, List<TileVisit>>.ModifiedEventArgs args) =>
        VisitData.ReplaceWith(City.Value!.VisitData);

    private void OnLastSeenRankChanged(object? sender, EventArgs args) => CheckForNewContestRank?.Invoke();

    private void OnCitizensChanged(object? sender, ObservableList<CitizenData>.ModifiedEventArgs args)
    {
        // The mirror is brought up to date first, so the host hears of a hero that is already in
        // it. A change to a list that is not shown ends here, and the host is not told.
        if (!Repeat(Blob.Value!.Citizens, sender, args, Citizens))
        {
            return;
        }

        switch (args.Modification)
        {
            case ListModification.Set or ListModification.Add or ListModification.Insert:
                host.NewHeroAdded(args.SingleItem);
                break;
            case ListModification.AddRange:
                host.SpawnNewHeroes();
                break;
            case ListModification.ItemModified:
                // Repeat has no case for a change inside an item, so the mirror's own listeners
                // are told here.
                Citizens.RaiseItemModified(args.Index);
                host.HeroUpdated(args.SingleItem);
                break;
        }
    }

    private void OnCitizenActionsChanged(object? sender, ObservableList<CitizenActionData>.ModifiedEventArgs args) =>
        Repeat(Blob.Value!.CitizenActions, sender, args, CitizenActions);

    private void OnLastHeroActionTimeChanged(object? sender, ObservableList<DateTimeOffset>.ModifiedEventArgs args) =>
        Repeat(Blob.Value!.HeroActionTimeList, sender, args, LastTimeHeroActions);

    private static void Copy<T>(ObservableList<T> source, ObservableList<T> mirror)
    {
        // Without this, a second load would append to the citizens of the first.
        mirror.Clear();
        mirror.AddRange(source);
    }

    /// <summary>During a visit the player's own lists go on changing; the mirror shows another one's.</summary>
    private static bool Repeat<T>(ObservableList<T> shown, object? sender, ObservableList<T>.ModifiedEventArgs args, ObservableList<T> mirror)
    {
        // Compared by reference: the sender is the list that changed. True means only that it was
        // the shown one, even if the switch below has nothing to do for the change.
        if (sender != shown)
        {
            return false;
        }

        // The source's indices are used on the mirror as they are. Both must therefore hold the
        // same items in the same order, and each change must be repeated once and in turn: after
        // one missed insertion, a removal at 2 would take the wrong item.
        switch (args.Modification)
        {
            case ListModification.Set:
                mirror[args.Index] = args.SingleItem;
                break;
            case ListModification.Add:
                mirror.Add(args.SingleItem);
                break;
            case ListModification.AddRange:
                mirror.AddRange(args.MultipleItems!);
                break;
            case ListModification.Insert:
                mirror.Insert(args.Index, args.SingleItem);
                break;
            case ListModification.Remove:
                mirror.RemoveAt(args.Index);
                break;
            case ListModification.Clear:
                mirror.Clear();
                break;
        }

        return true;
    }

    /// <summary>
    /// The condition holds only at a building's origin tile, so a large building gets one mark, and
    /// a tile that is gone gets none. The tasks are those of the local player, whoever's city is
    /// shown.
    /// </summary>
    private void RefreshBattlePassBuilding(int index) => Mark(
        BattlePassBuildings,
        index,
        Get(index) is { Offset: TileReference.O, Id: { } id } && BattlePassTaskHelper.ShowBuildingPick(protoDB, host.LocalBlob, host.Time.UtcNow, id));

    private void OnDailyTaskStartTimeChanged(object? sender, EventArgs? args)
    {
        // A new start time can bring marks as well as take them, so every tile is tested and not
        // only the marked ones.
        foreach (var index in Data!.Keys)
        {
            RefreshBattlePassBuilding(index);
        }
    }

    // Progress only ever takes marks away.
    private void OnDailyTasksProgressChanged(object? sender, EventArgs? args)
    {
        // Goes through a copy, because the refresh may take the index out of the set, which must
        // not happen while it is enumerated.
        foreach (var index in BattlePassBuildings.ToArray())
        {
            RefreshBattlePassBuilding(index);
        }
    }

    /// <summary>
    /// Keeps one progress handler on each task in the list and none on those that left it.
    /// </summary>
    private void OnDailyTasksChanged(object? sender, ObservableList<BattlePassTaskData>.ModifiedEventArgs args)
    {
        switch (args.Modification)
        {
            case ListModification.Set:
                // The old task is released before the new one is followed, so one handler remains
                // even if both are the same object.
                UnfollowProgress([args.OldItem!]);
                FollowProgress([args.SingleItem]);
                break;
            case ListModification.Add or ListModification.Insert:
                FollowProgress([args.SingleItem]);
                break;
            case ListModification.AddRange:
                FollowProgress(args.MultipleItems!);
                break;
            case ListModification.Remove:
                UnfollowProgress([args.SingleItem]);
                break;
            case ListModification.Clear:
                // The list no longer holds these tasks, so they are taken from the event.
                UnfollowProgress(args.MultipleItems!);
                break;
        }
    }

    private void FollowProgress(IEnumerable<BattlePassTaskData> tasks)
    {
        foreach (var task in tasks)
        {
            task.Progress.Changed += OnDailyTasksProgressChanged;
        }
    }

    private void UnfollowProgress(IEnumerable<BattlePassTaskData> tasks)
    {
        foreach (var task in tasks)
        {
            task.Progress.Changed -= OnDailyTasksProgressChanged;
        }
    }

    private void OnUnlockedSubdivisionsChanged(object? sender, ObservableHashSet<string>.ModifiedEventArgs args)
    {
        if (args.Modification is not (HashSetModification.Add or HashSetModification.AddRange))
        {
            return;
        }

        // A single addition leaves MultipleItems null and is wrapped, so both kinds take the same
        // path.
        foreach (var id in args.MultipleItems ?? [args.SingleItem])
        {
            // Listeners are called before the land learns of the parcel, so they cannot count on
            // its having been told.
            OnSubdivisionUnlocked?.Invoke(id);
            Land.OnSubdivisionUnlocked(id);
        }

        // Once is enough, after the land knows all the new parcels.
        register.RefreshLockedBuildings();
    }
}
