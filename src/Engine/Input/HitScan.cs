using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Looks for what lies under a point of the window, camera by camera, the last drawn first.</summary>
internal static class HitScan
{
    // Graphics that lie on one plane have the same distance, but for rounding.
    private const float SamePlane = 1e-3f;

    public static void Run(Vector2 screen, List<PointerHit> hits)
    {
        hits.Clear();
        for (var i = Camera.All.Count - 1; i >= 0; i--)
        {
            var camera = Camera.All[i];
            if (camera.Base is not null)
            {
                continue;
            }

            for (var overlay = camera.Overlays.Count - 1; overlay >= 0; overlay--)
            {
                if (camera.Overlays[overlay].IsActiveAndEnabled)
                {
                    Scan(camera.Overlays[overlay], screen, hits);
                }
            }

            Scan(camera, screen, hits);
        }
    }

    /// <summary>Adds a hit, unless its object was met before.</summary>
    public static void Add(List<PointerHit> hits, PointerHit hit)
    {
        foreach (var other in hits)
        {
            if (ReferenceEquals(other.SceneObject, hit.SceneObject))
            {
                return;
            }
        }

        hits.Add(hit);
    }

    // The interface is in front of the scene; in the scene, what is nearer is.
    private static void Scan(Camera camera, Vector2 screen, List<PointerHit> hits)
    {
        if (camera.Target is not null || !camera.PixelRect.Contains(screen))
        {
            return;
        }

        var ray = camera.ScreenRay(screen);
        MeetCanvases(camera, ray, hits, inScene: false);
        var first = hits.Count;
        MeetCanvases(camera, ray, hits, inScene: true);
        RayCast.Meet(camera, ray, hits);
        SortByDistance(hits, first);
    }

    private static void MeetCanvases(Camera camera, Ray ray, List<PointerHit> hits, bool inScene)
    {
        for (var i = Canvas.All.Count - 1; i >= 0; i--)
        {
            var canvas = Canvas.All[i];
            if (canvas.Camera == null == inScene && canvas.IsShownBy(camera))
            {
                canvas.Meet(camera, ray, hits);
            }
        }
    }

    // Leaves equal ones in their order; there are never many.
    private static void SortByDistance(List<PointerHit> hits, int first)
    {
        for (var i = first + 1; i < hits.Count; i++)
        {
            for (var at = i; at > first && hits[at].Distance < hits[at - 1].Distance - SamePlane; at--)
            {
                (hits[at], hits[at - 1]) = (hits[at - 1], hits[at]);
            }
        }
    }
}
