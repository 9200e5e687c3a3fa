using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Where a player sees things, in pixels of the window.</summary>
internal static class Eyes
{
    // From the door to the roof.
    private static readonly float[] Heights = [0.1f, 0.3f, 0.5f, 0.8f, 1.2f, 1.7f];

    /// <summary>A part of the interface by its name.</summary>
    public static SceneObject Find(string name) => UIContext.Instance.HUDRoot!.Transform.Parent!.SceneObject.GetAllBelow<CanvasRect>().First(r => r.SceneObject.Name == name).SceneObject;

    /// <summary>The pin over a sign. Another one may hang before the sign itself.</summary>
    public static SceneObject FindPin(TileCoordinates sign) =>
        GuitarPick.All.Single(p => p.Owner?.Get<SubdivisionSign>() is { } owner && owner.Transform.ToTileCoordinates() == sign).Content!;

    public static Vector2 At(TileCoordinates tile) => At(new Vector3(tile.x + 0.5f, 0, tile.y + 0.5f));

    public static Vector2 At(Vector3 place)
    {
        var point = UIContext.Instance.CityCamera!.WorldToScreen(place);
        return new(point.X, point.Y);
    }

    /// <summary>Where a press meets this building, and nothing that stands before it.</summary>
    public static Vector2? PointOn(TileCoordinates building, bool fromRoof = false)
    {
        var isMeant = GameboardModel.Instance.GetBuilding?.Invoke(building) is { } view ? (Func<Vector2, bool>)(p => IsInWindow(p) && FindBuilding(p) == view) : static _ => false;
        return (fromRoof ? Heights.Reverse() : Heights).Select(y => At(new Vector3(building.x + 0.5f, y, building.y + 0.5f))).Where(isMeant).Select(static p => (Vector2?)p).FirstOrDefault();
    }

    public static bool IsInWindow(Vector2 pixel) => pixel.X > 0 && pixel.Y > 0 && pixel.X < Screen.Width && pixel.Y < Screen.Height;

    public static Vector2 KeepInWindow(Vector2 pixel) => Vector2.Clamp(pixel, Vector2.One, new Vector2(Screen.Width - 2, Screen.Height - 2));

    /// <summary>What a press on this part of the interface would meet first.</summary>
    public static SceneObject? FindTop(Component part) => FindTop(HeadlessInput.Find(part.SceneObject));

    /// <summary>What a press there would meet first.</summary>
    public static SceneObject? FindTop(Vector2 pixel)
    {
        var hits = new List<PointerHit>();
        EventSystem.HitTest(pixel, hits);
        return hits[0].SceneObject;
    }

    public static BuildingViewModel? FindBuilding(Vector2 pixel)
    {
        var hits = new List<PointerHit>();
        EventSystem.HitTest(pixel, hits);
        return hits.Select(static h => h.SceneObject).TakeWhile(static o => o?.Transform is not CanvasRect).Select(static o => o?.GetAbove<BuildingViewModel>()).FirstOrDefault(static b => b is not null);
    }
}
