using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>How dark the city is behind dialogs: it darkens while anyone holds a handle.</summary>
public sealed class DialogScrimSystem(IProtoDatabase database)
{
    private int refs;
    private float targetRatio;
    private bool running;

    public enum State
    {
        NoDialogs,
        Dialogs,
    }

    public static DialogScrimSystem Instance => ModelRoot.Instance.DialogScrimSystem;

    /// <summary>Back to none only when the last of the scrim has faded.</summary>
    public Observable<State> ScrimState { get; } = new();

    /// <summary>0 without a scrim, 1 when it is complete.</summary>
    public Observable<float> ScrimRatio { get; } = new();

    // Read again at each step, so that a change counts at once.
    private float Duration => database.GetSetting(Settings.DialogScrimDuration);

    public static IDisposable GetHandle()
    {
        var system = Instance;
        system.refs++;
        system.ScrimState.Value = State.Dialogs;
        system.FadeTo(1);
        return new DisposableRefCounter(system.Release);
    }

    private void Release()
    {
        refs--;
        if (refs == 0)
        {
            FadeTo(0);
        }
    }

    // A fade that runs turns round by itself.
    private void FadeTo(float ratio)
    {
        targetRatio = ratio;
        if (!running)
        {
            GameComponent.Instance.StartRoutine(Fade());
        }
    }

    private IEnumerator Fade()
    {
        running = true;
        while (MathF.Abs(ScrimRatio.Value - targetRatio) > 0.0001f)
        {
            var step = Duration > 0 ? Math.Clamp(Clock.Delta / Duration, 0, 1) : 1;
            ScrimRatio.Value += Math.Clamp(targetRatio - ScrimRatio.Value, -step, step);
            yield return null;
        }

        ScrimRatio.Value = targetRatio;
        ScrimState.Value = targetRatio > 0.5f ? State.Dialogs : State.NoDialogs;
        running = false;
    }
}
