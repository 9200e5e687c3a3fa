using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tells animators what the host's state means to them.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIAnimatorStateSwitchBinder : UIStateBinderBase
{
    [Authored] public StateAnimatorArrayPair[] States { get; set; } = [];

    /// <summary>Counts for a state that isn't listed.</summary>
    [Authored] public string DefaultState { get; set; } = "";

    protected override void OnStateChanged(string state)
    {
        var entry = Array.Find(States, a => a.State == state) ?? Array.FindLast(States, a => a.State == DefaultState);
        foreach (var data in entry?.Data ?? [])
        {
            data.Apply();
        }
    }
}
