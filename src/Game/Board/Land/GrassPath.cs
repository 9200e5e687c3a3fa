using Spirefold.Engine;

namespace Spirefold;

/// <summary>A path over open land. It is gone as long as anything stands on its way, or is planned there.</summary>
public sealed class GrassPath : Component
{
    private bool isStale = true;

    /// <summary>The tiles that it crosses, by their index.</summary>
    [Authored]
    public int[] Tiles { get; set; } = [];

    [Authored]
    public MeshRenderer? Shown { get; set; }

    protected override void OnAwake()
    {
        GameboardModel.Instance.OnGameboardInitialized += MarkStale;
        GameboardModel.Instance.TilesChanged += MarkStale;
        BuildModeModel.Instance.TilesChanged += MarkStale;
    }

    protected override void OnLateUpdate()
    {
        if (isStale)
        {
            isStale = false;
            Shown!.Enabled = Array.TrueForAll(Tiles, static t => BuildModeModel.Instance.Get(new TileCoordinates(t)) is null or { IsEmpty: true });
        }
    }

    protected override void OnDestroy()
    {
        GameboardModel.Instance.OnGameboardInitialized -= MarkStale;
        GameboardModel.Instance.TilesChanged -= MarkStale;
        BuildModeModel.Instance.TilesChanged -= MarkStale;
    }

    private void MarkStale() => isStale = true;
}
