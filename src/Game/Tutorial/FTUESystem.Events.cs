/*
 * Turns events of the game into new attempts to start waiting lessons. A handler works out which
 * Missing keys the event may have satisfied; Rebucket takes the lessons under them out of waiting
 * and hands them to TryStart, which shows a lesson, files it under the next thing it lacks, or
 * drops it if it can't ever start. Changes of the loaded data or the DLC startup sort all lessons
 * anew instead.
 */
using Spirefold.Engine;

namespace Spirefold;

// What the lessons wait for, and who looks at them again when it comes.
public sealed partial class FTUESystem
{
    // The projects of the saved game that is shown; another one may be loaded over it.
    private ObservableDictionary<string, int>? jobs;

    // A server that refuses the end of a lesson brings it back once, and not again and again.
    private readonly HashSet<string> takenBack = [];

    /// <summary>
    /// FindMissing compares this with a lesson's startState, so scripts must name the controller's
    /// type exactly.
    /// </summary>
    private static string CurrentState => ToDoList.Controller?.GetType().Name ?? ProtoFTUE.kStartState_Idle;

    private void Subscribe()
    {
        ProtoDB.IsLoaded.Changed += OnEverythingChanged;
        GameComponent.Instance.DLCStartupComplete.Changed += OnEverythingChanged;
        ToDoList.Instance.OnControllerChanged += OnControllerChanged;
        CityScoreMonitoringSystem.Instance.CityScore.Changed += OnCityScoreChanged;
        GameboardModel.Instance.OnTilePlaced += OnTilePlaced;
        Player.Cities.CollectionModified += OnCitiesChanged;
        Player.CompletedFTUEs.CollectionModified += OnCompletedFTUEsChanged;
        ListenToJobs(Player.ProjectScheduleProgress);
    }

    /// <summary>
    /// Mirrors Subscribe: a handler added there must be removed here too. The GameComponent may
    /// already be gone by then.
    /// </summary>
    private void Unsubscribe()
    {
        ProtoDB.IsLoaded.Changed -= OnEverythingChanged;
        GameComponent.InstanceOrNull?.DLCStartupComplete.Changed -= OnEverythingChanged;
        ToDoList.Instance.OnControllerChanged -= OnControllerChanged;
        CityScoreMonitoringSystem.Instance.CityScore.Changed -= OnCityScoreChanged;
        GameboardModel.Instance.OnTilePlaced -= OnTilePlaced;
        Player.Cities.CollectionModified -= OnCitiesChanged;
        Player.CompletedFTUEs.CollectionModified -= OnCompletedFTUEsChanged;
        ListenToJobs(null);
    }

    /// <summary>
    /// Detaches from the old dictionary first, so that being called again with the same one leaves
    /// a single subscription; null only detaches.
    /// </summary>
    private void ListenToJobs(ObservableDictionary<string, int>? progress)
    {
        jobs?.CollectionModified -= OnJobsChanged;
        jobs = progress;
        jobs?.CollectionModified += OnJobsChanged;
    }

    private void RebucketEverything()
    {
        // CheckCriteriaAndBucket adds without looking for duplicates, so a full pass has to begin
        // with empty buckets.
        waiting.Clear();
        if (ProtoDB.IsLoaded.Value)
        {
            foreach (var lesson in ProtoDB.EnumerateDataByType<ProtoFTUE>().ToArray())
            {
                TryStart(lesson);
            }
        }
    }

    private void Rebucket(Need need, string key) => Rebucket(new Missing(need, key));

    /// <summary>
    /// The bucket is removed before its lessons are tried, because TryStart may file one under the
    /// same key again; that then goes into a new list, not the one being walked.
    /// </summary>
    private void Rebucket(Missing missing)
    {
        if (waiting.Remove(missing, out var lessons))
        {
            lessons.ForEach(TryStart);
        }
    }

    /// <summary>
    /// The matching keys are copied first, since each Rebucket changes the dictionary.
    /// </summary>
    private void Rebucket(Func<Missing, bool> which) => Array.ForEach([.. waiting.Keys.Where(which)], Rebucket);

    /// <summary>
    /// A lesson held back only by the DLC startup is in no bucket, so it takes a full pass to find
    /// it again.
    /// </summary>
    private void OnEverythingChanged(object? sender, EventArgs? args) => RebucketEverything();

    private void OnControllerChanged() => Rebucket(Need.State, CurrentState);

    private void OnCityScoreChanged(object? sender, EventArgs? args)
    {
        var score = CityScoreMonitoringSystem.Instance.CityScore.Value;
        // Level is part of the key, so one lookup can't find all that are reached: a score of 5
        // wakes the lessons waiting for 3 and 5, but not for 7.
        Rebucket(m => m.Need == Need.Level && m.Level <= score);
    }

    private void OnTilePlaced(string buildingId) => Rebucket(Need.Tile, buildingId);

    private void OnCitiesChanged(object? sender, EventArgs args)
    {
        // The project dictionary may be another one now, so listening moves to it before the
        // lessons are tried.
        ListenToJobs(Player.ProjectScheduleProgress);
        Rebucket(static m => m.Need == Need.Job);
    }

    /// <summary>Projects that are done may be what a lesson waits for, or bring a feature that one waits for.</summary>
    private void OnJobsChanged(object? sender, ObservableDictionary<string, int>.ModifiedEventArgs change)
    {
        if (change.Modification is DictionaryModification.Remove or DictionaryModification.Clear)
        {
            return;
        }

        foreach (var (schedule, progress) in Player.ProjectScheduleProgress.ToArray())
        {
            var choices = ProtoDB.GetDataByTypeAndId<ProtoProjectSchedule>(schedule)?.ProjectChoices ?? [];
            // Progress counts the choices reached from the start: with 2 of A, B and C, lessons
            // waiting for A and B are tried.
            foreach (var project in choices.Take(progress).Select(static c => c.Project).Where(static p => !string.IsNullOrEmpty(p)))
            {
                Rebucket(Need.Job, project!);
                RebucketFeatures(ProtoDB.GetDataByTypeAndId<ProtoProject>(project!)?.RewardGrants);
            }
        }
    }

    private void OnCompletedFTUEsChanged(object? sender, ObservableHashSet<string>.ModifiedEventArgs change)
    {
        var wasAdded = change.Modification is HashSetModification.Add or HashSetModification.AddRange;
        foreach (var id in change.MultipleItems?.ToArray() ?? [change.SingleItem])
        {
            if (wasAdded)
            {
                Rebucket(Need.Parent, id);
                RebucketFeatures(ProtoDB.GetDataByTypeAndId<ProtoFTUE>(id)?.RewardGrants);
            }
            else if (takenBack.Add(id))
            {
                TryStart(ProtoDB.GetDataByTypeAndId<ProtoFTUE>(id));
            }
        }
    }

    private void RebucketFeatures(ProtoGrantEntry[]? grants)
    {
        foreach (var feature in GrantHelper.GetGrantEntriesByGrantType(ProtoDB, grants.EmptyIfNull(), ProtoGrantItemType.Feature))
        {
            // The id must equal the feature's enum name, which FindMissing uses as the key.
            Rebucket(Need.Feature, feature.Id ?? "");
        }
    }
}
