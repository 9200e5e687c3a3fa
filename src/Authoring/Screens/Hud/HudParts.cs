using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>How the parts of the HUD come and go. Code names them by their ids, and lessons by the names of their scene objects.</summary>
internal static class HudParts
{
    public const float CounterHeight = 96;
    public const float ToolHeight = 128;

    /// <summary>Projects and tools have no room side by side.</summary>
    public const float NarrowScreen = 2480;

    private const float InSeconds = 0.25f;
    private const float OutSeconds = 0.2f;

    public static readonly Vector3 Up = new(0, 320, 0);
    public static readonly Vector3 Down = new(0, -420, 0);

    /// <summary>A place as large as the screen.</summary>
    public static CanvasRect Cover(CanvasRect hud, string name, LocatorType type)
    {
        var cover = CanvasRect.New(name, hud).Over();
        cover.SceneObject.Add<Locator>().type = type;
        return cover;
    }

    /// <summary>Leaves the screen when its id is hidden.</summary>
    public static CanvasRect SlidesAway(this CanvasRect part, string id, Vector3 way, ProtoFeature? feature = null)
    {
        Move(part, id, feature).OffScreenDelta = way;
        return part;
    }

    /// <summary>Is there when a lesson has opened its feature, and fades when its id is hidden. Its neighbours close up.</summary>
    public static CanvasRect ComesWith(this CanvasRect part, ProtoFeature feature, string id)
    {
        part.SceneObject.Name = id;
        part.SceneObject.Add<CanvasGroup>();
        part.SceneObject.Add<HudCard>();
        Move(part, id, feature).UseFade = true;
        return part;
    }

    /// <summary>Isn't there until its id is shown.</summary>
    public static void ComesUp(this CanvasRect part, string id)
    {
        var tween = Move(part, id, null);
        (tween.UseFade, tween.StartOffscreen) = (true, true);
    }

    private static HUDTween Move(CanvasRect part, string id, ProtoFeature? feature)
    {
        var tween = part.SceneObject.Add<HUDTween>();
        (tween.id, tween.feature, tween.InSeconds, tween.OutSeconds) = (id, feature, InSeconds, OutSeconds);
        return tween;
    }
}
