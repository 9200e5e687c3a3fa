namespace Spirefold;

// What a hero can do, and what the player knows of him.
public sealed partial class Citizen
{
    private static readonly TimeSpan RewardDelay = TimeSpan.FromSeconds(0.5);
    private const float GoodbyeSeconds = 1;

    private ProtoCitizenAction? action;

    /// <summary>Something that the player sees of him has changed.</summary>
    public event Action? Changed;

    public CitizenData Data { get; private set; } = null!;

    /// <summary>Ids of all levels of this hero, from the lowest.</summary>
    public IReadOnlyList<string> HeroIds { get; private set; } = [];

    /// <summary>Ids of everything he ever learns, by level.</summary>
    public IReadOnlyList<string> AllHeroActions { get; private set; } = [];

    /// <summary>Ids of what he offers now.</summary>
    public IReadOnlyList<string> ActiveActions { get; private set; } = [];

    /// <summary>Ids of what the player is shown.</summary>
    public IReadOnlyList<string> CurrentActions => IsReady ? ActiveActions : AllHeroActions;

    public override string State => VisualState.ToString();

    public CitizenState VisualState
    {
        get;
        private set
        {
            field = value;
            View?.SetState(State);
        }
    }

    /// <summary>He offers something, and waits for the player.</summary>
    public bool IsReady { get; private set; }

    public bool IsPerformingAction { get; private set; }

    /// <summary>A tile of the place that he works for, or has last.</summary>
    public int? Workplace { get; private set; }

    /// <summary>The level that the player has seen last, from 0.</summary>
    public int CurrentLevel { get; private set; }

    public bool IsMaxLevel => string.IsNullOrEmpty(Record.UpgradeTo);

    /// <summary>He has risen, and the player has yet to see it. Work comes first.</summary>
    public bool CanLevelUp => !IsReady && action is null && Data.Level > CurrentLevel && !IsMaxLevel;

    /// <summary>Makes an offer, or takes it back.</summary>
    public void SetActiveActions(IReadOnlyList<string>? offer)
    {
        (ActiveActions, IsReady) = (offer ?? [], offer is { Count: > 0 });
        ShowWhatWaits();
    }

    /// <summary>The player has seen the new level.</summary>
    public void UpgradeLevel()
    {
        ShowLevel(Data.Level);
        (View as CitizenViewModel)?.Dress(Record);
        ShowWhatWaits();
    }

    /// <summary>Takes over what was saved about him; a new level shows when the player looks at him.</summary>
    internal void Learn(CitizenData data)
    {
        Data = data;
        if (HeroIds.Count == 0)
        {
            HeroIds = Sim.GetHeroLevels(data);
            AllHeroActions = Sim.GetHeroActions(HeroIds);
            ShowLevel(data.PrevViewedLevel);
        }

        ShowWhatWaits();
    }

    internal void StartAction(ProtoCitizenAction newAction, int target)
    {
        (action, IsReady, ActiveActions, Workplace) = (newAction, false, [], target);
        VisualState = CitizenState.RUNNING;
        GoTo(target, Sim.FindPerformance(newAction)?.ArrivalOption == ArriveOptions.StaySidewalk);
        Changed?.Invoke();
    }

    private void ShowLevel(int level)
    {
        CurrentLevel = Math.Clamp(level, 0, HeroIds.Count - 1);
        Record = Sim.FindCitizenRecord(HeroIds[CurrentLevel]);
    }

    private void ShowWhatWaits()
    {
        if (VisualState != CitizenState.RUNNING)
        {
            VisualState = IsReady || CanLevelUp ? CitizenState.READY : CitizenState.WANDERING;
        }

        Changed?.Invoke();
    }

    /// <summary>He has arrived, and does his work.</summary>
    private void Perform()
    {
        if (action is null || Sim.FindPerformance(action) is not { } performance)
        {
            FinishAction();
            return;
        }

        IsPerformingAction = true;
        var figure = View as CitizenViewModel;
        figure?.Perform(performance.IntialPerformanceTrigger, performance.EnterBuildingSoundId);
        var isOutside = performance.ArrivalOption == ArriveOptions.StaySidewalk;
        ArriveTarget.Schedule(Timeline, () => Sim.CollectHeroAction(this, action, isOutside), isOutside ? (float)RewardDelay.TotalSeconds : 0);
        var end = performance.IntialPerformanceDuration;
        ArriveTarget.Schedule(Timeline, () => figure?.Perform(performance.FinalPerformanceTrigger), end);
        end += performance.FinalPerformanceDuration;
        ArriveTarget.Schedule(Timeline, () => figure?.Perform(performance.PerformanceEndTrigger), end);
        ArriveTarget.Schedule(Timeline, FinishAction, end + GoodbyeSeconds);
    }

    private void FinishAction()
    {
        (action, IsPerformingAction) = (null, false);
        VisualState = CitizenState.WANDERING;
        ShowWhatWaits();
        Wander();
    }
}
