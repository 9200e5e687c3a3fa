namespace Spirefold;

/// <summary>The button works while the player plans something.</summary>
public sealed class ButtonDisablerNoPlanning : ButtonDisabler
{
    private Observable<bool>? anyPlanning;

    protected override void OnAwake()
    {
        anyPlanning = BuildModeModel.Instance.AnyPlanning;
        anyPlanning.Changed += OnPlanningChanged;
    }

    protected override void OnStart() => SetEnabled(anyPlanning!.Value);

    protected override void OnDestroy()
    {
        if (anyPlanning is not null)
        {
            anyPlanning.Changed -= OnPlanningChanged;
        }
    }

    private void OnPlanningChanged(object? sender, EventArgs? args) => SetEnabled(anyPlanning!.Value);
}
