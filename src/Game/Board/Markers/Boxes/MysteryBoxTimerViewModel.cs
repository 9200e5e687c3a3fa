namespace Spirefold;

/// <summary>How long a box stays closed, or that it can be opened.</summary>
public sealed class MysteryBoxTimerViewModel : ViewModelBase
{
    private MysteryBoxTimerDataController? controller;

    [Observe(ObserveFrequency.Second)]
    public string TimeLeftFormatted => controller is null ? "" : GameHelper.LocalizedDuration(controller.TimeLeft, 2);

    [Observe(ObserveFrequency.Second)]
    public bool TimeLeftNonZero => controller is { PaidThrough: false } && controller.TimeLeft > TimeSpan.Zero;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out MysteryBoxTimerDataController? shown))
        {
            LogInvalidArguments();
            return;
        }

        controller = shown;
        SetupObservableProperties();
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }
}
