namespace Spirefold.Authoring.Sounds;

/// <summary>What every recording of the game keeps to. The build fails for one that doesn't.</summary>
internal static class SoundCheck
{
    /// <summary>Effects stand level with each other; how loud each is played is said by its record.</summary>
    public static readonly Level Effects = new(-18, 0.25);

    /// <summary>Music leaves room for them.</summary>
    public static readonly Level Music = new(-27, 3);

    /// <summary>Noticed only when the music rests.</summary>
    public static readonly Level Surroundings = new(-41, 3);

    private const double Tolerance = 1.5;
    private const float HighestPeak = 0.9f;
    private const float Inaudible = 0.003f;
    private const double ShortestPiece = 120;
    private const double QuietAfterPiece = 5;

    /// <summary>Brings a recording to its level, and lets it pass if nothing is wrong with it.</summary>
    /// <param name="isPiece">Whether it is music that a city plays for hours.</param>
    public static Tape Finish(string name, Tape tape, Level level, bool isPiece = false)
    {
        tape.Finish(level.Loudness, level.Stretch);
        string[] faults = [.. FindFaults(tape, level), .. isPiece ? FindFaultsOfPiece(tape) : []];
        return faults.Length == 0 ? tape : throw new InvalidDataException($"The sound {name} {string.Join(" and ", faults)}.");
    }

    public static IEnumerable<string> FindFaults(Tape tape, Level level)
    {
        var loudness = Loudness.Measure(tape.Left, tape.Right, level.Stretch);
        if (Math.Abs(loudness - level.Loudness) > Tolerance)
        {
            yield return $"is at {loudness:F1} dB instead of {level.Loudness}";
        }

        if (Peak(tape, 0, tape.Seconds) > HighestPeak)
        {
            yield return "has a peak at full scale";
        }

        if (Peak(tape, 0, 1.5 / Tape.Rate) > Inaudible || Peak(tape, tape.Seconds - (1.5 / Tape.Rate), tape.Seconds) > Inaudible)
        {
            yield return "clicks at an end";
        }
    }

    public static IEnumerable<string> FindFaultsOfPiece(Tape tape)
    {
        if (tape.Seconds < ShortestPiece)
        {
            yield return $"lasts {tape.Seconds:F0} s only";
        }

        if (Peak(tape, tape.Seconds - QuietAfterPiece, tape.Seconds) > Inaudible)
        {
            yield return "doesn't end in quiet";
        }
    }

    private static float Peak(Tape tape, double from, double to)
    {
        var range = Math.Max((int)(from * Tape.Rate), 0)..(int)(to * Tape.Rate);
        return Math.Max(tape.Left[range].Max(MathF.Abs), tape.Right[range].Max(MathF.Abs));
    }

    /// <param name="Loudness">Of the loudest stretch, in dB below full scale.</param>
    /// <param name="Stretch">Seconds.</param>
    public readonly record struct Level(double Loudness, double Stretch);
}
