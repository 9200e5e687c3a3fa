using System.Numerics;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Draws models between the graphics of a canvas, as see-through as the groups that they lie in.</summary>
internal static class CanvasModels
{
    private static RenderTexture? sheet;
    private static ShaderProgram? program;

    /// <summary>Draws them over what is there, and only within an area of pixels.</summary>
    public static void Draw(ReadOnlySpan<Renderer> models, Camera camera, Rect area, float alpha)
    {
        var target = camera.PixelRect;
        area = Overlap(AreaOf(models, camera), area);
        if (area.Width <= 0 || area.Height <= 0)
        {
            return;
        }

        if (alpha < 1)
        {
            DrawFaded(models, camera, area, alpha);
        }
        else
        {
            GraphicsState.Cut(target, area);
            Pipeline.DrawModels(camera, models);
        }

        if (camera.Target is null && FrameTarget.Whole is not null)
        {
            // Their edges are to be smoothed on both sides, and graphics have said that there is nothing left to do.
            GraphicsState.Cut(target, area);
            GraphicsState.ClearAlpha();
            FrameTarget.NoteRough(area);
        }

        GraphicsState.Cut(target, target);
    }

    // As one picture, so that what lies inside a model doesn't show through it.
    private static void DrawFaded(ReadOnlySpan<Renderer> models, Camera camera, Rect area, float alpha)
    {
        var target = camera.PixelRect;
        var (width, height) = ((int)target.XMax, (int)target.YMax);
        if (sheet is null || sheet.Width != width || sheet.Height != height)
        {
            sheet?.Destroy();
            sheet = new RenderTexture(width, height, "Faded models");
        }

        GraphicsState.SetTarget(sheet, target);
        GraphicsState.Cut(target, area);
        GraphicsState.Clear(default);
        Pipeline.DrawModels(camera, models);

        GraphicsState.SetTarget(camera.Target ?? FrameTarget.Whole, target);
        GraphicsState.Cut(target, area);
        GraphicsState.BlendCovered();
        if (program is not { IsUsable: true })
        {
            program = new ShaderProgram("sheet", "");
        }

        program.Use();
        program.Set("picture", 0, sheet.Handle);
        program.Set("alpha", alpha);
        Rlgl.LoadDrawQuad();
    }

    private static Rect AreaOf(ReadOnlySpan<Renderer> models, Camera camera)
    {
        var (low, high) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var model in models)
        {
            var box = model.Bounds;
            if (box.Size == Vector3.Zero)
            {
                // Particles that are still to come.
                continue;
            }

            for (var corner = 0; corner < 8; corner++)
            {
                var side = new Vector3((corner & 1) - 0.5f, ((corner >> 1) & 1) - 0.5f, (corner >> 2) - 0.5f);
                var point = camera.WorldToScreen(box.Center + (side * box.Size));
                (low, high) = (Vector2.Min(low, new Vector2(point.X, point.Y)), Vector2.Max(high, new Vector2(point.X, point.Y)));
            }
        }

        return low.X > high.X ? default : Overlap(Rect.FromCorners(low - Vector2.One, high + Vector2.One), camera.PixelRect);
    }

    private static Rect Overlap(Rect a, Rect b) =>
        Rect.FromCorners(Vector2.Max(a.Position, b.Position), Vector2.Min(new Vector2(a.XMax, a.YMax), new Vector2(b.XMax, b.YMax)));
}
