using Spirefold.Engine;

namespace Spirefold;

/// <summary>Something that a step shows in some of its states.</summary>
internal sealed class StagedHint<TState>(Func<IEnumerable<SceneObject?>> make, params TState[] states)
    where TState : struct, Enum
{
    private readonly List<SceneObject> shown = [];

    public StagedHint(Func<SceneObject?> make, params TState[] states)
        : this(() => [make()], states)
    {
    }

    /// <summary>Called each frame; with null at the end. What isn't there yet, because its target isn't, is tried again.</summary>
    public void Follow(TState? state)
    {
        var isWanted = state is { } now && states.Contains(now);
        if (!isWanted)
        {
            shown.ForEach(static o => o.Destroy());
            shown.Clear();
        }

        shown.RemoveAll(static o => o.IsDestroyed);
        if (isWanted && shown.Count == 0)
        {
            shown.AddRange(make().OfType<SceneObject>());
        }
    }

    /// <summary>It has to be made anew.</summary>
    public void Renew() => Follow(null);

    public void Recalculate() => shown.ForEach(Hints.Recalculate);
}
