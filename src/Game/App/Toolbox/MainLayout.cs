using Spirefold.Engine;

namespace Spirefold;

/// <summary>Fits a flat board that is so many tiles wide into the window.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class MainLayout
{
    public const float ViewScaleForBoard = 0.75f;

    private const float TabletEdge = 0.7f;
    private const float PhoneEdge = 0.15f;
    private const float TilesPerUnit = 1.3333334f;

    private static readonly PerHost<(float Width, float Height)> Tiles = new(static () => (10, 10));

    public static float ScreenWidthInTiles => Tiles.Value.Width;

    public static float ScreenHeightInTiles => Tiles.Value.Height;

    /// <summary>In pixels.</summary>
    public static float TileSize => Screen.Height / ScreenHeightInTiles;

    public static void SetGameOrthoCamera(Camera camera)
    {
        var height = ScreenWidthInTiles + (2 * (UIHelper.IsTablet ? TabletEdge : PhoneEdge));
        var aspect = (float)Screen.Width / Screen.Height;
        Tiles.Value = (ScreenWidthInTiles, aspect < 1 ? height / aspect : height);
        camera.OrthographicSize = ScreenHeightInTiles / TilesPerUnit / 2;
    }
}
