using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>
/// The sun's shadows. What stands still is drawn once into a map that is kept; a change redraws only its own surroundings,
/// and a moving camera only the strips that come into the map.
/// What moves is drawn each frame into a second map, over a copy of the kept one.
/// </summary>
internal sealed class ShadowMap
{
    // Beyond that many separate changes one redraw of everything is cheaper.
    private const int MostChanges = 24;

    // Texels to a tile from which a lamp post has a shadow.
    private const float CoarseTexels = 64;

    private readonly DrawList casters = new();
    private readonly List<Rect> changes = [];
    private readonly List<Rect> stale = [];
    private readonly Batch square = new(new BatchKey(Quads.Unit, Quads.Unit.Parts[0], new Material(Shader.ShadowCopy), null, 0, 0, false, false, false, false));
    private ShadowTarget kept = new();
    private ShadowTarget live = new();
    private ShadowArea area = new(default, 1, default);
    private Rect castersRect;
    private int layers;
    private Rehearsal? rehearsal;
    private bool hasMovers;
    private bool isLiveComplete;

    /// <summary>Pixels along a side.</summary>
    public int Size => kept.Size;

    public ShadowArea Area => area;

    public uint Texture => hasMovers ? live.Texture : kept.Texture;

    /// <summary>Something there was moved, added or removed.</summary>
    public void NoteChange(Vector4 sphere) => changes.Add(ShadowArea.Footprint(sphere, area.SunSlope));

    public void Clear() => casters.Clear();

    public void Update(Camera camera)
    {
        // One for shaders alone finds the shadows as they will be.
        var current = camera.Rehearsal is { IsForShaders: false } whole ? whole : null;
        if (current is not null && (kept.Size == 0 || live.Size == 0))
        {
            // Memory for each takes long enough for a frame of its own.
            (kept.Size == 0 ? kept : live).Require(DrawingQuality.ShadowTexels);
            current.Cut();
            return;
        }

        var towardsSun = GlobalValues.Get("_LightDir");
        var slope = ShadowArea.SlopeOf(new Vector3(towardsSun.X, MathF.Max(towardsSun.Y, 0.2f), towardsSun.Z));
        // What a rehearsal draws on its way is full of holes.
        var isAnew = layers != camera.CullingMask || (current?.IsForShadows ?? rehearsal is { IsComplete: false });
        (layers, rehearsal) = (camera.CullingMask, current);
        var begun = Stopwatch.GetTimestamp();
        SortCasters(slope);
        DrawStatistics.NotePreparation(begun);
        var wanted = ChooseArea(camera, slope);
        isAnew |= changes.Count > MostChanges || !wanted.SharesTexelsWith(area);
        var size = isAnew || Size == 0 ? DrawingQuality.ShadowTexels : Size;
        if (kept.Require(size) | live.Require(size) | isAnew)
        {
            area = wanted;
            changes.Clear();
            changes.Add(area.Rect);
            isLiveComplete = false;
        }
        else if (wanted != area)
        {
            MoveTo(wanted);
        }

        if (changes.Count > 0)
        {
            DrawKept();
        }

        if (hasMovers && rehearsal?.IsForShadows != false)
        {
            DrawLive();
        }
        else
        {
            isLiveComplete = false;
        }

        changes.Clear();
    }

    // Of casters, as seen from the camera: thin things leave no shadow on a coarse map.
    private int Distance => kept.Size < area.Side * CoarseTexels ? 2 : 1;

    private static bool Casts(Batch batch) => batch is { IsDrawable: true, Key: { CastsShadow: true, IsOnCanvas: false } };

    private bool IsLit(Batch batch) => Casts(batch) && (layers & (1 << batch.Key.Layer)) != 0;

    /// <summary>Takes those that have come to rest into the kept map.</summary>
    private void SortCasters(Vector2 slope)
    {
        hasMovers = false;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var batch in RenderScene.Batches)
        {
            if (!IsLit(batch))
            {
                continue;
            }

            foreach (ref var instance in batch.Instances)
            {
                if (!instance.HasKeptShadow && instance.StillFrom <= Clock.Frame)
                {
                    instance.HasKeptShadow = true;
                    NoteChange(instance.Sphere);
                }

                hasMovers |= !instance.HasKeptShadow;
                var footprint = ShadowArea.Footprint(instance.Sphere, slope);
                min = Vector2.Min(min, footprint.Position);
                max = Vector2.Max(max, footprint.Position + footprint.Size);
            }
        }

        castersRect = min.X < max.X ? Rect.FromCorners(min, max) : default;
    }

    /// <summary>The visible ground with a margin, in steps, so that a moving camera seldom asks for a new map.</summary>
    private ShadowArea ChooseArea(Camera camera, Vector2 slope)
    {
        const float Highest = 6;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var corner = 0; corner < 4; corner++)
        {
            var ray = camera.ViewportRay(new Vector2(corner & 1, corner >> 1));
            foreach (var height in (ReadOnlySpan<float>)[0, Highest])
            {
                var point = ray.MeetsPlane(height, out var hit) ? hit : ray.At(camera.FarPlane);
                var onMap = ShadowArea.Project(point, slope);
                min = Vector2.Min(min, onMap);
                max = Vector2.Max(max, onMap);
            }
        }

        min = Vector2.Max(min, castersRect.Position);
        max = Vector2.Min(max, castersRect.Position + castersRect.Size);
        if (!(min.X < max.X && min.Y < max.Y))
        {
            return area with { SunSlope = slope, Side = MathF.Max(area.Side, 1) };
        }

        var needed = MathF.Max(max.X - min.X, max.Y - min.Y);
        if (area.SunSlope != slope || area.Side < needed || area.Side > needed * 2.5f)
        {
            return new ShadowArea((min + max) / 2, needed * 1.2f, slope);
        }

        var covered = area.Rect;
        var way = new Vector2(WayTo(min.X, max.X, covered.X, covered.XMax), WayTo(min.Y, max.Y, covered.Y, covered.YMax));
        return way == Vector2.Zero ? area : area.MovedBy(way, kept.Size);
    }

    /// <summary>How far the covered stretch has to move for the wanted one, and a bit more, so that a moving camera seldom asks.</summary>
    private static float WayTo(float min, float max, float covered, float coveredMax)
    {
        var ahead = ((coveredMax - covered) - (max - min)) * 0.3f;
        return min < covered ? min - covered - ahead : max > coveredMax ? max - coveredMax + ahead : 0;
    }

    /// <summary>Keeps what both areas cover and notes the strips at the new edges as changes.</summary>
    private void MoveTo(ShadowArea wanted)
    {
        var (from, to) = (area.Rect, wanted.Rect);
        var way = wanted.Center - area.Center;
        stale.Clear();
        stale.Add(from);
        live.Begin();
        CopyKept(Vector2.Round(way * kept.Size / area.Side));
        (kept, live) = (live, kept);
        area = wanted;
        isLiveComplete = false;
        changes.Add(new Rect(way.X > 0 ? from.XMax : to.X, to.Y, MathF.Abs(way.X), to.Height));
        changes.Add(new Rect(to.X, way.Y > 0 ? from.YMax : to.Y, to.Width, MathF.Abs(way.Y)));
    }

    private void DrawKept()
    {
        kept.Begin();
        Rlgl.EnableScissorTest();
        Rlgl.ClearColor(0, 0, 0, 0);
        foreach (var change in changes)
        {
            var (x, y, width, height) = ToTexels(change);
            Rlgl.Scissor(x, y, width, height);
            Rlgl.ClearScreenBuffers();
        }

        // Only the greatest height stays, so a caster may be drawn again where the map has it already: all changes take one pass.
        Rlgl.DisableScissorTest();
        casters.Clear();
        foreach (var batch in RenderScene.Batches)
        {
            if (IsLit(batch))
            {
                AddChanged(batch);
            }
        }

        DrawCasters();
    }

    private void AddChanged(Batch batch)
    {
        var instances = batch.Instances;
        for (var i = 0; i < instances.Length; i++)
        {
            if (instances[i].HasKeptShadow && IsChanged(ShadowArea.Footprint(instances[i].Sphere, area.SunSlope)))
            {
                casters.Add(batch, i, Distance);
            }
        }
    }

    private bool IsChanged(in Rect footprint)
    {
        foreach (var change in changes)
        {
            if (footprint.Overlaps(change))
            {
                return true;
            }
        }

        return false;
    }

    private void DrawLive()
    {
        live.Begin();
        if (isLiveComplete)
        {
            stale.AddRange(changes);
        }
        else
        {
            stale.Clear();
            stale.Add(area.Rect);
            isLiveComplete = true;
        }

        CopyKept(Vector2.Zero);
        casters.Clear();
        foreach (var batch in RenderScene.Batches)
        {
            if (!IsLit(batch))
            {
                continue;
            }

            var instances = batch.Instances;
            for (var i = 0; i < instances.Length; i++)
            {
                if (instances[i].HasKeptShadow)
                {
                    continue;
                }

                var footprint = ShadowArea.Footprint(instances[i].Sphere, area.SunSlope);
                if (footprint.Overlaps(area.Rect))
                {
                    casters.Add(batch, i, Distance);
                    stale.Add(footprint);
                }
            }
        }

        DrawCasters();
    }

    /// <summary>Copies the kept map over the stale places of the live one, each texel from so many further on.</summary>
    private void CopyKept(Vector2 texelsAhead)
    {
        casters.Clear();
        while (square.Count < stale.Count)
        {
            square.Add(null!, 0);
        }

        for (var i = 0; i < stale.Count; i++)
        {
            var (x, y, width, height) = ToTexels(stale[i]);
            square.Records[i].Extra = new Vector4(x, y, width, height) / live.Size;
            casters.Add(square, i);
        }

        casters.Upload();
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        var program = square.Program;
        program.Use();
        program.Set("shadowMap", 0, kept.Texture);
        program.Set("texelsAhead", texelsAhead);
        foreach (var call in casters.Calls)
        {
            casters.Draw(call);
        }

        stale.Clear();
    }

    private void DrawCasters()
    {
        const int One = 1;
        const int Max = 0x8008;
        casters.Upload();
        Rlgl.DisableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(One, One, Max);
        Rlgl.SetBlendMode(BlendMode.Custom);
        ShaderProgram? program = null;
        foreach (var call in casters.Calls)
        {
            if (rehearsal?.Takes(call, isShadow: true) == false)
            {
                continue;
            }

            var wanted = Shader.Shadow.ProgramFor(call.Batch.Key.IsJointed ? "JOINTED" : "");
            if (wanted != program)
            {
                program = wanted;
                program.Use();
                program.Set("toClip", area.ToClip());
                program.Set("joints", 3, RenderScene.Joints.Texture());
            }

            Rlgl.SetCullFace(call.Batch.Key.IsMirrored ? 1 : 0);
            casters.Draw(rehearsal?.Shorten(call) ?? call);
        }

        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    private (int X, int Y, int Width, int Height) ToTexels(Rect rect)
    {
        var scale = kept.Size / area.Side;
        var min = (rect.Position - area.Rect.Position) * scale;
        var max = min + (rect.Size * scale);
        var limit = new Vector2(kept.Size);
        min = Vector2.Clamp(new Vector2(MathF.Floor(min.X) - 1, MathF.Floor(min.Y) - 1), Vector2.Zero, limit);
        max = Vector2.Clamp(new Vector2(MathF.Ceiling(max.X) + 1, MathF.Ceiling(max.Y) + 1), Vector2.Zero, limit);
        return ((int)min.X, (int)min.Y, (int)(max.X - min.X), (int)(max.Y - min.Y));
    }
}
