using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tasks side by side. There are as many rows as the template has; each follows one task.</summary>
public abstract class BattlePassTaskListViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private ObservableList<BattlePassTaskData> taskDatas = [];
    private BattlePassTaskTooltipViewModel? taskTooltip;

    [Authored] public BattlePassTaskViewModel[] TaskViewModels { get; set; } = [];

    protected BattlePassDialogController? DialogController { get; private set; }

    protected abstract bool IsSeason { get; }

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out BattlePassDialogController? controller, out BattlePassDialogViewModel? _, out BattlePassTaskTooltipViewModel? tooltip, out ObservableList<BattlePassTaskData>? tasks))
        {
            LogInvalidArguments();
            return;
        }

        subscriptions.Dispose();
        base.Initialize(parent, models);
        (DialogController, taskTooltip, taskDatas) = (controller, tooltip, tasks);
        subscriptions.Add(() => tasks.CollectionModified += OnTasksModified, () => tasks.CollectionModified -= OnTasksModified);
        UpdateTaskViewModels();
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void OnTasksModified(object? sender, EventArgs change) => UpdateTaskViewModels();

    private void UpdateTaskViewModels()
    {
        // What can be taken comes first, and what was taken last.
        var tasks = taskDatas.OrderBy(static t => t.Collected.Value ? 2 : BattlePassSeasonHelper.IsCollectable(t) ? 0 : 1).ToArray();
        foreach (var (i, row) in TaskViewModels.Index())
        {
            row.SceneObject.Active = i < tasks.Length;
            if (i < tasks.Length)
            {
                row.Initialize(this, [tasks[i], IsSeason, DialogController, taskTooltip]);
            }
        }
    }
}
