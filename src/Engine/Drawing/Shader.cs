namespace Spirefold.Engine;

/// <summary>How a surface is drawn. The engine has a handful; materials choose one and switch its variants by keywords.</summary>
public sealed class Shader : EngineObject
{
    private static readonly Dictionary<string, Shader> ByName = [];

    private readonly Dictionary<string, ShaderProgram> programs = [];
    private string? source;

    private Shader(string name)
    {
        Name = name;
        ByName[name] = this;
    }

    /// <summary>Sunlit things with vertex colours: buildings, vehicles, trees and people. A main texture lies on top, where it is opaque.</summary>
    public static Shader Lit { get; } = new("Lit") { IsLit = true };

    /// <summary>Lit, with the grid of tiles and the borders of land parcels.</summary>
    public static Shader Ground { get; } = new("Ground") { IsLit = true, Define = "GROUND" };

    /// <summary>Colour and texture as they are, blended by alpha: markers, sprites, particles and trails.</summary>
    public static Shader Flat { get; } = new("Flat") { IsBlended = true };

    /// <summary>A rounded plate on the ground, as large as "_FootprintScaleAndOffset" says: centre x and z, size x and z.</summary>
    public static Shader Footprint { get; } = new("Footprint") { IsBlended = true };

    /// <summary>A calm sea with a line of foam where it meets the land; for meshes of <see cref="Sea"/>.</summary>
    public static Shader Water { get; } = new("Water");

    /// <summary>Puffs that rise from the object's place; for <see cref="Puffs"/>.</summary>
    public static Shader Smoke { get; } = new("Smoke") { IsBlended = true };

    internal static Shader Shadow { get; } = new("Shadow");

    internal static Shader ShadowCopy { get; } = new("ShadowCopy");

    /// <summary>Takes light and casts shadows.</summary>
    internal bool IsLit { get; private init; }

    internal bool IsBlended { get; private init; }

    private string? Define { get; init; }

    private string File => IsLit ? "lit" : Name.ToLowerInvariant();

    public static Shader? Find(string name) => ByName.GetValueOrDefault(name);

    /// <summary>The program for a set of keywords, made at its first use.</summary>
    internal ShaderProgram ProgramFor(IEnumerable<string> keywords)
    {
        // What changes nothing here needs no program of its own: compiling one can take a whole frame.
        source ??= ShaderProgram.SourceOf(File);
        var known = keywords.Where(k => source.Contains(k) && (k != "GRID" || Define is not null));
        return ProgramFor(string.Join(' ', known.Append(Define ?? "").Distinct().Order(StringComparer.Ordinal)));
    }

    internal ShaderProgram ProgramFor(string defines)
    {
        if (!programs.TryGetValue(defines, out var program) || !program.IsUsable)
        {
            programs[defines] = program = new ShaderProgram(File, defines);
        }

        return program;
    }
}
