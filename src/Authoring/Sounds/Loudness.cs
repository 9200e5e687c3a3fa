namespace Spirefold.Authoring.Sounds;

/// <summary>How loud something is to an ear, which hears little of the lowest tones and more of the high ones than a meter does.</summary>
internal static class Loudness
{
    // The head lifts what lies above some 1,700 Hz by 4 dB.
    private const double Lift = 1.585;
    private const double LiftFrom = 1682;
    private const double LowEnd = 60;

    /// <summary>Of the loudest stretch, in dB below full scale.</summary>
    /// <param name="stretch">Seconds. What is shorter counts by its share of them, as it does to the ear.</param>
    public static double Measure(float[] left, float[] right, double stretch)
    {
        var power = Weigh(left).Zip(Weigh(right), static (l, r) => ((l * l) + (r * r)) / 2).ToArray();
        var window = (int)(stretch * Tape.Rate);
        double sum = 0, loudest = 1e-12;
        for (var i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0);
            loudest = Math.Max(loudest, sum / window);
        }

        return 10 * Math.Log10(loudest);
    }

    private static IEnumerable<double> Weigh(float[] samples)
    {
        var (turn, rumble) = (1 - Math.Exp(-Math.Tau * LiftFrom / Tape.Rate), 1 - Math.Exp(-Math.Tau * LowEnd / Tape.Rate));
        var (low, deep) = (0.0, 0.0);
        foreach (var sample in samples)
        {
            // Two filters of the simplest kind: what is slower than their tone, told apart from the rest.
            deep += (sample - deep) * rumble;
            var heard = sample - deep;
            low += (heard - low) * turn;
            yield return low + ((heard - low) * Lift);
        }
    }
}
