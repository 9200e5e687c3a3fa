using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Tells from where on the fine details of a mesh are too small to see.</summary>
internal readonly struct DetailRule(Camera camera)
{
    // Pixels to a tile from which window frames and door knobs are worth drawing.
    private const float SmallTile = 64;

    // From which windows are more than a flicker.
    private const float TinyTile = 26;

    // Radius on the screen below which a thing is too small to have any.
    private const float SmallRadius = 26;

    private readonly Vector3 eye = camera.Transform.Position;
    private readonly bool isOrthographic = camera.IsOrthographic;
    private readonly float pixelsAtOne = PixelsOf(camera) / DrawingQuality.DetailThreshold / 2
        / (camera.IsOrthographic ? camera.OrthographicSize : MathF.Tan(camera.FieldOfView * MathF.PI / 360));

    /// <summary>0: near enough for details; 1: for its shape; 2: for its bulk.</summary>
    public int DistanceOf(Vector4 sphere)
    {
        // Asked thousands of times a frame, so without a root.
        var distance = isOrthographic ? 1 : Vector3.DistanceSquared(eye, new Vector3(sphere.X, sphere.Y, sphere.Z));
        var pixels = pixelsAtOne * pixelsAtOne;
        if (pixels < distance * TinyTile * TinyTile)
        {
            return 2;
        }

        return pixels > distance * SmallTile * SmallTile && pixels * sphere.W * sphere.W > distance * SmallRadius * SmallRadius ? 0 : 1;
    }

    // A view that is drawn in fewer pixels than the window has shows fewer details, too.
    private static float PixelsOf(Camera camera) => camera.PixelRect.Height * (camera.Target is null ? Screen.ViewScale : 1);
}
