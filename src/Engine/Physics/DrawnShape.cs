using System.Numerics;

namespace Spirefold.Engine;

/// <summary>What rays meet of an object's meshes, as they are drawn.</summary>
internal static class DrawnShape
{
    /// <param name="at">The object; all below it counts.</param>
    /// <param name="ray">In the world.</param>
    /// <param name="distance">To the nearest point, if it is nearer than this one.</param>
    /// <returns>Whether there was one.</returns>
    public static bool Meets(Transform at, Ray ray, ref float distance)
    {
        if (!at.SceneObject.Active)
        {
            return false;
        }

        // Smoke is nothing to touch, and its mesh has no shape before its shader gives it one.
        var isMet = at.SceneObject.Get<MeshRenderer>() is { Enabled: true } shown
            && shown.SharedMaterial?.Shader != Shader.Smoke
            && at.SceneObject.Get<MeshFilter>()?.Mesh is { } mesh
            && Meets(mesh, at.WorldMatrix, ray, ref distance);
        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
        {
            isMet |= Meets(children[i], ray, ref distance);
        }

        return isMet;
    }

    private static bool Meets(Mesh mesh, Matrix4x4 place, Ray ray, ref float nearest)
    {
        if (!mesh.Bounds.Transform(place).Meets(ray, out _) || !Matrix4x4.Invert(place, out var toLocal))
        {
            return false;
        }

        // Left unscaled, the direction keeps distances as they are in the world.
        var (origin, way) = (Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal));
        var (corners, triangles, isMet) = (mesh.Vertices, mesh.Triangles, false);
        for (var i = 0; i + 2 < triangles.Length; i += 3)
        {
            var corner = corners[triangles[i]];
            var (one, two) = (corners[triangles[i + 1]] - corner, corners[triangles[i + 2]] - corner);
            var across = Vector3.Cross(way, two);
            var scale = Vector3.Dot(one, across);
            var from = origin - corner;
            var share = Vector3.Dot(from, across) / scale;
            if (!(share >= 0 && share <= 1))
            {
                // Beside it, or along it.
                continue;
            }

            var over = Vector3.Cross(from, one);
            var other = Vector3.Dot(way, over) / scale;
            var distance = Vector3.Dot(two, over) / scale;
            if (other >= 0 && share + other <= 1 && distance >= 0 && distance < nearest)
            {
                (nearest, isMet) = (distance, true);
            }
        }

        return isMet;
    }
}
