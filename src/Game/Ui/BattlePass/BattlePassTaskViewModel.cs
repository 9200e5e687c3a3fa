using Quarn.Content.QLocalization;
using Spirefold.Engine;
using Goal = Spirefold.BattlePassTaskGoalType;

namespace Spirefold;

/// <summary>A task: what it asks for, how far it is, and what it brings. Finished, a tap sends its points on their way.</summary>
public sealed class BattlePassTaskViewModel : ViewModelBase
{
    private const string Texts = "BattlePass";
    private const string Dialogs = "Dialogs";
    private const int MostPoints = 5;
    private const float SecondsBetweenPoints = 0.05f;

    private static readonly TextName ToGo = new(Texts, "ToGo");
    private static readonly RecordName<ProtoSound> DailyTaskRewardCollect = new("DailyTaskRewardCollect");

    private static readonly Dictionary<Goal, string> TypeKeys = new()
    {
        [Goal.COLLECT_FROM_CARS] = "Car",
        [Goal.COLLECT_FROM_BALLOONS] = "Balloon",
        [Goal.COLLECT_CRITTERS] = "Critter",
        [Goal.GAIN_CITY_SCORE] = "CityScore",
        [Goal.PAINT] = "Building",
        [Goal.VISIT_LIKE] = "Like",
        [Goal.VISIT] = "City",
        [Goal.FUND_PROJECT] = "Project",
        [Goal.MERGE] = "Building",
        [Goal.UPGRADE_BUILDING] = "Building",
        [Goal.PLAY_MINIGAME] = "Attraction",
        [Goal.PLAY_MINIGAME_VISIT] = "Attraction",
        [Goal.EMIT_POPULATION] = "CarMovingTruck_name",
    };

    private readonly Subscriptions subscriptions = new();
    private BattlePassDialogController? dialogController;
    private BattlePassTaskTooltipViewModel? taskTooltip;
    private bool isCollectProcessing;

    public enum State
    {
        NORMAL = 0,
        READY = 1,
        COMPLETE = 2,
    }

    public BattlePassTaskData? TaskData { get; private set; }

    public string FullTitle { get; private set; } = "";

    public string FullDetails { get; private set; } = "";

    /// <summary>The texts by their keys, and what stands in them.</summary>
    public string GetTitle => TaskLocKey(TaskData) + "_desc";

    public string GetDetails => TaskLocKey(TaskData) + "_details";

    public int GetLevel => TaskLevel(TaskData);

    public LocalizerToken? GetCritterToken => TaskCritterToken(TaskData);

    public LocalizerToken? GetBuildingToken => TaskBuildingToken(TaskData);

    public LocalizerToken? GetTypeToken => TaskTypeToken(TaskData);

    public LocalizerToken? GetItemToken => TaskItemToken(TaskData);

    public string GetTipCTA => TaskLocKey(TaskData) + "_tipcta";

    public int GetCurrentProgressAmount => TaskData is null ? 0 : TaskData.Progress.Value + TaskData.StartAmount;

    public int GetTargetProgressAmount => TaskTargetProgress(TaskData);

    /// <summary>Of a total only what is missing: like the bar, it counts from where the task began.</summary>
    public string ProgressText => TaskData is { StartAmount: > 0 } && !IsReady
        ? GameHelper.T(ToGo, GameHelper.FormatNumber(GetTargetProgressAmount - GetCurrentProgressAmount))
        : $"{GameHelper.FormatNumber(GetCurrentProgressAmount)}/{GameHelper.FormatNumber(GetTargetProgressAmount)}";

    public float GetProgress => GetTargetProgressAmount == 0 ? 0 : (float)GetCurrentProgressAmount / GetTargetProgressAmount;

    /// <summary>The way from where the task began: next to a large score, the part that is missing would not be seen.</summary>
    public float WayDone => TaskData is { Requirement: > 0 and var whole } task ? Math.Clamp((float)task.Progress.Value / whole, 0, 1) : GetProgress;

    public bool IsReady => TaskData is not null && GetCurrentProgressAmount >= GetTargetProgressAmount;

    public bool IsCollected => TaskData?.Collected.Value == true;

    public State GetState => IsCollected ? State.COMPLETE : IsReady ? State.READY : State.NORMAL;

    public string? GetRewards => TaskRewards(TaskData);

    public string? GetIcon => TaskData is null ? null : FindRecord(TaskData)?.icon ?? "icn-zone-residential-01";

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        subscriptions.Dispose();
        if (!ValidateArguments(models, out BattlePassTaskData? task, out bool _, out BattlePassDialogController? controller, out BattlePassTaskTooltipViewModel? tooltip))
        {
            return;
        }

        base.Initialize(parent, models);
        (TaskData, dialogController, taskTooltip, isCollectProcessing) = (task, controller, tooltip, false);
        (FullTitle, FullDetails) = (Describe(task), Describe(task, "_details"));
        subscriptions.Follow(task.Progress, NotifyAllPropertiesChanged);
        subscriptions.Follow(task.Collected, NotifyAllPropertiesChanged);
        NotifyAllPropertiesChanged();
    }

    /// <summary>Takes what is finished, and tells about anything else.</summary>
    public void Tap()
    {
        if (GetState == State.READY)
        {
            Collect();
        }
        else
        {
            ShowTaskTooltip();
        }
    }

    public void Collect()
    {
        if (!isCollectProcessing && TaskData is not null)
        {
            SoundSystem.RaiseAudio(DailyTaskRewardCollect);
            CollectAsync(TaskData).LogExceptions();
        }
    }

    public void ShowTaskTooltip() => taskTooltip?.ShowTaskTooltip(this);

    /// <summary>Signs, and below each its amount.</summary>
    public static string? TaskRewards(BattlePassTaskData? task) => task is null ? null : string.Join(
        '\n', FindRewards(task).Select(static r => $"<sprite name=\"{FindCurrency(r)!.FontSprite}\">\n{r.Amount}"));

    public static int TaskTargetProgress(BattlePassTaskData? task) => task is null ? 0 : task.Requirement + task.StartAmount;

    /// <summary>Of the building that it is about, from 1.</summary>
    public static int TaskLevel(BattlePassTaskData? task) =>
        FindRecord(task)?.building is { Length: > 0 } id && ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, id) is { } building ? building.Level(ModelRoot.Instance.ProtoDB) + 1 : 0;

    public static LocalizerToken? TaskCritterToken(BattlePassTaskData? task) => TokenOf(task, Dialogs, static r => r.critter);

    public static LocalizerToken? TaskBuildingToken(BattlePassTaskData? task) => TokenOf(task, "Building", static r => r.building);

    public static LocalizerToken? TaskItemToken(BattlePassTaskData? task) => FindRecord(task) switch
    {
        null => null,
        { currency: { Length: > 0 } id } => GameHelper.TN($"<sprite name=\"{ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(id)?.FontSprite}\">"),
        _ => GameHelper.TK(Dialogs, "", TaskTargetProgress(task)),
    };

    public static LocalizerToken? TaskTypeToken(BattlePassTaskData? task) =>
        FindRecord(task) is { } record ? GameHelper.TK(Dialogs, TypeKeys.GetValueOrDefault(record.goalType, ""), TaskTargetProgress(task)) : null;

    /// <summary>What all texts of such a task begin with.</summary>
    public static string TaskLocKey(BattlePassTaskData? task)
    {
        return FindRecord(task) is { } record
            ? $"DailyTask_{record.goalType}{Part(record.currency, "_item")}{Part(record.building, "_building")}{Part(record.critter, "_critter")}"
            : "";

        static string Part(string? id, string name) => string.IsNullOrEmpty(id) ? "" : name;
    }

    /// <summary>What it asks for, as its title says it.</summary>
    internal static string Describe(BattlePassTaskData task, string text = "_desc") => GameHelper.T2(
        Texts,
        TaskLocKey(task) + text,
        "num", GameHelper.FormatNumber(TaskTargetProgress(task)),
        "more", GameHelper.FormatNumber(task.Requirement),
        "item", TaskItemToken(task),
        "building", TaskBuildingToken(task),
        "critter", TaskCritterToken(task),
        "type", TaskTypeToken(task),
        "level", TaskLevel(task));

    internal static ProtoBattlePassTask? FindRecord(BattlePassTaskData? task) =>
        task?.TaskId is { } id ? ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBattlePassTask>(id) : null;

    /// <summary>Of currencies that there are.</summary>
    internal static IEnumerable<ProtoGrantEntry> FindRewards(BattlePassTaskData? task) => GrantHelper
        .GetGrantEntriesByGrantType(ModelRoot.Instance.ProtoDB, (FindRecord(task)?.grants).EmptyIfNull(), ProtoGrantItemType.Currency)
        .Where(static r => FindCurrency(r) is not null);

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private static LocalizerToken? TokenOf(BattlePassTaskData? task, string package, Func<ProtoBattlePassTask, string?> about) => FindRecord(task) switch
    {
        null => null,
        var record => GameHelper.TK(package, about(record) is { Length: > 0 } id ? $"{id}_name" : "", TaskTargetProgress(task)),
    };

    private static ProtoCurrency? FindCurrency(ProtoGrantEntry reward) => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(reward.Id ?? "");

    private async Task CollectAsync(BattlePassTaskData task)
    {
        isCollectProcessing = true;
        try
        {
            if (await dialogController!.CollectTaskAsync(task.TaskId!))
            {
                SendPoints();
            }
        }
        finally
        {
            isCollectProcessing = false;
        }
    }

    private void SendPoints()
    {
        var context = UIContext.Instance;
        if (SceneObject.GetAbove<BattlePassDialogViewModel>()?.FindPlaceForPoints() is { } place && context.FindDooberParams(PlayerBlob.CurrencyBPPointId) is { } usual)
        {
            var flight = usual.Shower(new DooberSpawnParameters { NumDoobersToSpawn = MostPoints, DoobersPerSpawn = 1, DelayBetweenSpawns = SecondsBetweenPoints });
            flight.OverrideTargetingParameters(SceneObject, place);
            GameComponent.Instance.StartRoutine(context.SpawnDoobers(flight));
        }
    }
}
