/*
 * Draws canvases in list order and their batches in order, so that later ones lie over earlier
 * ones. The public Draw picks the canvases, and the private one walks the batches, calling Begin
 * before the first triangles and handing each run of models to CanvasModels. Models change the
 * graphics state, so End comes before them and Begin again after them. The programs, the atlas
 * texture and the program in use are static, shared by all canvases.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Draws canvases to the window or a texture, each as few runs of triangles.</summary>
internal static unsafe class CanvasPainter
{
    private static readonly int GreyId = ShaderProperty.Id("_Grey");
    private static readonly int FlashId = ShaderProperty.Id("_Flash");

    /// <summary>
    /// Filled anew for each run of models and passed on as a span, so it must not grow or shrink
    /// while CanvasModels draws.
    /// </summary>
    private static readonly List<Renderer> Models = [];

    private static CanvasProgram? whole;
    private static CanvasProgram? plain;
    /// <summary>
    /// Program of the last batch since Begin, kept so that Use runs only when the program changes.
    /// </summary>
    private static CanvasProgram? inUse;
    private static uint atlas;

    /// <summary>Draws what the camera shows, over what is there.</summary>
    public static void Draw(Camera camera)
    {
        for (var i = 0; i < Canvas.All.Count; i++)
        {
            if (Canvas.All[i].IsShownBy(camera))
            {
                Draw(Canvas.All[i], camera);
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

        // Stays false for a canvas that shows nothing but models, which then never calls Begin.
        var isBegun = false;
        for (var i = 0; i < content.Batches.Count; i++)
        {
            var batch = content.Batches[i];
            if (!camera.Sees(batch.Layer) || (batch.Count == 0 && batch.Model is null))
            {
                continue;
            }

            if (batch.Model is not null)
            {
                // The result is the run's last batch, and the loop's own step goes past it: for
                // models at 2, 3 and 4 it is 4, and 5 comes next.
                i = DrawModels(content, camera, i);
                isBegun = false;
                continue;
            }

            if (!isBegun)
            {
                Begin(canvas, camera);
                isBegun = true;
            }

            Draw(batch, content, camera);
        }

        End();
    }

    /// <summary>Draws all models that follow each other, so that they hide each other as in the world. Returns the last one's place.</summary>
    private static int DrawModels(CanvasContent content, Camera camera, int first)
    {
        End();
        Models.Clear();
        var (clip, alpha) = (content.Batches[first].FirstClip, content.Batches[first].Alpha);
        var last = first;
        // One area and one alpha hold for the whole call, so another clip or alpha ends the run,
        // as does a batch without a model. A model on a layer that the camera doesn't see is left
        // out but doesn't end it.
        for (var i = first;
            i < content.Batches.Count && content.Batches[i] is { Model: { } model } batch && batch.FirstClip == clip && batch.Alpha == alpha;
            i++)
        {
            last = i;
            if (camera.Sees(batch.Layer))
            {
                Models.Add(model);
            }
        }

        var area = clip < 0 ? camera.PixelRect : ToPixels(content.Clips[clip].WorldRect, camera);
        CanvasModels.Draw(CollectionsMarshal.AsSpan(Models), camera, area, alpha);
        return last;
    }

    /// <summary>
    /// Only two opposite corners are projected, so this relies on a rectangle at z = 0 that stands
    /// upright to the camera.
    /// </summary>
    private static Rect ToPixels(Rect world, Camera camera)
    {
        var low = camera.WorldToScreen(new Vector3(world.Position, 0));
        var high = camera.WorldToScreen(new Vector3(world.XMax, world.YMax, 0));
        return Rect.FromCorners(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
    }

    private static void Begin(Canvas canvas, Camera camera)
    {
        // Both programs and the atlas texture are made together, so the check on one program
        // stands for all three.
        if (whole is null || !whole.IsUsable)
        {
            (whole, plain) = (new CanvasProgram("canvas.frag"), new CanvasProgram("plain.frag"));
            atlas = Rlgl.LoadTexture(null, ShapeAtlas.Size, ShapeAtlas.Size, PixelFormat.UncompressedGrayscale, 1);
            Gpu.SetSampling(atlas, ShapeAtlas.Size, ShapeAtlas.Size, TextureFilter.Smooth, false);
            ShapeAtlas.Refresh(Upload, all: true);
        }

        ShapeAtlas.Refresh(Upload);
        GraphicsState.BlendSmooth(isFrame: camera.Target is null);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthMask();
        // Without a camera of its own, a canvas can be hidden by nearer things already in the
        // depth buffer; with one, it covers them. Neither writes depth.
        if (canvas.Camera == null)
        {
            Rlgl.EnableDepthTest();
        }
        else
        {
            Rlgl.DisableDepthTest();
        }

        // The next batch has to call Use whatever was bound before, which also gives the program
        // this camera's matrix.
        inUse = null;
        canvas.Buffer.Bind(canvas.Content);
    }

    /// <summary>
    /// Depth writing has to be on again for what follows, as OpenGL can't even clear the depth
    /// buffer without it.
    /// </summary>
    private static void End()
    {
        Rlgl.DisableVertexArray();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.EnableDepthMask();
    }

    private static void Draw(in CanvasBatch batch, CanvasContent content, Camera camera)
    {
        var program = batch.IsFlat ? plain! : whole!;
        if (program != inUse)
        {
            inUse = program;
            program.Use(camera.ViewMatrix * camera.ProjectionMatrix, atlas);
        }

        // Uniforms stay in a program between batches, so a batch without a material sets white, 0
        // and 0, or the last one's look would carry over.
        if (!batch.IsFlat)
        {
            var values = batch.Material?.Values;
            program.SetClips(content.Clips, batch.FirstClip);
            program.SetMaterial(batch.Material?.Color ?? Color.White, values?.GetFloat(GreyId) ?? 0, values?.GetFloat(FlashId) ?? 0);
            program.SetPicture(batch.Texture?.Handle ?? 0);
        }

        Rlgl.DrawVertexArray(batch.Start, batch.Count);
        DrawStatistics.NoteRun(batch.Count);
    }

    /// <summary>
    /// Takes whole rows at one byte a texel, so the length gives their number: 3 * Size bytes are 3
    /// rows, written from firstRow on.
    /// </summary>
    private static void Upload(int firstRow, ReadOnlySpan<byte> rows)
    {
        fixed (byte* data = rows)
        {
            Rlgl.UpdateTexture(atlas, 0, firstRow, ShapeAtlas.Size, rows.Length / ShapeAtlas.Size, PixelFormat.UncompressedGrayscale, data);
        }
    }
}
