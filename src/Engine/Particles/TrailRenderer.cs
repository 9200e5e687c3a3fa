using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A band along the way that its object has come in the last moments.</summary>
public sealed class TrailRenderer : SwarmRenderer
{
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

        var place = Transform.Position;
        if (Vector3.DistanceSquared(place, last) >= Step * Step)
        {
            way.Enqueue((last, Clock.Game));
            last = place;
        }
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
            Add(target, middle, Vector3.Normalize(across) * width, to - start, Vector3.Zero, Color.Lerp(StartColor, EndColor, age));
        }
    }
}
