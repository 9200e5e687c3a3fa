namespace Spirefold.Authoring.Sounds;

/// <summary>Music and effects share these notes, so that whatever sounds together fits together.</summary>
internal static class Notes
{
    // D major; of the five no two rub.
    private const float Home = 293.66f;

    private static readonly int[] Scale = [0, 2, 4, 5, 7, 9, 11];
    private static readonly int[] Five = [0, 2, 4, 7, 9];

    /// <summary>The frequency of a step of the scale: 1 is the home note, 8 the same an octave higher, 0 and below lie lower.</summary>
    public static float Of(int step, int octave = 0) => At(Scale, step - 1, octave);

    /// <summary>The same on the five notes that fit any chord.</summary>
    public static float OfFive(int step, int octave = 0) => At(Five, step - 1, octave);

    /// <summary>How many half tones a step of the scale lies above the home note of its octave.</summary>
    public static int HalfTones(int step) => Scale[(((step - 1) % Scale.Length) + Scale.Length) % Scale.Length];

    /// <summary>How much higher an effect is played to music in a key. It stays in its register: up a fourth, or down one.</summary>
    public static float Lift(MusicKey key) => MathF.Pow(2, key switch { MusicKey.G => 5, MusicKey.A => -5, _ => 0 } / 12f);

    private static float At(int[] scale, int step, int octave)
    {
        var turn = (int)MathF.Floor(step / (float)scale.Length);
        var half = scale[step - (turn * scale.Length)] + (12 * (turn + octave));
        return Home * MathF.Pow(2, half / 12f);
    }
}
