namespace Spirefold.Engine;

public enum TextureFilter
{
    Nearest,
    Smooth,

    /// <summary>Smooth, with smaller copies for drawing it small.</summary>
    Mipmaps,
}
