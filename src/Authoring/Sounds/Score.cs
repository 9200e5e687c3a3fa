namespace Spirefold.Authoring.Sounds;

/// <summary>
/// A piece of music as it is written down. Chords stand bar by bar as steps of the scale ("1 5 6 4"), a melody as notes with their length
/// in beats ("3:1 5:0.5 -:0.5"), where "-" is a rest and "'" lifts by an octave.
/// </summary>
/// <param name="beat">Seconds.</param>
/// <param name="key">Half tones above the game's home note.</param>
/// <param name="swing">How late the second half of each beat comes, in beats.</param>
internal sealed class Score(double beat, int beatsInBar, int key = 0, double swing = 0)
{
    // Where the guitar runs on to the next line, and where it is silent for once.
    private const int BarsInLine = 8;
    private const int SilentBar = 4;

    private readonly List<Action<Tape>> parts = [];
    private readonly List<(float Seconds, MusicKey Key)> keys = [(0, NameOf(key))];
    private readonly Random hand = new(7);

    /// <summary>The beat where the next part begins.</summary>
    private double now;

    private Chord[] latest = [];
    private int lines;
    private double rest;
    private float echo;
    private float hall;

    public int BeatsInBar => beatsInBar;

    /// <summary>From which moment on it is in which key.</summary>
    public IReadOnlyList<(float Seconds, MusicKey Key)> Keys => keys;

    /// <summary>Plays some bars: every chord through each of the patterns, and a melody above them.</summary>
    public Score Bars(string chords, Action<Score, Chord>? pattern, string melody = "", Func<float, float, Func<float, float>>? voice = null, float volume = 0.5f, int octave = 1)
    {
        latest = [.. chords.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((root, bar) => new Chord(int.Parse(root), now + (bar * beatsInBar), bar))];
        lines++;
        Array.ForEach(latest, chord => pattern?.Invoke(this, chord));
        now += latest.Length * beatsInBar;
        return voice is null ? this : With(melody, voice, volume, octave);
    }

    /// <summary>Another melody over the same bars.</summary>
    public Score With(string melody, Func<float, float, Func<float, float>> voice, float volume, int octave = 1)
    {
        var at = latest[0].At;
        foreach (var word in melody.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries))
        {
            var colon = word.IndexOf(':');
            var beats = double.Parse(word[(colon + 1)..], System.Globalization.CultureInfo.InvariantCulture);
            if (word[..colon] is not "-" and var tone)
            {
                var step = int.Parse(tone.TrimEnd('\''));
                Require(step, at, beats, word);
                Note(at, step, voice, beats * 1.05, volume, 0.12f, octave + tone.Count(static c => c == '\''));
            }

            at += beats;
        }

        return at == now ? this : throw new InvalidDataException($"The melody {melody} takes {at - latest[0].At} beats.");
    }

    /// <summary>From here on everything sounds higher.</summary>
    public Score Lift(int halfTones)
    {
        key += halfTones;
        keys.Add(((float)(now * beat), NameOf(key)));
        return this;
    }

    /// <summary>
    /// A plucked figure that goes on for minutes without tiring: other tones in every fourth bar, a run to the next line in every eighth, and
    /// none at all in one bar of every second line.
    /// </summary>
    /// <param name="figure">Beats of the bar with tones of the chord.</param>
    public void Pluck(Chord chord, double beats, float volume, float pan, int octave, params ReadOnlySpan<(double Beat, int Tone)> figure)
    {
        if (chord.Bar == SilentBar && lines % 2 == 0)
        {
            return;
        }

        var isRun = chord.Bar == BarsInLine - 1;
        var half = beatsInBar / 2;
        foreach (var (at, tone) in figure)
        {
            if (!isRun || at < half)
            {
                // Neighbours change places.
                Note(chord.At + at, chord.Tone(chord.Bar % 4 == 2 ? tone ^ 1 : tone), Instruments.Pluck, beats, volume, pan, octave);
            }
        }

        // Quick beats are not divided.
        var step = beat < 0.3 ? 1 : 0.5;
        for (var i = 0; isRun && i < (beatsInBar - half) / step; i++)
        {
            Note(chord.At + half + (i * step), chord.Tone(i + 1), Instruments.Pluck, beats * 0.7, volume, pan, octave);
        }
    }

    /// <summary>One tone of the scale at a beat.</summary>
    public void Note(double at, int step, Func<float, float, Func<float, float>> instrument, double beats, float volume, float pan = 0, int octave = 0)
    {
        // Nobody plays like a clock.
        var moment = Math.Max(0, (Swing(at) * beat) + ((hand.NextDouble() - 0.5) * 0.012));
        var force = volume * (0.92f + (hand.NextSingle() * 0.16f));
        var length = (float)(beats * beat);
        var tone = Notes.Of(step, octave) * MathF.Pow(2, key / 12f);
        // What is struck rings on after its time; what is blown or bowed has ended by itself.
        parts.Add(tape => tape.Play(moment, length * 2, instrument(tone, length), force, pan));
    }

    public void Beat(double at, Func<float, float> sound, double seconds, float volume, float pan = 0)
    {
        var moment = Math.Max(0, (Swing(at) * beat) + ((hand.NextDouble() - 0.5) * 0.008));
        parts.Add(tape => tape.Play(moment, seconds, sound, volume, pan));
    }

    /// <param name="seconds">Of quiet after the last note.</param>
    /// <param name="amount">Of the hall around it.</param>
    /// <param name="length">Seconds for which the hall rings on.</param>
    public Score End(double seconds, float amount, float length)
    {
        (rest, echo, hall) = (seconds, amount, length);
        return this;
    }

    public Tape Play()
    {
        var tape = new Tape((now * beat) + rest);
        parts.ForEach(part => part(tape));
        return tape.Echo(echo, hall);
    }

    // Effects are recorded for these.
    private static MusicKey NameOf(int key) => (((key % 12) + 12) % 12) switch
    {
        0 => MusicKey.D,
        5 => MusicKey.G,
        7 => MusicKey.A,
        _ => throw new InvalidDataException($"No effect fits a key {key} half tones above the home note."),
    };

    private double Swing(double at) => at % 1 == 0.5 ? at + swing : at;

    // A bar begins on a tone of its chord, and so does what lasts. No tone that lasts rubs against the chord.
    private void Require(int step, double at, double beats, string word)
    {
        var chord = latest[Math.Min((int)((at - latest[0].At) / beatsInBar), latest.Length - 1)];
        int[] tones = [.. Enumerable.Range(0, 3).Select(i => Notes.HalfTones(chord.Tone(i)))];
        var tone = Notes.HalfTones(step);
        var isOpen = at == chord.At || beats >= 2;
        if (!tones.Contains(tone) && (isOpen || (beats >= 1 && tones.Any(t => Math.Abs(t - tone) is 1 or 11))))
        {
            throw new InvalidDataException($"{word} doesn't fit the chord on {chord.Root}, at beat {at}.");
        }
    }

    /// <summary>Three steps of the scale that sound together, from a beat on.</summary>
    /// <param name="Bar">Counted from the beginning of its part.</param>
    public readonly record struct Chord(int Root, double At, int Bar)
    {
        /// <summary>0, 1, 2 are root, third and fifth; 3 the next root, and so on.</summary>
        public int Tone(int index) => Root + (index / 3 * 7) + (index % 3 * 2);
    }
}
