using System.Collections;
using Spirefold.Engine;
using Goal = Spirefold.BattlePassTaskGoalType;

namespace Spirefold;

/// <summary>Tells about a task, and leads to where it can be done.</summary>
public sealed class BattlePassTaskTooltipViewModel : ViewModelBase
{
    private const float SecondsToLook = 0.5f;

    private static readonly TextName Okay = new("Dialogs", "Okay");

    private BattlePassDialogController? dialogController;
    private BattlePassTaskViewModel? taskViewModel;

    public bool IsTooltipEnabled => taskViewModel is not null;

    public string TooltipTitle => taskViewModel?.FullTitle ?? "";

    public string TooltipIcon => taskViewModel?.GetIcon ?? "";

    /// <summary>The one that is to be merged, where the task names one: not every player knows them all by name.</summary>
    public string? BuildingId => Record?.building;

    public bool HasBuilding => !string.IsNullOrEmpty(BuildingId);

    /// <summary>Of the building, from 1.</summary>
    public int BuildingLevel => BattlePassTaskViewModel.TaskLevel(taskViewModel?.TaskData);

    public string TooltipDescription => taskViewModel?.FullDetails ?? "";

    public IEnumerable<ProtoGrantEntry> Rewards => BattlePassTaskViewModel.FindRewards(taskViewModel?.TaskData);

    public string TooltipCTA => taskViewModel?.GetTipCTA is { } key && GameHelper.LocKeyExists(Okay.Bundle, key) ? GameHelper.T(Okay.Bundle, key) : GameHelper.T(Okay);

    public bool CanShowTooltipCTA => taskViewModel is null || Record?.goalType switch
    {
        null => false,
        Goal.PAINT or Goal.MERGE or Goal.UPGRADE_BUILDING => FindBuilding() is not null,
        Goal.PLAY_MINIGAME => FindMinigame() is not null,
        Goal.PLAY_MINIGAME_VISIT => FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.Visits),
        _ => true,
    };

    private static ModelRoot Game => ModelRoot.Instance;

    private static GameboardModel Board => Game.GameboardModel;

    private ProtoBattlePassTask? Record => BattlePassTaskViewModel.FindRecord(taskViewModel?.TaskData);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (ValidateArguments(models, out BattlePassDialogController? controller))
        {
            dialogController = controller;
            base.Initialize(parent, models);
            NotifyAllPropertiesChanged();
        }
    }

    public void ShowTaskTooltip(BattlePassTaskViewModel task) => Show(task);

    public void HideToolTip() => Show(null);

    /// <summary>Goes to where the task can be done.</summary>
    public void ConfirmTooltip()
    {
        switch (Record?.goalType)
        {
            case Goal.MERGE when HasBuilding:
                Leave(FindBuilding(), static b => MergeController.ShowPartners(OriginOf(b).index));
                break;
            case Goal.PAINT or Goal.MERGE or Goal.UPGRADE_BUILDING:
                Leave(FindBuilding(), LookAt);
                break;
            case Goal.FUND_PROJECT:
                Leave(FindProject(), EnhancementDialogController.Show);
                break;
            case Goal.PLAY_MINIGAME:
                Leave(FindMinigame(), LookAt);
                break;
            case Goal.PLAY_MINIGAME_VISIT:
                Leave(NpcCityAvailableViewModel.FindCityToVisit(), VisitController.Show);
                break;
            default:
                HideToolTip();
                break;
        }
    }

    private static BuildingViewModel? ViewAt(TileCoordinates place) => Board.GetBuilding?.Invoke(place);

    private BuildingViewModel? FindBuilding()
    {
        var isThere = Record?.building is { Length: > 0 } id
            ? Board.TryFindBuilding(id, out var place)
            : Board.TryFindBuildingByZoneType(Record?.goalType == Goal.PAINT ? ZoneType.HOME : ZoneType.HOLE, out place);
        return isThere ? ViewAt(place) : null;
    }

    private static BuildingViewModel? FindMinigame()
    {
        foreach (var building in Game.ProtoDB.EnumerateDataByType<ProtoBuilding>().Where(static b => b.MinigameData is not null))
        {
            if (Board.TryFindBuilding(building.id, out var place))
            {
                return ViewAt(place);
            }
        }

        return null;
    }

    /// <summary>One that can be completed, or the one that has come furthest.</summary>
    private static ProtoProjectSchedule? FindProject() => Game.ProjectMonitoringSystem.Projects.Values
        .Where(static p => p.State is not (ProjectMonitoringSystem.ProjectScheduleState.LOCKED or ProjectMonitoringSystem.ProjectScheduleState.ALL_COMPLETE))
        .MaxBy(static p => p.State == ProjectMonitoringSystem.ProjectScheduleState.COMPLETE ? float.MaxValue : (float)p.Current / Math.Max(1, p.Project?.CityScore ?? 1))?.Schedule;

    private static TileCoordinates OriginOf(BuildingViewModel building) => new(Board.GetOriginIndex(building.Transform.ToTileCoordinates().index));

    // It isn't tapped: the pin over it would only lead back here.
    private static void LookAt(BuildingViewModel building)
    {
        building.React();
        CameraMoves.ShowOne(GameboardHelper.GetCenter(OriginOf(building), GameboardHelper.GetFootprint(building.CellData!)), SecondsToLook);
    }

    private void Leave<T>(T? target, Action<T> go)
        where T : class
    {
        if (target is not null)
        {
            HideToolTip();
            dialogController!.Close();
            GameComponent.Instance.StartRoutine(GoWhenClosed());
        }

        // Until then the city answers to nobody.
        IEnumerator GoWhenClosed()
        {
            while (ToDoList.Controller is BattlePassDialogController)
            {
                yield return null;
            }

            go(target!);
        }
    }

    private void Show(BattlePassTaskViewModel? task)
    {
        taskViewModel = task;
        NotifyAllPropertiesChanged();
    }
}
