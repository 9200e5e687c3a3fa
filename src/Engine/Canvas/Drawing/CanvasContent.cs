using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// Everything on one canvas in the order of drawing, as one row of vertices in world space. Only what has changed is written again.
/// </summary>
internal sealed class CanvasContent(Canvas canvas)
{
    private readonly List<(Graphic? Graphic, Renderer? Model, ClipArea? Clip, float Alpha)> items = [];
    private readonly List<Graphic> graphics = [];
    private List<Renderer> models = [];
    private List<Renderer> formerModels = [];
    private readonly List<Graphic> stale = [];
    private readonly List<CanvasBatch> batches = [];
    private readonly List<ClipArea> clips = [];
    private CanvasVertex[] vertices = [];
    private CanvasVertex[] scratch = new CanvasVertex[64];
    private int listing;
    private int atlasFilling;
    private bool isTreeStale = true;
    private bool isOrderStale = true;

    /// <summary>All that are to be seen, from back to front.</summary>
    public IReadOnlyList<Graphic> Graphics
    {
        get
        {
            List();
            return graphics;
        }
    }

    public IReadOnlyList<CanvasBatch> Batches => batches;

    public IReadOnlyList<ClipArea> Clips => clips;

    public ReadOnlySpan<CanvasVertex> Vertices => vertices.AsSpan(0, VertexCount);

    public int VertexCount { get; private set; }

    /// <summary>The vertices written since <see cref="TakeChange"/> was asked last.</summary>
    private (int First, int End) Change { get; set; } = (int.MaxValue, 0);

    public void NoteTree() => isTreeStale = true;

    /// <summary>Without a window nobody would ever ask for the list.</summary>
    public void NoteStale(Graphic graphic)
    {
        if (Gpu.IsReady && !graphic.Place.IsStale)
        {
            graphic.Place.IsStale = true;
            stale.Add(graphic);
        }
    }

    public (int First, int End) TakeChange()
    {
        var change = Change;
        Change = (int.MaxValue, 0);
        return change;
    }

    /// <summary>Takes the models on the canvas from the cameras, before these draw.</summary>
    public void ClaimModels() => List();

    /// <summary>Brings vertices and batches in line with the scene.</summary>
    public void Refresh()
    {
        List();
        RefreshMeshes();
        if (isOrderStale)
        {
            Order();
        }

        if (atlasFilling != ShapeAtlas.Filling)
        {
            // The atlas began anew, perhaps in the midst of these meshes: all of them need their new places.
            atlasFilling = ShapeAtlas.Filling;
            graphics.ForEach(static g => g.NoteMesh());
            RefreshMeshes();
        }

        foreach (var graphic in stale)
        {
            graphic.Place.IsStale = false;
            if (graphic.Place.Listing == listing && !graphic.IsDestroyed)
            {
                Write(graphic);
            }
        }

        stale.Clear();
    }

    private static Color32 Shade(Color32 color, Color tint, float alpha) =>
        new((byte)(color.R * tint.R), (byte)(color.G * tint.G), (byte)(color.B * tint.B), (byte)((color.A * tint.A * alpha) + 0.5f));

    private void List()
    {
        if (!isTreeStale)
        {
            return;
        }

        isTreeStale = false;
        isOrderStale = true;
        listing++;
        items.Clear();
        graphics.Clear();
        (models, formerModels) = (formerModels, models);
        models.Clear();
        Add(canvas.Rect, 1, true, null);
        foreach (var model in formerModels)
        {
            model.IsOnCanvas = models.Contains(model);
        }
    }

    private void Add(Transform at, float alpha, bool takesInput, ClipArea? clip)
    {
        if (at.SceneObject.IsDestroyed || !at.SceneObject.Active)
        {
            return;
        }

        if (at is CanvasRect rect)
        {
            if (rect.OwnCanvas is { } other && other != canvas)
            {
                return;
            }

            if (rect.OwnGroup is { } group)
            {
                alpha *= group.Alpha;
                takesInput &= group.TakesInput;
            }

            // What can't be seen isn't there, for pointers neither. Its models are still no part of the world.
            if (alpha < 0.001f)
            {
                ClaimHidden(at);
                return;
            }

            foreach (var graphic in rect.Graphics)
            {
                Add(graphic, alpha, takesInput, clip);
            }

            clip = rect.OwnClip ?? clip;
        }

        if (at.SceneObject.Get<Renderer>() is { } model)
        {
            items.Add((null, model, clip, alpha));
            Claim(model);
        }

        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
        {
            Add(children[i], alpha, takesInput, clip);
        }
    }

    private void ClaimHidden(Transform at)
    {
        if (at.SceneObject.Get<Renderer>() is { } model)
        {
            Claim(model);
        }

        at.ChildList.ForEach(ClaimHidden);
    }

    private void Claim(Renderer model)
    {
        models.Add(model);
        model.IsOnCanvas = true;
    }

    private void Add(Graphic graphic, float alpha, bool takesInput, ClipArea? clip)
    {
        var place = graphic.Place;
        if (place.Listing != listing - 1 || graphic.Canvas != canvas || place.Alpha != alpha)
        {
            graphic.Canvas = canvas;
            NoteStale(graphic);
        }

        (place.Listing, place.Alpha, place.TakesInput, place.Clip) = (listing, alpha, takesInput, clip);
        items.Add((graphic, null, clip, alpha));
        graphics.Add(graphic);
    }

    private void RefreshMeshes()
    {
        for (var i = 0; i < stale.Count; i++)
        {
            var graphic = stale[i];
            if (graphic.Place.Listing == listing && !graphic.IsDestroyed && graphic.RefreshMesh())
            {
                isOrderStale |= graphic.Mesh.Triangles.Length != graphic.Place.Count || graphic.Mesh.Textures.Count > 0;
            }
        }
    }

    // Gives each graphic its vertices in the buffer, and joins neighbours that can be drawn together.
    private void Order()
    {
        isOrderStale = false;
        batches.Clear();
        clips.Clear();
        VertexCount = 0;
        foreach (var (graphic, model, clip, alpha) in items)
        {
            if (graphic is null)
            {
                batches.Add(new CanvasBatch { Model = model, Alpha = alpha, Layer = canvas.LayerOf(model!.SceneObject), FirstClip = clip is null ? -1 : NumberOf(clip) });
                continue;
            }

            graphic.RefreshMesh();
            var place = graphic.Place;
            var count = graphic.Mesh.Triangles.Length;
            var clipNumber = JoinBatch(graphic, clip);
            if (place.Start != VertexCount || place.Count != count || place.ClipNumber != clipNumber)
            {
                (place.Start, place.Count, place.ClipNumber) = (VertexCount, count, clipNumber);
                NoteStale(graphic);
            }

            AddRuns(graphic, count, clip is null && graphic.Material is null);
        }

        if (vertices.Length < VertexCount)
        {
            Array.Resize(ref vertices, (int)BitOperations.RoundUpToPowerOf2((uint)VertexCount));
        }
    }

    private int NumberOf(ClipArea clip)
    {
        var index = clips.LastIndexOf(clip);
        if (index < 0)
        {
            index = clips.Count;
            clips.Add(clip);
        }

        return index;
    }

    // Begins a new batch unless the graphic can be part of the last. Returns the clip's number in it.
    private byte JoinBatch(Graphic graphic, ClipArea? clip)
    {
        var clipIndex = clip is null ? -1 : NumberOf(clip);
        var layer = canvas.LayerOf(graphic.SceneObject);
        if (batches is not [.., { Model: null } last]
            || last.Layer != layer
            || last.Material != graphic.Material
            || (clip is not null && (clipIndex < last.FirstClip || clipIndex >= last.FirstClip + CanvasBatch.MaxClips)))
        {
            last = new CanvasBatch { Start = VertexCount, Layer = layer, Material = graphic.Material, FirstClip = Math.Max(clipIndex, 0) };
            batches.Add(last);
        }

        return (byte)(clip is null ? 0 : clipIndex - last.FirstClip + 1);
    }

    private void AddRuns(Graphic graphic, int count, bool allowsFlats)
    {
        var mesh = graphic.Mesh;
        allowsFlats &= mesh.HasFlats;
        if (mesh.Textures.Count == 0 && !allowsFlats)
        {
            Extend(null, false, count);
            return;
        }

        var triangles = mesh.Triangles;
        for (var i = 0; i < count; i += 3)
        {
            ref var corner = ref mesh[triangles[i]];
            Extend(corner.Texture == 0 ? null : mesh.Textures[corner.Texture - 1], allowsFlats && corner.Kind == CanvasShape.Flat, 3);
        }
    }

    private void Extend(Texture? texture, bool isFlat, int count)
    {
        var last = batches[^1];
        var needsOther = isFlat != last.IsFlat || (texture is not null && last.Texture is not null && !ReferenceEquals(texture, last.Texture));
        if (needsOther && last.Count > 0)
        {
            (last.Start, last.Count, last.Texture) = (VertexCount, 0, null);
            batches.Add(last);
        }

        last.IsFlat = isFlat;
        last.Texture = texture ?? last.Texture;
        last.Count += count;
        batches[^1] = last;
        VertexCount += count;
    }

    private void Write(Graphic graphic)
    {
        var (mesh, place, matrix) = (graphic.Mesh, graphic.Place, graphic.Transform.WorldMatrix);
        var isPlain = graphic.Tint == Color.White && place.Alpha == 1;
        if (scratch.Length < mesh.VertexCount)
        {
            Array.Resize(ref scratch, (int)BitOperations.RoundUpToPowerOf2((uint)mesh.VertexCount));
        }

        for (var i = 0; i < mesh.VertexCount; i++)
        {
            ref var vertex = ref scratch[i];
            vertex = mesh[i];
            vertex.Position = Vector3.Transform(vertex.Position, matrix);
            vertex.Clip = place.ClipNumber;
            if (!isPlain)
            {
                vertex.Color = Shade(vertex.Color, graphic.Tint, place.Alpha);
            }
        }

        var target = vertices.AsSpan(place.Start, place.Count);
        var triangles = mesh.Triangles;
        for (var i = 0; i < triangles.Length; i++)
        {
            target[i] = scratch[triangles[i]];
        }

        Change = (Math.Min(Change.First, place.Start), Math.Max(Change.End, place.Start + place.Count));
    }
}
