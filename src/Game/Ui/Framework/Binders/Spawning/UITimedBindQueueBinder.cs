using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Binds others one after the other, so that the parts of a panel appear in turn.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UITimedBindQueueBinder : UIBinderBase
{
    private Routine? run;

    /// <summary>A member that lets the queue run, or not.</summary>
    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    [Authored] public int BindIndex { get; set; } = -1;

    [Authored] public UIBinderBase?[] BinderQueue { get; set; } = [];

    /// <summary>Seconds after each; 0 where there is none.</summary>
    [Authored] public float[] BindDurations { get; set; } = [];

    [Authored] public float StartDelay { get; set; }

    protected override bool Reads(string member) => member == BindProperty;

    protected override void OnBind()
    {
        if (run is not { IsRunning: true } && (BindProperty.Length == 0 || GetPropertyValue<bool>(BindProperty, BindIndex)))
        {
            run = StartRoutine(BindInTurn());
        }
    }

    private IEnumerator BindInTurn()
    {
        yield return Engine.Wait.Seconds(StartDelay);
        for (var i = 0; i < BinderQueue.Length; i++)
        {
            var binder = BinderQueue[i];
            if (binder != null)
            {
                binder.ForceBind();
            }

            if (BindDurations.ElementAtOrDefault(i) is > 0 and var pause)
            {
                yield return Engine.Wait.Seconds(pause);
            }
            else
            {
                while (binder is IAsynchronousBinder slow && !slow.IsBindComplete())
                {
                    yield return null;
                }
            }
        }
    }
}
