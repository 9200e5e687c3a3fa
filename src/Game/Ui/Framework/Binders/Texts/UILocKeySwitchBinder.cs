using Spirefold.Engine;

namespace Spirefold;

/// <summary>Changes the key of a <see cref="LocalizedText"/> with a state of the host.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UILocKeySwitchBinder : UIStateBinderBase
{
    /// <summary>By default the text on the same object.</summary>
    [Authored] public LocalizedText? Target { get; set; }

    [Authored] public LocKeyObjectPair[] LocKeys { get; set; } = [];

    /// <summary>The last key that fits counts.</summary>
    protected override void OnStateChanged(string state)
    {
        Target ??= SceneObject.Get<LocalizedText>();
        if (Target != null && Array.FindLast(LocKeys, k => k.State.Contains(state, StringComparison.Ordinal)).LocKeyString is { } key)
        {
            Target.LocKey = key;
            Target.Localize(null);
        }
    }
}
