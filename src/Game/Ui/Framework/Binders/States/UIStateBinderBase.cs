using Spirefold.Engine;

namespace Spirefold;

/// <summary>Reacts when a state of the host changes, as text: the name of an enumeration's value, a number, "True" or "False".</summary>
public abstract class UIStateBinderBase : UIBinderBase
{
    private string lastState = "";

    [Authored]
    [BindableProperty]
    public string StateProperty { get; set; } = "";

    [Authored] public int BindIndex { get; set; } = -1;

    /// <summary>React to every announcement, whether or not the state is another one.</summary>
    [Authored] public bool BindOnNoStateChange { get; set; }

    protected abstract void OnStateChanged(string state);

    protected override bool Reads(string member) => member == StateProperty;

    protected override void OnBind()
    {
        var state = GetPropertyValue<object>(StateProperty, BindIndex)?.ToString();
        if (state is not null && (BindOnNoStateChange || lastState.Length == 0 || state != lastState))
        {
            lastState = state;
            OnStateChanged(state);
        }
    }
}
