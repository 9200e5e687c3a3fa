using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

internal static class CameraMoves
{
    private const float ShortestGlide = 0.01f;
    private const float SecondsToTurn = 1;

    /// <summary>Glides there, or jumps when there is no time.</summary>
    public static void LookAt(Vector2 point, float seconds)
    {
        if (seconds < ShortestGlide)
        {
            GameboardCameraSystem.Instance.SetCameraFocus(point);
        }
        else
        {
            GameboardCameraSystem.Instance.LookAtMe(point, seconds);
        }
    }

    /// <summary>Whether it is on the screen, and neither below the words at its top nor below the open storage.</summary>
    public static bool IsInSight(TileCoordinates tile) =>
        UIContext.Instance.CityCamera!.WorldToViewport(new Vector3(tile.x + 0.5f, 0, tile.y + 0.5f)) is { X: > 0.05f and < 0.95f, Y: < 0.72f, Z: > 0 } place
        && place.Y > MathF.Max(0.08f, FindTopOfStorage() + 0.04f);

    /// <summary>Turns to the middle of some tiles, unless the player will see them well: neither at the edge of the screen nor below what is said.</summary>
    public static void Show(params IReadOnlyCollection<TileCoordinates> tiles)
    {
        var middle = new Vector2((float)tiles.Average(static t => t.x) + 0.5f, (float)tiles.Average(static t => t.y) + 0.5f);
        var camera = GameboardCameraSystem.Instance;
        var place = middle - camera.FocusTarget + camera.FocusPoint.Value;
        var view = UIContext.Instance.CityCamera!.WorldToViewport(new Vector3(place.X, 0, place.Y));
        if (view is not { X: > 0.2f and < 0.8f, Y: < 0.53f, Z: > 0 } || view.Y < MathF.Max(0.25f, FindTopOfStorage() + 0.04f))
        {
            LookAt(middle, SecondsToTurn);
        }
    }

    /// <summary>How much of the screen's height it covers.</summary>
    private static float FindTopOfStorage() =>
        GameHelper.FindObjectByName("Storage/Tray")?.Transform is CanvasRect { SceneObject.ActiveInHierarchy: true } tray
            ? UIContext.Instance.UICamera!.WorldToViewport(tray.ToWorld(new Vector3(0, tray.Rect.YMax, 0))).Y
            : 0;
}
