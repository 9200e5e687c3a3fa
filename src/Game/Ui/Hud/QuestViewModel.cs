using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The quest that the player works on. When one is done, it says so and what that brought, as soon as he looks at his city again. After the last
/// one, and while one has to wait, it says what can be done in the city; a new title that waits comes before any quest.
/// </summary>
public sealed class QuestViewModel : ViewModelBase
{
    private const string Place = "ProjectPanel";
    private const string Hint = "hint";
    private const float SecondsOfPraise = 6;
    private const float SecondsOfAStep = 2;

    // So long the player waits for a project's last points, and longer he wants something to do.
    private const float HoursToAProject = 0.25f;

    private static readonly RecordName<ProtoSound> Chime = new("DailyTaskRewardCollect");

    private readonly Subscriptions subscriptions = new();
    private ProtoQuest? quest;

    // In the place of the quest.
    private CityStep? step;

    // Not praised yet. Of several that were done meanwhile the last one stands for all.
    private ProtoQuest? done;
    private float praiseLeft;
    private bool wasFree;

    // What quests have brought since the last praise.
    private Receipt? receipt;

    public enum QuestState
    {
        /// <summary>All are done, and nothing waits.</summary>
        NONE,
        NEXT,
        DONE,
    }

    public QuestState State { get; private set; }

    public string Goal => step?.Words ?? (quest is null ? "" : GameHelper.T2("Dialogs", quest.locKey, "num", GameHelper.FormatNumber(quest.goalAmount), "thing", Thing));

    /// <summary>How much of it is done, up to 1.</summary>
    [Observe(ObserveFrequency.Second)]
    public float Way => step?.Way ?? (quest is null ? 0 : Math.Min(1, Reached / Math.Max(1, quest.goalAmount)));

    /// <summary>What the praised one brought.</summary>
    public string Rewards { get; private set; } = "";

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    /// <summary>Nothing else wants to be read.</summary>
    private static bool IsPlayerFree =>
        ToDoList.Controller is null && ToDoList.OuterController is (null or FTUEController { IsWaiting: true }) && HUDTween.Showing(Place) && !BattlePassHudViewModel.ToasterShowing;

    /// <summary>What has to be placed or finished.</summary>
    private LocalizerToken Thing => quest switch
    {
        { goalType: QuestGoalType.BUILD, goalTileId: { } building } => GameHelper.TK("Building", $"{building}_name", quest.goalAmount),
        { goalType: QuestGoalType.PROJECT_COMPLETE } => GameHelper.TK("Dialogs", "Project", quest.goalAmount),
        _ => GameHelper.TK("Dialogs", "Building", quest!.goalAmount),
    };

    private float Reached => quest!.goalType switch
    {
        QuestGoalType.CITY_SCORE => Blob.CityScore.Value,
        QuestGoalType.COINS_PER_HOUR => CityEconomy.Instance.Rates.GetValueOrDefault(PlayerBlob.CurrencyCoinId),
        _ => Blob.QuestProgress.Value,
    };

    /// <summary>
    /// What waits in the city is shown, also for a quest that asks for a game. Who has nothing left to place sees what brings more. Otherwise an advisor tells how it
    /// is done.
    /// </summary>
    public void Ask()
    {
        if (State != QuestState.NEXT || GameboardModel.Instance.Visiting)
        {
            return;
        }

        // What he has read, though another one may come before it by now.
        var way = (step ?? FindStep())?.Go ?? quest?.goalType switch
        {
            QuestGoalType.MINIGAME => GameOutlook.FindWay(),
            QuestGoalType.BUILD or QuestGoalType.BUILD_ANY_EXCEPT when !CanWorkOn(quest) => ShowProjects,
            _ => null,
        };
        if (way is not null)
        {
            way();
        }
        else if (quest is not null)
        {
            AdvisorSceneController.Show(quest, Hint);
        }
    }

    protected override void OnUpdate()
    {
        if (!IsInitialized)
        {
            Begin();
        }
        else if (IsPlayerFree != wasFree)
        {
            // What he has just done may have been the next step.
            wasFree = !wasFree;
            ShowNewStep();
        }
        else if (wasFree)
        {
            praiseLeft -= Clock.Delta;
            if (State == QuestState.DONE && praiseLeft <= 0)
            {
                ShowNext();
            }
            else if (State != QuestState.DONE && done is not null)
            {
                Praise(done);
            }
        }
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        receipt?.Dispose();
        base.OnDestroy();
    }

    private void Begin()
    {
        if (!Blob.Initialized || GameboardModel.Instance.City.Value is null)
        {
            return;
        }

        SetupObservableProperties();
        Initialize(null, null);
        receipt = new Receipt(QuestHelper.RewardSource);
        var completed = Blob.CompletedQuest;
        subscriptions.Follow(completed, () => done = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoQuest>(completed.Value ?? ""));
        ShowNext();
        Every(SecondsOfAStep, ShowNewStep);
    }

    private void ShowNext()
    {
        quest = QuestHelper.GetQuest(Blob, ModelRoot.Instance.ProtoDB);
        step = FindStep();
        State = quest is null && step is null ? QuestState.NONE : QuestState.NEXT;
        NotifyAllPropertiesChanged();
    }

    /// <summary>On the way to a city score, projects come that need less.</summary>
    private CityStep? FindStep() =>
        !CanWorkOn(quest) ? CityStep.Find()
        : CityStep.FindNewTitle() ?? (quest!.goalType == QuestGoalType.CITY_SCORE ? CityStep.FindHelp(quest.goalAmount) : null);

    /// <summary>What has to wait makes way for what can be done.</summary>
    private static bool CanWorkOn(ProtoQuest? quest) => quest?.goalType switch
    {
        null => false,
        QuestGoalType.MINIGAME => GameOutlook.FindWay() is not null,
        QuestGoalType.CITY_SCORE => ScoreOutlook.Newest.FindPlan(quest.goalAmount - Blob.CityScore.Value).IsEnough,
        QuestGoalType.BUILD => Blob.BuildingStorage.GetEntryCountForBuilding(quest.goalTileId!) > 0,
        QuestGoalType.BUILD_ANY_EXCEPT => Blob.BuildingStorage.GetEntryCount() > 0,
        QuestGoalType.PROJECT_COMPLETE => ProjectMonitoringSystem.Instance.Projects.Values.Any(IsSoonComplete),
        _ => true,
    };

    /// <summary>It lacks nothing but points, and these come by themselves.</summary>
    private static bool IsSoonComplete(ProjectMonitoringSystem.ProjectState project) =>
        project is { Project: { } next, MeetsCityScoreRequirement: true, State: not ProjectMonitoringSystem.ProjectScheduleState.LOCKED }
        && next.Points - project.Current <= HoursToAProject * CityEconomy.Instance.Rates.GetValueOrDefault(project.ItemId!);

    private static void ShowProjects()
    {
        if (ToDoList.Controller is not EnhancementDialogController)
        {
            EnhancementDialogController.Show(ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoProjectSchedule>().FirstOrDefault());
        }
    }

    private void ShowNewStep()
    {
        if (State == QuestState.DONE || GameboardModel.Instance.Visiting || ToDoList.Controller is PlanningController)
        {
            return;
        }

        // The same words may lead to another project, hero or building by now.
        var words = step?.Words;
        step = FindStep();
        if (step?.Words != words)
        {
            ShowNext();
        }
    }

    private void Praise(ProtoQuest praised)
    {
        (quest, step, done, praiseLeft, State) = (praised, null, null, SecondsOfPraise, QuestState.DONE);
        Rewards = Receipt.Say(receipt!.Amounts);
        NotifyAllPropertiesChanged();
        SoundSystem.RaiseAudio(Chime);
        Receipt.Send(receipt.Amounts, SceneObject);
        receipt.Amounts.Clear();
    }
}
