using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Tells from where on the fine details of a mesh are too small to see.</summary>
internal readonly struct DetailRule(Camera camera)
{
    // Radius on the screen, in pixels, from which window frames and door knobs are worth drawing.
    private const float SmallestRadius = 26;

    private readonly Vector3 eye = camera.Transform.Position;
    private readonly bool isOrthographic = camera.IsOrthographic;
    private readonly float pixelsAtOne = camera.IsOrthographic
        ? camera.PixelRect.Height / 2 / camera.OrthographicSize
        : camera.PixelRect.Height / 2 / MathF.Tan(camera.FieldOfView * MathF.PI / 360);

    public bool IsNear(Vector4 sphere)
    {
        var pixels = sphere.W * pixelsAtOne;
        return isOrthographic
            ? pixels > SmallestRadius
            : pixels * pixels > Vector3.DistanceSquared(eye, new Vector3(sphere.X, sphere.Y, sphere.Z)) * SmallestRadius * SmallestRadius;
    }
}
