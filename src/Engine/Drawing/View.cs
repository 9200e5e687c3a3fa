using System.Numerics;

namespace Spirefold.Engine;

/// <summary>What shaders need to know of a camera.</summary>
internal readonly struct View(Camera camera)
{
    private static int lastNumber;

    /// <summary>Different for each view, so that programs know whether they have its values.</summary>
    public int Number { get; } = ++lastNumber;

    public Matrix4x4 ToClip { get; } = camera.ViewMatrix * camera.ProjectionMatrix;

    public Vector3 Eye { get; } = camera.Transform.Position;
}
