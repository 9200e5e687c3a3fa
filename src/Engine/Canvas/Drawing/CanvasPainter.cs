using System.Numerics;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Draws canvases to the window or a texture, each as few runs of triangles.</summary>
internal static unsafe class CanvasPainter
{
    private static readonly int GreyId = ShaderProperty.Id("_Grey");
    private static readonly int FlashId = ShaderProperty.Id("_Flash");

    private static CanvasProgram? program;
    private static uint atlas;

    /// <summary>Runs that the last frame took.</summary>
    public static int DrawCalls { get; set; }

    /// <summary>Draws what the camera shows, over what is there.</summary>
    public static void Draw(Camera camera)
    {
        foreach (var canvas in Canvas.All)
        {
            if (canvas.Camera == null || canvas.Camera == camera)
            {
                Draw(canvas, camera);
            }
        }
    }

    private static void Draw(Canvas canvas, Camera camera)
    {
        var content = canvas.Content;
        content.Refresh();
        if (content.Batches.Count == 0)
        {
            return;
        }

        Begin(canvas, camera);
        for (var i = 0; i < content.Batches.Count; i++)
        {
            var batch = content.Batches[i];
            if (camera.Sees(batch.Layer) && batch.Model is null)
            {
                Draw(batch, content);
            }
        }

        End();
    }

    private static void Begin(Canvas canvas, Camera camera)
    {
        if (program is null || !program.IsUsable)
        {
            program = new CanvasProgram();
            atlas = Rlgl.LoadTexture(null, ShapeAtlas.Size, ShapeAtlas.Size, PixelFormat.UncompressedGrayscale, 1);
            Gpu.SetSampling(atlas, ShapeAtlas.Size, ShapeAtlas.Size, TextureFilter.Smooth, false);
            ShapeAtlas.Refresh(Upload, all: true);
        }

        ShapeAtlas.Refresh(Upload);
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthMask();
        if (canvas.Camera == null)
        {
            Rlgl.EnableDepthTest();
        }
        else
        {
            Rlgl.DisableDepthTest();
        }

        program.Use(camera.ViewMatrix * camera.ProjectionMatrix, atlas);
        canvas.Buffer.Bind(canvas.Content);
    }

    private static void End()
    {
        Rlgl.DisableVertexArray();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.EnableDepthMask();
    }

    private static void Draw(CanvasBatch batch, CanvasContent content)
    {
        program!.SetClips(content.Clips, batch.FirstClip);
        var values = batch.Material?.Values;
        program.SetMaterial(batch.Material?.Color ?? Color.White, values?.GetFloat(GreyId) ?? 0, values?.GetFloat(FlashId) ?? 0);
        program.SetPicture(batch.Texture?.Handle ?? 0);
        Rlgl.DrawVertexArray(batch.Start, batch.Count);
        DrawCalls++;
    }

    private static void Upload(int firstRow, ReadOnlySpan<byte> rows)
    {
        fixed (byte* data = rows)
        {
            Rlgl.UpdateTexture(atlas, 0, firstRow, ShapeAtlas.Size, rows.Length / ShapeAtlas.Size, PixelFormat.UncompressedGrayscale, data);
        }
    }
}
