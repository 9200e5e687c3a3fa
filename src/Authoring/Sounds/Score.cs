namespace Spirefold.Authoring.Sounds;

/// <summary>
/// A piece of music as it is written down. Chords stand bar by bar as steps of the scale ("1 5 6 4"), a melody as notes with their length
/// in beats ("3:1 5:0.5 -:0.5"), where "-" is a rest and "'" lifts by an octave.
/// </summary>
internal sealed class Score(double beat, int beatsInBar, int key = 0)
{
    private readonly List<Action<Tape>> parts = [];
    private readonly Random hand = new(7);

    /// <summary>The beat where the next part begins.</summary>
    private double now;

    public double BarSeconds => beat * beatsInBar;

    /// <summary>Plays some bars: every chord through each of the patterns, and a melody above them.</summary>
    public Score Bars(string chords, Action<Score, Chord>? pattern, string melody = "", Func<float, float, Func<float, float>>? voice = null, float volume = 0.5f, int octave = 1)
    {
        var start = now;
        foreach (var chord in chords.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            pattern?.Invoke(this, new Chord(int.Parse(chord.TrimEnd('+')), now));
            now += beatsInBar;
        }

        if (voice is not null)
        {
            Sing(start, melody, voice, volume, octave);
        }

        return this;
    }

    /// <summary>One tone of the scale at a beat.</summary>
    public void Note(double at, int step, Func<float, float, Func<float, float>> instrument, double beats, float volume, float pan = 0, int octave = 0)
    {
        // Nobody plays like a clock.
        var moment = Math.Max(0, (at * beat) + ((hand.NextDouble() - 0.5) * 0.012));
        var force = volume * (0.92f + (hand.NextSingle() * 0.16f));
        var length = (float)(beats * beat);
        var tone = Notes.Of(step, octave) * MathF.Pow(2, key / 12f);
        parts.Add(tape => tape.Play(moment, length, instrument(tone, length), force, pan));
    }

    public void Beat(double at, Func<float, float> sound, double seconds, float volume, float pan = 0)
    {
        var moment = Math.Max(0, (at * beat) + ((hand.NextDouble() - 0.5) * 0.008));
        parts.Add(tape => tape.Play(moment, seconds, sound, volume, pan));
    }

    /// <param name="rest">Seconds in which the last tones fade.</param>
    public Tape Play(double rest = 5)
    {
        var tape = new Tape((now * beat) + rest);
        parts.ForEach(part => part(tape));
        return tape;
    }

    private void Sing(double at, string melody, Func<float, float, Func<float, float>> voice, float volume, int octave)
    {
        foreach (var word in melody.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries))
        {
            var colon = word.IndexOf(':');
            var beats = double.Parse(word[(colon + 1)..], System.Globalization.CultureInfo.InvariantCulture);
            var tone = word[..colon];
            if (tone != "-")
            {
                Note(at, int.Parse(tone.TrimEnd('\'')), voice, beats * 1.05, volume, 0.12f, octave + tone.Count(static c => c == '\''));
            }

            at += beats;
        }
    }

    /// <summary>Three steps of the scale that sound together, from a beat on.</summary>
    public readonly record struct Chord(int Root, double At)
    {
        /// <summary>0, 1, 2 are root, third and fifth; 3 the next root, and so on.</summary>
        public int Tone(int index) => Root + (index / 3 * 7) + (index % 3 * 2);
    }
}
