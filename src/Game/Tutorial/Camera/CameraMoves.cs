using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

internal static class CameraMoves
{
    /// <summary>From farther away houses are too small to aim at.</summary>
    public const float ZoomToAim = 0.6f;

    private const float ShortestGlide = 0.01f;
    private const float SecondsToTurn = 1;
    private const float SecondsToSign = 0.8f;

    /// <summary>In tiles. What can't all be seen at once isn't looked for again and again.</summary>
    private const float ShortestWay = 0.5f;

    /// <summary>Of the screen's height.</summary>
    private const float BelowWords = 0.66f;

    private const float Margin = 0.08f;

    // Of the screen, that two tiles may lie apart. Towers and counters need the rest.
    private const float ShareOfWidth = 0.7f;
    private const float ShareOfHeight = 0.45f;
    private const float ZoomStep = 0.02f;

    /// <summary>Added to the player's own zoom.</summary>
    private const float CloseLook = 0.15f;

    // At the lower edge: the open storage, and the buttons for roads.
    private static readonly string[] BottomBars = ["Merge/Storage/Tray", "BuildAll/Roads"];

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

    /// <summary>Glides to a single building, and near enough to tell it from its neighbours.</summary>
    /// <param name="middle">Of its ground.</param>
    /// <param name="seconds">To get there.</param>
    public static void ShowOne(Vector3 middle, float seconds)
    {
        GameboardCameraSystem.Instance.LookAtMe(new Vector2(middle.X, middle.Z), seconds);
        ComeNear(CloseLook, ZoomToAim, seconds);
    }

    /// <summary>Nearer than the player's own zoom, and at least as near as it takes.</summary>
    public static void ComeNear(float extraZoom, float leastZoom, float seconds)
    {
        var camera = GameboardCameraSystem.Instance;
        var zoom = camera.Zoom.Value;
        camera.SetExtraZoom(Math.Clamp(zoom + extraZoom, leastZoom, 1) - zoom, seconds, freeze: false);
    }

    /// <summary>Whether it is on the screen, and neither below the words at its top nor below a bar at its lower edge. An arrow over it has room too.</summary>
    public static bool IsInSight(TileCoordinates tile) => IsInSight(tile, Vector2.Zero, margin: 0);

    /// <summary>Turns to the middle of some tiles, unless the player will see them well when the city has come to rest.</summary>
    public static void Show(params IReadOnlyCollection<TileCoordinates> tiles)
    {
        var camera = GameboardCameraSystem.Instance;
        var way = camera.FocusPoint.Value - camera.FocusTarget;
        var target = FindView(new((float)tiles.Average(static t => t.x) + 0.5f, (float)tiles.Average(static t => t.y) + 0.5f));
        if (!tiles.All(t => IsInSight(t, way, Margin)) && Vector2.Distance(target, camera.FocusTarget) > ShortestWay)
        {
            LookAt(target, SecondsToTurn);
        }
    }

    /// <summary>Looks at the middle between two tiles, from as far away as it takes to see both. The player's own zoom is only left for that.</summary>
    /// <param name="leastZoom">He comes at least so near where they stand close to each other.</param>
    public static void ShowBoth(TileCoordinates one, TileCoordinates other, float leastZoom, float seconds)
    {
        var (system, city) = (GameboardCameraSystem.Instance, UIContext.Instance.CityCamera!);
        var (eye, way) = (city.Transform, new Vector3(other.x - one.x, 0, other.y - one.y));
        var ahead = Vector3.Normalize(eye.Forward with { Y = 0 });
        var height = 2 * MathF.Tan(float.DegreesToRadians(city.FieldOfView) / 2);
        var distance = MathF.Max(
            MathF.Abs(Vector3.Dot(way, eye.Right)) / (ShareOfWidth * height * Screen.Width / Screen.Height),
            MathF.Abs(Vector3.Dot(way, ahead)) * -eye.Forward.Y / (ShareOfHeight * height));
        var settings = city.SceneObject.Get<GameboardCameraSettings>()!;
        var zoom = MathF.Max(system.Zoom.Value, leastZoom);
        while (zoom > 0 && settings.GetDistance(zoom) < distance)
        {
            zoom -= ZoomStep;
        }

        system.SetExtraZoom(MathF.Max(0, zoom) - system.Zoom.Value, seconds, freeze: false);
        LookAt(new Vector2(one.x + other.x + 1, one.y + other.y + 1) / 2, seconds);
    }

    /// <summary>Turns to land that opens.</summary>
    public static void Show(ProtoSubdivision parcel) =>
        Show([.. parcel.Tiles.EmptyIfNull().Append(parcel.SignCoordinate!).Select(static t => t.ToTileCoordinates())]);

    /// <summary>Turns to the sign that land is had from.</summary>
    public static void ShowSign(TileCoordinates sign) => LookAt(new Vector2(sign.x + 0.5f, sign.y + 0.5f), SecondsToSign);

    private static bool IsInSight(TileCoordinates tile, Vector2 way, float margin)
    {
        var (x, y) = (tile.x + 0.5f + way.X, tile.y + 0.5f + way.Y);
        return UIContext.Instance.CityCamera!.WorldToViewport(new Vector3(x, 0, y)) is { Z: > 0 } place
            && MathF.Abs(place.X - 0.5f) < 0.45f - margin
            && place.Y > FindBottom() + margin
            && place.Y < BelowWords - margin;
    }

    /// <summary>Where to look, so that a point lies in the middle between the words and what covers the lower edge.</summary>
    private static Vector2 FindView(Vector2 point)
    {
        var (city, focus) = (UIContext.Instance.CityCamera!, GameboardCameraSystem.Instance.FocusPoint.Value);
        var ahead = city.Transform.Forward with { Y = 0 };
        ahead = Vector3.Normalize(ahead);
        var middle = new Vector3(focus.X, 0, focus.Y);
        var height = city.WorldToViewport(middle).Y;
        var tiles = (height - ((FindBottom() + BelowWords) / 2)) / (city.WorldToViewport(middle + ahead).Y - height);
        return point + (new Vector2(ahead.X, ahead.Z) * tiles);
    }

    private static float FindBottom() => MathF.Max(0.08f, BottomBars.Max(FindTop) + 0.04f);

    /// <summary>How much of the screen's height a bar covers; 0 while it isn't there.</summary>
    private static float FindTop(string bar)
    {
        // It is asked for many tiles at once, and a search through all that there is would take a second.
        var ui = UIContext.Instance;
        return ui.FindPlaceInFront(ui.DialogRoot1)?.Find(bar)?.Transform is CanvasRect { SceneObject.ActiveInHierarchy: true } rect
            ? ui.UICamera!.WorldToViewport(rect.ToWorld(new Vector3(0, rect.Rect.YMax, 0))).Y
            : 0;
    }
}
