using System.Numerics;

namespace Spirefold.Engine;

/// <summary>What shaders need to know of a camera.</summary>
internal readonly struct View(Camera camera)
{
    // A pixel and a half of 720.
    private const float ThinLine = 0.004f;

    private static int lastNumber;

    /// <summary>Different for each view, so that programs know whether they have its values.</summary>
    public int Number { get; } = ++lastNumber;

    public Matrix4x4 ToClip { get; } = camera.ViewMatrix * camera.ProjectionMatrix;

    public Vector3 Eye { get; } = camera.Transform.Position;

    /// <summary>How wide a thin line is, in clip space.</summary>
    public Vector2 Line { get; } = new(ThinLine * camera.PixelRect.Height / camera.PixelRect.Width, ThinLine);
}
