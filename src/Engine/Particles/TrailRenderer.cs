using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A band along the way that its object has come in the last moments.</summary>
public sealed class TrailRenderer : SwarmRenderer
{
    private const int MostPiecesInFrame = 16;

    // Pieces overlap a little, or their joints would show as hairlines.
    private const float Overlap = 1.05f;

    private static readonly Lazy<Material> Plain = new(static () => new Material(Shader.Flat, "Trail"));

    private readonly Queue<(Vector3 Place, double Time)> way = [];
    private Vector3 last;

    /// <summary>Seconds that a piece of it stays.</summary>
    [Authored]
    public float Lifetime { get; set; } = 0.5f;

    /// <summary>At the object.</summary>
    [Authored]
    public float StartWidth { get; set; } = 0.2f;

    [Authored]
    public float EndWidth { get; set; }

    [Authored]
    public Color StartColor { get; set; } = Color.White;

    [Authored]
    public Color EndColor { get; set; } = Color.White.WithAlpha(0);

    /// <summary>How far the object moves before another piece begins.</summary>
    [Authored]
    public float Step { get; set; } = 0.05f;

    private protected override Material UsualMaterial => Plain.Value;

    internal override Bounds DrawnBounds
    {
        get
        {
            var bounds = new Bounds(Transform.Position, new Vector3(StartWidth));
            foreach (var (place, _) in way)
            {
                bounds = bounds.Including(place);
            }

            return bounds;
        }
    }

    public void Clear()
    {
        way.Clear();
        last = Transform.Position;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Clear();
    }

    private protected override void OnAnimate()
    {
        while (way.TryPeek(out var oldest) && Clock.Game - oldest.Time > Lifetime)
        {
            way.Dequeue();
        }

        // However far it moves in a frame, the band narrows and fades evenly.
        var place = Transform.Position;
        var pieces = Math.Min(MostPiecesInFrame, (int)(Vector3.Distance(place, last) / Step));
        for (var i = 0; i < pieces; i++)
        {
            var share = (float)i / pieces;
            way.Enqueue((Vector3.Lerp(last, place, share), Clock.Game - (Clock.Delta * (1 - share))));
        }

        last = pieces > 0 ? place : last;
    }

    private protected override void Place(Camera camera, Batch target)
    {
        var from = default(Vector3?);
        foreach (var (place, time) in way)
        {
            AddPiece(camera, target, from, place, time);
            from = place;
        }

        AddPiece(camera, target, from, last, Clock.Game);
        AddPiece(camera, target, last, Transform.Position, Clock.Game);
    }

    private void AddPiece(Camera camera, Batch target, Vector3? from, Vector3 to, double time)
    {
        if (from is not { } start || start == to)
        {
            return;
        }

        var middle = (start + to) / 2;
        var towardsEye = camera.IsOrthographic ? -camera.Transform.Forward : camera.Transform.Position - middle;
        var across = Vector3.Cross(to - start, towardsEye);
        if (across.LengthSquared() > 1e-12f)
        {
            var age = Math.Clamp((float)(Clock.Game - time) / Lifetime, 0, 1);
            var width = float.Lerp(StartWidth, EndWidth, age);
            Add(target, middle, Vector3.Normalize(across) * width, (to - start) * Overlap, Vector3.Zero, Color.Lerp(StartColor, EndColor, age));
        }
    }
}
