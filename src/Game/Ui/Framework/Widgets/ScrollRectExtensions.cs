using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

public static class ScrollRectExtensions
{
    /// <summary>Brings something in the list to the middle of its view; a frame later the list keeps to its ends again.</summary>
    public static void CenterOn(this ScrollView scrollRect, Transform target)
    {
        var viewport = scrollRect.Viewport;
        var content = scrollRect.Content!;
        scrollRect.Velocity = Vector2.Zero;
        var way = viewport.Position + new Vector3(viewport.Rect.Center, 0) - target.Position;
        content.Position += way * new Vector3(scrollRect.Horizontal ? 1 : 0, scrollRect.Vertical ? 1 : 0, 0);
        scrollRect.StartRoutine(Settle(scrollRect));
    }

    private static IEnumerator Settle(ScrollView scrollRect)
    {
        yield return null;
        scrollRect.OnScroll(default, 0);
    }
}
