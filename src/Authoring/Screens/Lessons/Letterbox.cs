using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Lessons;

/// <summary>Bars above and below the city, as in a film: while they are there, the player only looks.</summary>
internal static class Letterbox
{
    private const float Height = 130;

    public static void AddTo(CanvasRect place)
    {
        AddBar(place, Align.Top, Height);
        AddBar(place, Align.Bottom, -Height);
    }

    private static void AddBar(CanvasRect place, Align side, float wayOut)
    {
        var bar = CanvasRect.New("Letterbox", place).Along(side, Height);
        bar.Plate(Theme.Ink, 0).TakesInput = false;
        var slide = bar.SceneObject.Add<HUDTween>();
        (slide.id, slide.StartOffscreen, slide.OffScreenDelta) = ("Letterbox", true, new Vector3(0, wayOut, 0));
        (slide.InSeconds, slide.OutSeconds) = (0.4f, 0.6f);
    }
}
