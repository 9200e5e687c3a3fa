using System.Globalization;

namespace Spirefold;

/// <summary>Releases that are known to end badly, and the better ones that take their place.</summary>
public sealed class UnluckyDrops
{
    private readonly Dictionary<(string Angle, int Seed), (string Angle, int Seed)> better = [];

    public UnluckyDrops(IEnumerable<ProtoMinigameOutcome> outcomes)
    {
        foreach (var outcome in outcomes)
        {
            var angle = float.Parse(outcome.Angle!, CultureInfo.InvariantCulture).ToString("0.0", CultureInfo.InvariantCulture);
            better[(angle, outcome.Seed)] = (outcome.BetterAngle!, outcome.BetterSeed);
        }
    }

    public (string Angle, int Seed) Fix(string angle, int seed) => better.GetValueOrDefault((angle, seed), (angle, seed));
}
