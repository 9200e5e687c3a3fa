using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows its object only while a flag of the player is set.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class FlagDisabler : Component
{
    private readonly Observable<bool> watcher = new();

    [Authored] public string flag = "";

    private static ObservableDictionary<string, int> Flags => LocalPlayerInfo.Instance.Blob.Flags;

    protected override void OnAwake()
    {
        Flags.CollectionModified += OnFlagsModified;
        OnFlagsModified(null, EventArgs.Empty);
        watcher.Changed += Show;
    }

    protected override void OnStart() => Show(null, null);

    protected override void OnDestroy()
    {
        Flags.CollectionModified -= OnFlagsModified;
        watcher.Changed -= Show;
    }

    private void OnFlagsModified(object? sender, EventArgs args) => watcher.Value = Flags.TryGetValue(flag, out var value) && value > 0;

    private void Show(object? sender, EventArgs? args) => SceneObject.Active = watcher.Value;
}
