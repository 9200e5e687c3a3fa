namespace Spirefold;

public sealed partial class EnhancementDialogTooltipViewModel : ViewModelBase
{
    private EnhancementDialogTooltipController? controller;
    private ProtoProjectSchedule? schedule;

    public string? Icon => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(schedule?.Currency ?? "")?.Icon;

    /// <summary>In the bundle "Dialogs".</summary>
    public string TextKey => schedule?.id + "_points_tooltip";

    public void Initialize(EnhancementDialogTooltipController controller, ProtoProjectSchedule schedule)
    {
        (this.controller, this.schedule) = (controller, schedule);
        base.Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void Close() => controller?.OnBackButton();
}
