using MinigamePhysics;

namespace Spirefold;

/// <summary>A peg in play: how it bounces, and when it pays.</summary>
public sealed class PachinkoPeg
{
    private const float RetriggerSeconds = 0.25f;

    private readonly BoardPeg shape;
    private readonly IMinigame minigame;
    private float peakElastic;
    private float retriggerMoment;

    public PachinkoPeg(BoardPeg shape, IMinigame minigame)
    {
        (this.shape, this.minigame) = (shape, minigame);
        Sphere = new()
        {
            id = shape.Currency,
            position = new(shape.Position, 0),
            radius = shape.Radius,
            friction = shape.Friction,
            OnCollide = (_, _) => OnCollide(),
        };
    }

    /// <summary>It has paid, and can answer with light and a tone.</summary>
    public event Action<PachinkoPeg>? OnPaid;

    public WorldSphere Sphere { get; }

    public void SetElastic(float seed) =>
        Sphere.elastic = peakElastic = VectorMath.Lerp(shape.MinBounce, shape.MaxBounce, seed);

    /// <summary>The new bounce already counts for the contact that told of it.</summary>
    private void OnCollide()
    {
        var tired = VectorMath.Clamp01(minigame.NormalizedTime);
        Sphere.elastic = tired < 1 ? VectorMath.Lerp(peakElastic, 1, tired) : 0;
        if (minigame.ElapsedTime >= retriggerMoment)
        {
            retriggerMoment = minigame.ElapsedTime + RetriggerSeconds;
            minigame.AddWinnings(shape.Currency, shape.Amount);
            OnPaid?.Invoke(this);
        }
    }
}
