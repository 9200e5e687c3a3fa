using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows the objects that belong to the host's state, and hides those of all others.</summary>
public sealed class UIStateSwitchBinder : UIStateBinderBase
{
    [Authored] public StateObjectArrayPair[] States { get; set; } = [];

    /// <summary>Counts for a state that isn't listed.</summary>
    [Authored] public string DefaultState { get; set; } = "";

    protected override void OnStateChanged(string state)
    {
        var shown = Array.Find(States, a => a.State == state) ?? Array.FindLast(States, a => a.State == DefaultState);
        foreach (var go in States.SelectMany(static a => a.GameObjects))
        {
            if (go != null)
            {
                go.Active = shown?.GameObjects.Contains(go) == true;
            }
        }
    }
}
