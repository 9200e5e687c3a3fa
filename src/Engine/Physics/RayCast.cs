namespace Spirefold.Engine;

/// <summary>Asks which colliders lie along a ray.</summary>
public static class RayCast
{
    // Empty between two questions: what it holds would outlive its game.
    private static readonly List<RayHit> Found = [];

    /// <summary>Fills the list with all that it meets, nearest first.</summary>
    /// <param name="layers">One bit for each layer that counts.</param>
    public static void All(Ray ray, List<RayHit> hits, int layers = -1)
    {
        hits.Clear();
        foreach (var collider in BoxCollider.All)
        {
            if (((1 << collider.SceneObject.Layer) & layers) != 0 && !collider.IsDestroyed && collider.Meets(ray, out var distance))
            {
                hits.Add(new RayHit(collider, ray.At(distance), distance));
            }
        }

        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    /// <summary>The nearest that it meets.</summary>
    public static RayHit? Nearest(Ray ray, int layers = -1)
    {
        All(ray, Found, layers);
        RayHit? nearest = Found.Count > 0 ? Found[0] : null;
        Found.Clear();
        return nearest;
    }

    /// <summary>Adds what a ray meets of all that the camera sees.</summary>
    internal static void Meet(Camera camera, Ray ray, List<PointerHit> hits)
    {
        if (BoxCollider.All.Count == 0)
        {
            return;
        }

        All(ray, Found, camera.CullingMask);
        foreach (var hit in Found)
        {
            HitScan.Add(hits, new PointerHit(hit.Collider.SceneObject, camera, hit.Point, hit.Distance));
        }

        Found.Clear();
    }
}
