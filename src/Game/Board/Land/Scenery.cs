using Spirefold.Engine;

namespace Spirefold;

/// <summary>What lies on open land and is no part of the city, as a path or a paddock. It is gone as long as anything stands on its way, or is planned there.</summary>
public sealed class Scenery : Component
{
    private bool isStale = true;

    /// <summary>The tiles that it covers, by their index.</summary>
    [Authored]
    public int[] Tiles { get; set; } = [];

    /// <summary>It makes room as soon as the city takes the land.</summary>
    [Authored]
    public bool IsWild { get; set; }

    [Authored]
    public SceneObject? Shown { get; set; }

    protected override void OnAwake()
    {
        GameboardModel.Instance.OnGameboardInitialized += MarkStale;
        GameboardModel.Instance.TilesChanged += MarkStale;
        GameboardModel.Instance.OnSubdivisionUnlocked += OnSubdivisionUnlocked;
        BuildModeModel.Instance.TilesChanged += MarkStale;
    }

    protected override void OnLateUpdate()
    {
        if (isStale)
        {
            isStale = false;
            Shown!.Active = Array.TrueForAll(Tiles, IsFree);
        }
    }

    protected override void OnDestroy()
    {
        GameboardModel.Instance.OnGameboardInitialized -= MarkStale;
        GameboardModel.Instance.TilesChanged -= MarkStale;
        GameboardModel.Instance.OnSubdivisionUnlocked -= OnSubdivisionUnlocked;
        BuildModeModel.Instance.TilesChanged -= MarkStale;
    }

    private bool IsFree(int index)
    {
        var tile = new TileCoordinates(index);
        return BuildModeModel.Instance.Get(tile) is null or { IsEmpty: true } && !(IsWild && LandSubdivisionSystem.Instance.IsUnlocked(tile));
    }

    private void OnSubdivisionUnlocked(string subdivisionId) => MarkStale();

    private void MarkStale() => isStale = true;
}
