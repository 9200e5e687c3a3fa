using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Draws the frame: the shadows, then each camera with its overlays.</summary>
internal static class Pipeline
{
    private static readonly int GridFadeId = ShaderProperty.Id("_GridFade");
    private static readonly DrawList Solid = new();
    private static readonly DrawList Blended = new();
    private static readonly SeeThrough SeeThroughs = new();

    public static void DrawFrame() => DrawFrame(FindRehearsal(), isSeen: true);

    /// <summary>In a frame that doesn't reach the window: only what is rehearsed.</summary>
    public static void DrawUnseen()
    {
        if (FindRehearsal() is { } rehearsal)
        {
            DrawFrame(rehearsal, isSeen: false);
        }
    }

    /// <summary>Once a game has ended: what was drawn last would keep its meshes.</summary>
    public static void Restart()
    {
        Solid.Clear();
        Blended.Clear();
        SeeThroughs.Clear();
        RenderScene.Shadows.Clear();
        RenderScene.DropEmptyBatches();
    }

    private static void DrawFrame(Rehearsal? rehearsal, bool isSeen)
    {
        DrawStatistics.Clear();
        // Its time begins before the shadows are drawn.
        rehearsal?.BeginFrame();
        Prepare();
        if (rehearsal?.IsForShadows == true)
        {
            FrameTarget.Rehearse();
        }

        FrameTarget.Begin(hasView: rehearsal is null && FindSunlitCamera() is not null);
        for (var i = FirstShown(); i < Camera.All.Count; i++)
        {
            var camera = Camera.All[i];
            if (camera.Base is null && (isSeen || camera.Rehearsal is not null))
            {
                DrawWithOverlays(camera);
            }
        }

        rehearsal?.EndFrame();
        FrameTarget.End();
        GraphicsState.Restore();
    }

    /// <summary>Draws one camera now, as the scene is at this moment.</summary>
    public static void DrawOnce(Camera camera)
    {
        Prepare();
        DrawWithOverlays(camera);
        GraphicsState.Restore();
    }

    /// <summary>Draws the renderers on a canvas, which cameras skip, over what is there: depth is cleared first.</summary>
    public static void DrawModels(Camera camera, ReadOnlySpan<Renderer> renderers)
    {
        Solid.Clear();
        Blended.Clear();
        foreach (var renderer in renderers)
        {
            if (renderer is SwarmRenderer swarm && swarm.IsActiveAndEnabled && swarm.Prepare(camera) is { } pieces)
            {
                (pieces.IsBlended ? Blended : Solid).AddAll(pieces);
            }

            foreach (var placement in renderer.Placements)
            {
                if (placement.Batch is { IsDrawable: true } batch)
                {
                    (batch.IsBlended ? Blended : Solid).Add(batch, placement.Index);
                }
            }
        }

        GraphicsState.ClearDepth();
        var view = new View(camera);
        DrawCalls(Solid, view);
        DrawCalls(Blended, view);
    }

    private static void Prepare()
    {
        Rlgl.DrawRenderBatchActive();
        for (var i = 0; i < Canvas.All.Count; i++)
        {
            Canvas.All[i].Content.ClaimModels();
        }

        // Few frames have a spotlight or a grid, and asking for them in each pixel costs as much as a shadow.
        ShaderGlobals.SetKeyword("SPOTLIGHT", GlobalValues.Get("_SpotLight").W > 0);
        ShaderGlobals.SetKeyword("GRID", ShaderGlobals.GetFloat(GridFadeId) > 0);
        var begun = Stopwatch.GetTimestamp();
        RenderScene.Update();
        DrawStatistics.NotePreparation(begun);
        if (FindSunlitCamera() is { } sunlit)
        {
            RenderScene.Shadows.Update(sunlit);
        }
    }

    private static Rehearsal? FindRehearsal()
    {
        for (var i = 0; i < Camera.All.Count; i++)
        {
            if (Camera.All[i].Rehearsal is { } rehearsal)
            {
                return rehearsal;
            }
        }

        return null;
    }

    /// <summary>The last camera that covers all before it, or else the first of all.</summary>
    private static int FirstShown()
    {
        var i = Camera.All.Count - 1;
        while (i > 0 && Camera.All[i] is not { IsCovering: true, Target: null, Base: null })
        {
            i--;
        }

        return Math.Max(i, 0);
    }

    private static Camera? FindSunlitCamera()
    {
        for (var i = FirstShown(); i < Camera.All.Count; i++)
        {
            if (Camera.All[i] is { Base: null } camera && !Canvas.IsInterface(camera))
            {
                return camera;
            }
        }

        return null;
    }

    private static void DrawWithOverlays(Camera camera)
    {
        Draw(camera);
        for (var i = 0; i < camera.Overlays.Count; i++)
        {
            if (camera.Overlays[i].IsActiveAndEnabled)
            {
                Draw(camera.Overlays[i]);
            }
        }
    }

    private static void Draw(Camera camera)
    {
        SetTarget(camera);
        if (camera.ClearMode == ClearMode.Color && camera.Base is null)
        {
            GraphicsState.Clear(camera.BackgroundColor);
        }
        else if (camera.ClearMode != ClearMode.Nothing)
        {
            GraphicsState.ClearDepth();
        }

        var view = new View(camera);
        var begun = Stopwatch.GetTimestamp();
        Gather(camera, new Frustum(view.ToClip), new DetailRule(camera));
        DrawStatistics.NotePreparation(begun);
        DrawCalls(Solid, view, camera.Rehearsal);
        DrawCalls(Blended, view, camera.Rehearsal);
        CanvasPainter.Draw(camera);
    }

    private static void SetTarget(Camera camera)
    {
        var pixels = camera.PixelRect;
        if (camera.Target is { } texture)
        {
            GraphicsState.SetTarget(texture, pixels);
            return;
        }

        if (Canvas.IsInterface(camera))
        {
            FrameTarget.EndView();
        }

        var frame = FrameTarget.View;
        if (frame is not null)
        {
            // Each side by itself, multiplied first: a rounded factor would leave a strip at the edge.
            pixels = new Rect(
                pixels.X * frame.Width / Screen.Width,
                pixels.Y * frame.Height / Screen.Height,
                pixels.Width * frame.Width / Screen.Width,
                pixels.Height * frame.Height / Screen.Height);
        }

        GraphicsState.SetTarget(frame, pixels);
        if ((camera.Base ?? camera).Rehearsal is not null)
        {
            // Nobody sees it, so that there is no need to fill it.
            GraphicsState.Cut(pixels, new Rect(pixels.X, pixels.Y, 1, 1));
        }
    }

    private static void Gather(Camera camera, in Frustum frustum, in DetailRule detail)
    {
        Solid.Clear();
        Blended.Clear();
        SeeThroughs.Begin(camera);
        foreach (var batch in RenderScene.Batches)
        {
            if (!batch.IsDrawable || batch.Key.IsOnCanvas || !camera.Sees(batch.Key.Layer))
            {
                continue;
            }

            if (batch.IsBlended)
            {
                AddBlended(batch, frustum);
            }
            else
            {
                Solid.AddVisible(batch, frustum, detail);
            }
        }

        AddSwarms(camera, frustum);
        SeeThroughs.AddTo(Blended);
    }

    private static void AddSwarms(Camera camera, in Frustum frustum)
    {
        for (var i = 0; i < SwarmRenderer.All.Count; i++)
        {
            var swarm = SwarmRenderer.All[i];
            if (swarm.IsOnCanvas || !camera.Sees(swarm.SceneObject.Layer))
            {
                continue;
            }

            var bounds = swarm.Bounds;
            var sphere = new Vector4(bounds.Center, bounds.Extents.Length());
            if (!frustum.Sees(sphere) || swarm.Prepare(camera) is not { } pieces)
            {
                continue;
            }

            if (pieces.IsBlended)
            {
                SeeThroughs.Add(pieces, BlendedInstance.All, sphere);
            }
            else
            {
                Solid.AddAll(pieces);
            }
        }
    }

    private static void AddBlended(Batch batch, in Frustum frustum)
    {
        var instances = batch.Instances;
        for (var i = 0; i < instances.Length; i++)
        {
            var sphere = instances[i].Sphere;
            if (frustum.Sees(sphere))
            {
                SeeThroughs.Add(batch, i, sphere);
            }
        }
    }

    private static void DrawCalls(DrawList list, in View view, Rehearsal? rehearsal = null)
    {
        if (list.Calls.IsEmpty)
        {
            return;
        }

        list.Upload();
        GraphicsState.BlendSmooth(isFrame: false);
        var untilFlush = TrianglesUntilFlush(list);
        ShaderProgram? inUse = null;
        foreach (ref readonly var call in list.Calls)
        {
            if (rehearsal?.Takes(call, isShadow: false) == false)
            {
                continue;
            }

            var program = call.Batch.Program;
            if (program != inUse)
            {
                inUse = program;
                Begin(program, view);
            }

            DrawCall(list, rehearsal?.Shorten(call) ?? call, program);
            if (untilFlush > 0 && (untilFlush -= call.Triangles) <= 0)
            {
                GraphicsCard.Flush();
            }
        }
    }

    // The processor fills pixels with all cores but works on corners with one. Told half-way, it does both at the same time.
    private static int TrianglesUntilFlush(DrawList list)
    {
        if (!GraphicsCard.Current.IsSoftware)
        {
            return 0;
        }

        var all = 0;
        foreach (ref readonly var call in list.Calls)
        {
            all += call.Triangles;
        }

        return all / 2;
    }

    private static void Begin(ShaderProgram program, in View view)
    {
        program.Use();
        if (program.ViewNumber == view.Number)
        {
            return;
        }

        program.ViewNumber = view.Number;
        program.Set("toClip", view.ToClip);
        program.Set("eye", view.Eye);
        program.Set("time", (float)(Clock.Game % 3600));
        var shadows = RenderScene.Shadows;
        program.Set("shadowArea", new Vector4(shadows.Area.Center, 1 / shadows.Area.Side, 0));
        program.Set("sunSlope", shadows.Area.SunSlope);
        program.Set("shadowTexels", new Vector2(shadows.Size, 1f / shadows.Size));
        program.Set("shadowMap", 1, shadows.Texture);
        program.Set("values", 2, RenderScene.Values.Texture());
        program.Set("joints", 3, RenderScene.Joints.Texture());
    }

    private static void DrawCall(DrawList list, in DrawCall call, ShaderProgram program)
    {
        var key = call.Batch.Key;
        if (key.Picture is { } picture)
        {
            program.Set("picture", 0, picture.Handle);
            program.Set("pictureSlices", (float)picture.Slices);
        }

        var isLit = key.Material.Shader!.IsLit;
        GraphicsState.Prepare(isLit, key.IsMirrored, call.Batch.IsBlended);
        if (isLit && call.Batch.IsBlended)
        {
            // Only its nearest surface shows, not what lies inside.
            GraphicsState.WriteDepthAlone(true);
            list.Draw(call);
            GraphicsState.WriteDepthAlone(false);
        }

        list.Draw(call);
    }
}
