/*
 * Builds a shader from sources embedded in the assembly and sets its uniforms through locations
 * that the constructor looks up once. CanvasPainter calls Use when it changes programs, then the
 * other setters for each batch that isn't flat. These write to whichever shader is enabled, so
 * they have to follow Use.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>A shader for canvases: the one that draws boxes, texts, icons and pictures, or a short one for plain colours.</summary>
internal sealed unsafe class CanvasProgram
{
    private const int AtlasUnit = 0;
    private const int PictureUnit = 1;

    private readonly int windowNumber = Gpu.WindowNumber;
    private readonly uint handle;
    private readonly int viewProjection;
    private readonly int clipAreas;
    private readonly int clipRadii;
    private readonly int materialColor;
    private readonly int effects;

    public CanvasProgram(string fragmentFile)
    {
        fixed (byte* vertex = Source("canvas.vert"), fragment = Source(fragmentFile))
        {
            handle = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        }

        // Lookups need the handle, so they come after loading. OpenGL gives -1 for a name that a
        // shader doesn't use and ignores values set there, so different fragment shaders can share
        // this constructor.
        viewProjection = Location("viewProjection");
        clipAreas = Location("clipAreas");
        clipRadii = Location("clipRadii");
        materialColor = Location("materialColor");
        effects = Location("effects");
        // SetUnit writes to the enabled shader. The program keeps its sampler units, so setting
        // them once is enough.
        Rlgl.EnableShader(handle);
        SetUnit("atlas", AtlasUnit);
        SetUnit("picture", PictureUnit);
    }

    /// <summary>False once its window is gone.</summary>
    public bool IsUsable => windowNumber == Gpu.WindowNumber;

    public void Use(in Matrix4x4 matrix, uint atlas)
    {
        Rlgl.EnableShader(handle);
        // The drawing library reads matrices the other way round than they lie in memory.
        Rlgl.SetUniformMatrix(viewProjection, Matrix4x4.Transpose(matrix));
        Rlgl.ActiveTextureSlot(AtlasUnit);
        Rlgl.EnableTexture(atlas);
    }

    public void SetPicture(uint texture)
    {
        Rlgl.ActiveTextureSlot(PictureUnit);
        Rlgl.EnableTexture(texture);
    }

    /// <summary>
    /// Both amounts travel in one vector, grey in x and flash in y.
    /// </summary>
    public void SetMaterial(Color color, float grey, float flash)
    {
        var amounts = new Vector2(grey, flash);
        Rlgl.SetUniform(materialColor, &color, (int)ShaderUniformDataType.Vec4, 1);
        Rlgl.SetUniform(effects, &amounts, (int)ShaderUniformDataType.Vec2, 1);
    }

    /// <summary>
    /// Clips go in from index 1, since 0 in a vertex means none. With 5 clips and first = 3, clips
    /// 3 and 4 land at 1 and 2, if MaxClips allows two. With none left, the program keeps its
    /// former values.
    /// </summary>
    public void SetClips(IReadOnlyList<ClipArea> clips, int first)
    {
        var count = Math.Min(clips.Count - first, CanvasBatch.MaxClips);
        if (count <= 0)
        {
            return;
        }

        var areas = stackalloc Vector4[CanvasBatch.MaxClips + 1];
        var radii = stackalloc float[CanvasBatch.MaxClips + 1];
        for (var i = 0; i < count; i++)
        {
            var rect = clips[first + i].WorldRect;
            // An area of no size must hide all, not count as none.
            areas[i + 1] = new Vector4(rect.Center, MathF.Max(rect.Width / 2, 1e-3f), rect.Height / 2);
            // A corner can't be rounder than half the shorter side: radius 8 on an area of 40 by
            // 10 becomes 5.
            radii[i + 1] = MathF.Min(clips[first + i].Radius, MathF.Min(rect.Width, rect.Height) / 2);
        }

        Rlgl.SetUniform(clipAreas, areas, (int)ShaderUniformDataType.Vec4, count + 1);
        Rlgl.SetUniform(clipRadii, radii, (int)ShaderUniformDataType.Float, count + 1);
    }

    private static byte[] Source(string file)
    {
        using var stream = typeof(CanvasProgram).Assembly.GetManifestResourceStream($"Shaders/{file}")!;
        // The extra byte stays zero and ends the text, as the shader loader gets a pointer without
        // a length.
        var text = new byte[stream.Length + 1];
        stream.ReadExactly(text, 0, (int)stream.Length);
        return text;
    }

    private void SetUnit(string sampler, int unit) => Rlgl.SetUniform(Location(sampler), &unit, (int)ShaderUniformDataType.Int, 1);

    private int Location(string name)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
        {
            return Rlgl.GetLocationUniform(handle, (sbyte*)text);
        }
    }
}
