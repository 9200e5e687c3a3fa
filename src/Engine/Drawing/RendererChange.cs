namespace Spirefold.Engine;

/// <summary>What about a renderer has changed since it was last drawn.</summary>
[Flags]
internal enum RendererChange
{
    None = 0,

    /// <summary>Its place in the world.</summary>
    Pose = 1,

    /// <summary>Values that its instance carries.</summary>
    Values = 2,

    /// <summary>Mesh, materials, layer or order: it belongs to other batches now.</summary>
    Content = 4,
}
