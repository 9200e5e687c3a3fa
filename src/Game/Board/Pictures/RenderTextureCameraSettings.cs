using Spirefold.Engine;

namespace Spirefold;

/// <summary>Kept with the camera of a scene that pictures are taken of.</summary>
public sealed class RenderTextureCameraSettings : Component
{
    /// <summary>How long its effects have been running in the picture.</summary>
    [Authored]
    public float RenderTextureParticleSimSeconds;
}
