using Spirefold.Engine;

namespace Spirefold;

/// <summary>On the root of a building: lets its pieces appear one after the other, or go in the opposite order.</summary>
public sealed class AccentSpawner : Component
{
    private const int HighestPriority = 10;

    /// <summary>Seconds before the first piece.</summary>
    [Authored]
    public float InitialDelay { get; set; }

    public void HideAccents() => FindPieces().ForEach(static p => p.Hide());

    /// <summary>All pieces come within the duration.</summary>
    /// <param name="keepActive">Each is there from the start, as it looks when it begins to grow.</param>
    public void SpawnAccents(float duration, bool keepActive)
    {
        var pieces = FindPieces();
        pieces.ForEach(static p => p.SceneObject.Active = false);
        SpawnAccents(pieces, duration, InitialDelay, keepActive, activeAtEnd: true);
    }

    public void SpawnAccents(IEnumerable<AccentPiece?> accents, float duration, float delay, bool activeAtStart, bool activeAtEnd) =>
        Stagger(accents, spawn: true, duration, delay, activeAtStart, activeAtEnd);

    public void DespawnAccents(float duration) => DespawnAccents(FindPieces(), duration, InitialDelay, activeAtStart: true, activeAtEnd: false);

    public void DespawnAccents(IEnumerable<AccentPiece?> accents, float duration, float delay, bool activeAtStart, bool activeAtEnd) =>
        Stagger(accents, spawn: false, duration, delay, activeAtStart, activeAtEnd);

    private static AccentPiece[] Shuffled(IEnumerable<AccentPiece> pieces) => [.. pieces.OrderBy(static _ => SharedRandom.Float())];

    private List<AccentPiece> FindPieces() => SceneObject.GetAllBelow<AccentPiece>(includeInactive: true);

    private void Stagger(IEnumerable<AccentPiece?> accents, bool spawn, float duration, float delay, bool activeAtStart, bool activeAtEnd)
    {
        var pieces = accents.OfType<AccentPiece>().Where(p => (spawn ? p.SpawnData : p.DespawnData) is not null).ToArray();
        if (pieces.Length == 0)
        {
            return;
        }

        var longest = pieces.Max(p => (spawn ? p.SpawnData : p.DespawnData)!.Duration());
        var stagger = MathF.Max(0, duration - longest) / pieces.Length;
        var inOrder = pieces.GroupBy(p => Math.Clamp(p.Priority, 0, HighestPriority))
            .OrderBy(g => spawn ? g.Key : -g.Key)
            .SelectMany(Shuffled);
        foreach (var (index, piece) in inOrder.Index())
        {
            piece.ScheduleAnimateInOut(spawn, (stagger * index) + delay, this, activeAtStart, activeAtEnd);
        }
    }
}
