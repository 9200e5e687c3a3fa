namespace Spirefold;

/// <summary>Fades a loading screen in and out around changes of scene, one after the other.</summary>
public sealed class LoadingScreenSystem(TweenHelper tweenHelper, IProtoDatabase database)
{
    private readonly Queue<Transition> transitions = [];
    private QTween.Sequence? fade;

    public IProtoDatabase ProtoDB { get; } = database;

    public Observable<bool> Showing { get; } = new(false);

    /// <summary>How much of the screen's opacity has come, from 0 to 1.</summary>
    public Observable<float> Ratio { get; } = new(0);

    public Observable<float> TargetRatio { get; } = new(0);

    public Transition? LastTransition { get; private set; }

    public Transition? CurrentTransition { get; private set; }

    /// <param name="duringLoadingScreen">Runs behind the screen, and must end with <see cref="HideLoadingScreen"/>.</param>
    /// <param name="afterLoadingScreen">Runs when the screen has gone.</param>
    /// <param name="transitionArgs">By default the screen is the usual one.</param>
    public void ShowLoadingScreen(Action? duringLoadingScreen, Action? afterLoadingScreen, TransitionArgs? transitionArgs = null)
    {
        transitions.Enqueue(new Transition(duringLoadingScreen, afterLoadingScreen, transitionArgs));
        Pump();
    }

    public void HideLoadingScreen()
    {
        TargetRatio.Value = 0;
        FadeTo(0, () =>
        {
            var done = CurrentTransition;
            done?.AfterLoadingScreen?.Invoke();
            (LastTransition, CurrentTransition) = (done, null);
            Pump();
        });
    }

    private void Pump()
    {
        if (CurrentTransition is null && transitions.TryDequeue(out var next))
        {
            CurrentTransition = next;
            TargetRatio.Value = 1;
            FadeTo(1, () => next.DuringLoadingScreen?.Invoke());
        }

        Showing.Value = CurrentTransition is not null;
    }

    private void FadeTo(float ratio, Action complete) => tweenHelper.TweenFloat(
        ref fade, ratio, Ratio.Value, ProtoDB.GetSetting(Settings.LoadingScreenDuration), QTween.Ease.EaseInOutCubic, r => Ratio.Value = r, complete);
}
