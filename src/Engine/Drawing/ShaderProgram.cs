using System.Numerics;
using System.Reflection;
using System.Text;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>A shader compiled with one set of keywords.</summary>
internal sealed unsafe class ShaderProgram
{
    private readonly int windowNumber = Gpu.WindowNumber;
    private readonly uint handle;
    private readonly Dictionary<string, int> locations = [];
    private int globalsVersion = -1;

    public ShaderProgram(string name, string defines)
    {
        var preamble = new StringBuilder("#version 330\n#extension GL_ARB_texture_gather : enable\n");
        foreach (var define in defines.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            preamble.Append("#define ").Append(define).Append('\n');
        }

        preamble.Append(GlobalValues.Declaration).Append(Source("common.glsl"));
        var vertex = $"{preamble}{Source("surface.vert")}{Source(name + ".vert")}";
        var fragment = $"{preamble}{Source(name + ".frag")}";
        fixed (byte* vertexText = Encoding.UTF8.GetBytes(vertex + '\0'), fragmentText = Encoding.UTF8.GetBytes(fragment + '\0'))
        {
            handle = Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)fragmentText);
        }
    }

    /// <summary>False once its window is gone.</summary>
    public bool IsUsable => windowNumber == Gpu.WindowNumber;

    /// <summary>The last view whose values it was given.</summary>
    public int ViewNumber { get; set; }

    public void Use()
    {
        Rlgl.EnableShader(handle);
        if (globalsVersion != ShaderGlobals.Values.Version)
        {
            globalsVersion = ShaderGlobals.Values.Version;
            Span<Vector4> globals = stackalloc Vector4[GlobalValues.Count];
            GlobalValues.Fill(globals);
            fixed (Vector4* data = globals)
            {
                Rlgl.SetUniform(Location("globals"), data, (int)ShaderUniformDataType.Vec4, GlobalValues.Count);
            }
        }
    }

    public void Set(string name, float value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector2 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec2, 1);

    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    // The drawing library reads matrices the other way round than they lie in memory.
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Location(name), Matrix4x4.Transpose(value));

    /// <summary>Binds a texture to one of the program's units.</summary>
    public void Set(string name, int unit, uint texture)
    {
        Rlgl.ActiveTextureSlot(unit);
        Rlgl.EnableTexture(texture);
        Rlgl.SetUniform(Location(name), &unit, (int)ShaderUniformDataType.Int, 1);
        Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>All that a shader is made of, before its keywords are known.</summary>
    public static string SourceOf(string name) => Source("common.glsl") + Source("surface.vert") + Source(name + ".vert") + Source(name + ".frag");

    private static string Source(string file)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Shaders/{file}")
            ?? throw new FileNotFoundException($"There is no shader source {file}.");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    private int Location(string name)
    {
        if (!locations.TryGetValue(name, out var location))
        {
            fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            {
                locations[name] = location = Rlgl.GetLocationUniform(handle, (sbyte*)text);
            }
        }

        return location;
    }
}
