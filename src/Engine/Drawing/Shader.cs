namespace Spirefold.Engine;

/// <summary>How a surface is drawn. The engine has a handful; materials choose one and switch its variants by keywords.</summary>
public sealed class Shader : EngineObject
{
    private static readonly Dictionary<string, Shader> ByName = [];

    private Shader(string name)
    {
        Name = name;
        ByName[name] = this;
    }

    /// <summary>Sunlit surfaces with vertex colours: buildings, ground, vehicles, trees and people.</summary>
    public static Shader Lit { get; } = new("Lit");

    /// <summary>Colour and texture as they are, blended by alpha: markers, footprints, sprites and particles.</summary>
    public static Shader Flat { get; } = new("Flat");

    public static Shader? Find(string name) => ByName.GetValueOrDefault(name);
}
