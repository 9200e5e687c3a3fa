using Spirefold.Engine;

namespace Spirefold;

/// <summary>Explains the points that an advisor's projects ask for, and which buildings bring them.</summary>
public sealed class EnhancementDialogTooltipController : ModalController
{
    private static readonly RecordName<ProtoPrefab> EnhancementDialogTooltip = new("EnhancementDialogTooltip");
    private static readonly PerHost<Action<bool>?> tooltipVisible = new(static () => null);

    private EnhancementDialogTooltipController(ProtoProjectSchedule protoData) => ProtoData = protoData;

    public static event Action<bool>? TooltipVisible
    {
        add => tooltipVisible.Value += value;
        remove => tooltipVisible.Value -= value;
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.INSPECT;

    public override RecordName<ProtoPrefab> ID => EnhancementDialogTooltip;

    public ProtoProjectSchedule ProtoData { get; }

    protected override SceneObject? Root => UIContext.Instance.DialogRoot1;

    public static void Show(ProtoProjectSchedule protoData) => ToDoList.Add(new EnhancementDialogTooltipController(protoData));

    public override void Exit()
    {
        base.Exit();
        tooltipVisible.Value?.Invoke(false);
    }

    protected override void Initialize(SceneObject go) => InitializeOrExit<EnhancementDialogTooltipViewModel>(go, viewModel =>
    {
        viewModel.Initialize(this, ProtoData);
        tooltipVisible.Value?.Invoke(true);
    });
}
