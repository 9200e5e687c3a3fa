using static Spirefold.Authoring.Sounds.Instruments;

namespace Spirefold.Authoring.Sounds;

/// <summary>
/// The music. Each piece has a tune that comes back richer, a part that leads away from it, a height, and an end that leaves some quiet.
/// All are in G, A or D: whatever sounds in the city meanwhile uses five notes that these keys share.
/// </summary>
internal static class Songs
{
    private const int G = -7;
    private const int A = -5;

    /// <summary>Seconds after the last note, in which the city is heard alone.</summary>
    private const double Quiet = 14;

    /// <summary>For the city, by id, from the village to the skyline.</summary>
    public static IReadOnlyDictionary<string, Func<Tape>> All { get; } = new Dictionary<string, Func<Tape>>
    {
        ["MainTheme"] = MorningFerry,
        ["MusicOrchard"] = Orchard,
        ["MusicMarket"] = MarketDay,
        ["MusicHarbor"] = HarborLights,
        ["MusicSkyline"] = Skyline,
    };

    /// <summary>Short and calm, to be repeated.</summary>
    public static Tape Waiting() =>
        new Score(0.6, 4).Bars("1 4 6 5 1 4 5 1", Calm, "5:4 | 6:4 | 8:3 6:1 | 5:4 | 5:4 | 6:2 8:2 | 7:4 | 8:4", Bell, 0.2f).Play(4).Echo(0.3f, 1.5f);

    // In three, light: a small guitar, and a flute that remembers the sea.
    private static Tape MorningFerry()
    {
        const string Home = "1 4 1 5 1 4 5 1";
        const string Out = "4 1 2 5 4 4 5 1";
        const string Tune = "3:2 5:1 | 6:2 5:1 | 3:1 2:1 1:1 | 2:3 | 3:2 5:1 | 6:1 8:1 6:1 | 5:1 3:1 2:1 | 1:3";
        const string Turned = "5:2 3:1 | 6:1 8:1 6:1 | 5:2 1:1 | 2:2 5:1 | 8:2 5:1 | 6:2 4:1 | 5:1 7:1 9:1 | 8:3";
        const string Answer = "6:2 6:1 | 5:2 3:1 | 4:1 5:1 6:1 | 5:3 | 6:2 8:1 | 8:1 9:1 8:1 | 7:1 6:1 7:1 | 8:3";
        const string Below = "5:3 | 6:3 | 5:3 | 7:3 | 8:3 | 8:3 | 7:3 | 8:3";
        return new Score(0.5, 3)
            .Bars("1 4 1 5", Waltz(0))
            .Bars(Home, Waltz(0), Tune, Flute, 0.34f)
            .Bars(Home, Waltz(1), Tune, Marimba, 0.5f)
            .Bars(Out, Waltz(1), Answer, Flute, 0.36f)
            .Bars("6 4 1 5", Waltz(0))
            .Bars(Home, Waltz(1), Turned, Keys, 0.46f).With(Below, Flute, 0.16f, 0)
            .Bars("6 3 4 1 6 3 4 5", Waltz(0), "8:3 | 7:3 | 6:2 5:1 | 3:3 | 8:2 9:1 | 10:3 | 11:1 9:1 8:1 | 9:3", Flute, 0.34f)
            .Bars(Home, Waltz(2), Tune, Marimba, 0.55f).With(Tune, Flute, 0.24f, 2)
            .Bars(Out, Waltz(2), Answer, Flute, 0.38f).With("4:3 | 3:3 | 4:3 | 5:3 | 6:3 | 8:3 | 7:3 | 8:3", Keys, 0.3f, 0)
            .Bars(Home, Waltz(0), Tune, Harp, 0.6f)
            .Bars("4 5 4 5", Waltz(0), "6:2 8:1 | 7:2 5:1 | 6:2 4:1 | 2:3", Flute, 0.28f)
            .Bars("1", Calm, "8:3", Flute, 0.2f)
            .Play(Quiet).Echo(0.24f, 1.4f);
    }

    /// <param name="fullness">0 is the guitar alone, 1 brings strings and a beat, 2 also keys that run along.</param>
    private static Action<Score, Score.Chord> Waltz(int fullness) => (score, chord) =>
    {
        score.Note(chord.At, chord.Root, Bass, 2.4, 0.2f, 0, -2);
        foreach (var (beat, tone) in ((double, int)[])[(0, 0), (1, 2), (1.5, 3), (2, 4), (2.5, 3)])
        {
            score.Note(chord.At + beat, chord.Tone(tone), Pluck, 2, beat is 1 or 2 ? 0.34f : 0.26f, -0.35f, -1);
        }

        if (fullness >= 1)
        {
            score.Note(chord.At, chord.Tone(1), Pad, 3.2, 0.08f, 0.4f);
            score.Beat(chord.At + 1, Shaker(0.06f), 0.08, 0.1f, 0.3f);
            score.Beat(chord.At + 2, Shaker(0.05f, 4), 0.08, 0.06f, 0.3f);
        }

        for (var i = 0; fullness >= 2 && i < 6; i++)
        {
            score.Note(chord.At + (i * 0.5), chord.Tone(((int[])[0, 2, 3, 5, 3, 2])[i]), Keys, 0.9, 0.13f, 0.5f);
        }
    };

    // In four, without hurry: three tunes that take turns, so that none is heard often.
    private static Tape Orchard()
    {
        const string Home = "1 3 4 1 2 5 1 5";
        const string Back = "1 3 4 1 2 5 1 1";
        const string Begin = "5:1.5 3:0.5 5:1 8:1 | 7:2 5:2 | 6:1.5 8:0.5 6:1 4:1 | 5:3 -:1 | 4:1.5 6:0.5 9:1 8:1 | ";
        const string Tune = Begin + "7:2 5:1 2:1 | 3:1 5:1 3:1 1:1 | 2:3 -:1";
        const string Ending = Begin + "7:2 9:1 7:1 | 8:3 5:1 | 8:3 -:1";
        const string Shade = "10:1.5 9:0.5 8:2 | 7:1 5:1 7:2 | 8:1.5 6:0.5 4:2 | 5:4 | 6:1 8:1 10:2 | 12:1.5 10:0.5 7:2 | 9:1 11:1 9:1 6:1 | 7:2 9:2";
        const string Sky = "6:2 8:2 | 9:4 | 7:2 5:2 | 8:4 | 11:2 8:2 | 9:2 7:2 | 8:4 | 5:4";
        const string Below = "3:4 | 5:4 | 6:4 | 5:4 | 6:4 | 5:4 | 5:4 | 8:4";
        return new Score(0.62, 4)
            .Bars("1 4 1 5", Stroll(false))
            .Bars(Home, Stroll(false), Tune, Keys, 0.46f)
            .Bars(Back, Stroll(true), Ending, Flute, 0.34f)
            .Bars("6 3 4 1 6 3 2 5", Stroll(true), Shade, Marimba, 0.5f)
            .Bars("4 5 3 6 4 5 1 1", Calm, Sky, Bell, 0.22f)
            .Bars(Back, Stroll(true), Ending, Harp, 0.6f).With(Below, Flute, 0.16f, 0)
            .Bars("4 1 4 1", Calm, "6:2 8:2 | 5:4 | 6:2 4:2 | 3:4", Keys, 0.34f)
            .Play(Quiet).Echo(0.26f, 1.5f);
    }

    private static Action<Score, Score.Chord> Stroll(bool isFull) => (score, chord) =>
    {
        score.Note(chord.At, chord.Root, Bass, 1.8, 0.2f, 0, -2);
        score.Note(chord.At + 2, chord.Tone(2), Bass, 1.8, 0.16f, 0, -2);
        foreach (var (beat, tone) in ((double, int)[])[(0, 1), (1, 3), (1.5, 4), (2.5, 2), (3, 4)])
        {
            score.Note(chord.At + beat, chord.Tone(tone), Pluck, 1.8, 0.26f, -0.35f, -1);
        }

        for (var tone = 1; isFull && tone < 3; tone++)
        {
            score.Note(chord.At, chord.Tone(tone), Pad, 4.3, 0.08f, 0.4f);
            score.Beat(chord.At + (tone * 2) - 1, Shaker(0.05f, tone), 0.08, 0.05f, 0.3f);
        }
    };

    // In four, on its feet: wooden bars, hands that clap along. At last the whole market moves up a step.
    private static Tape MarketDay()
    {
        const string Home = "1 6 4 5 1 6 5 1";
        const string Out = "4 1 2 5 4 1 2 5";
        const string Begin = "5:0.5 6:0.5 8:1 6:0.5 5:0.5 3:1 | 6:0.5 5:0.5 3:1 1:0.5 2:0.5 3:1 | ";
        const string Tune = Begin + "6:0.5 8:0.5 6:1 8:0.5 9:0.5 8:1 | 9:1 7:1 5:2 | " + Begin + "7:0.5 9:0.5 7:1 5:0.5 6:0.5 7:1 | 8:3 -:1";
        const string Away = "4:1 6:1 8:1.5 6:0.5 | 5:1 3:1 5:2 | 4:1 6:1 9:1.5 8:0.5 | 7:1 6:1 5:2";
        const string Below = "3:4 | 3:4 | 4:4 | 5:4 | 5:4 | 6:4 | 5:4 | 5:4";
        return new Score(0.52, 4, G)
            .Bars("1 6", Steps(false))
            .Bars(Home, Steps(false), Tune, Marimba, 0.6f)
            .Bars(Out, Steps(true), Away + " | 4:1 6:1 8:2 | 10:1 8:1 5:2 | 9:1.5 8:0.5 6:1 4:1 | 5:4", Flute, 0.34f)
            .Bars(Home, Steps(true), Tune, Marimba, 0.6f).With(Below, Flute, 0.16f, 0)
            .Bars("6 4 1 5 6 4 2 5", Calm, "8:2 9:1 6:1 | 6:2 4:2 | 3:1.5 5:0.5 6:1 5:1 | 2:4 | 8:2 9:1 10:1 | 11:2 8:2 | 9:1 8:1 6:1 4:1 | 5:4", Keys, 0.5f)
            .Lift(A - G)
            .Bars(Home, Steps(true), Tune, Harp, 0.8f).With(Tune, Marimba, 0.45f).With(Below, Flute, 0.18f, 0)
            .Bars(Out, Steps(true), Away + " | " + Away, Flute, 0.36f).With("6:4 | 5:4 | 6:4 | 7:4 | 8:4 | 8:4 | 9:4 | 9:4", Pad, 0.14f)
            .Bars(Home, Steps(false), Tune, Marimba, 0.55f)
            .Bars("4 1 4 1", Calm, "6:2 4:2 | 3:4 | 6:2 4:2 | 1:4", Keys, 0.36f)
            .Play(Quiet).Echo(0.2f, 1);
    }

    private static Action<Score, Score.Chord> Steps(bool isFull) => (score, chord) =>
    {
        foreach (var (beat, tone) in ((double, int)[])[(0, 0), (1.5, 0), (2, 2), (3.5, 1)])
        {
            score.Note(chord.At + beat, chord.Tone(tone), Bass, 1.1, 0.2f, 0, -1);
        }

        foreach (var (beat, tone) in ((double, int)[])[(0.5, 2), (1, 4), (2.5, 3), (3, 4)])
        {
            score.Note(chord.At + beat, chord.Tone(tone), Pluck, 1.2, 0.3f, -0.4f);
        }

        for (var i = 0; isFull && i < 8; i++)
        {
            score.Beat(chord.At + (i * 0.5), Shaker(i % 2 == 0 ? 0.04f : 0.07f, i + 1), 0.09, i % 2 == 0 ? 0.04f : 0.08f, 0.35f);
        }
    };

    // Slow, in the evening: an old piano, chords that take their time.
    private static Tape HarborLights()
    {
        const string Tune = "5:1.5 6:0.5 5:1 3:1 | 3:3 1:1 | 4:1.5 5:0.5 6:1 8:1 | 7:3 -:1";
        const string Second = "8:1.5 7:0.5 6:1 5:1 | 6:2 4:2 | 5:1 4:1 3:1 2:1 | 1:3 -:1";
        const string Far = "6:2 8:2 | 7:3 5:1 | 4:2 6:2 | 5:4 | 6:2 8:2 | 7:2 10:2 | 9:1 8:1 6:2 | 5:4";
        return new Score(0.7, 4, A)
            .Bars("4 1 2 5", Calm)
            .Bars("1 6 4 5", Calm, Tune, Keys, 0.5f)
            .Bars("6 4 5 1", Calm, Second, Keys, 0.5f)
            .Bars("1 6 4 5", Rocking, Tune, Flute, 0.32f)
            .Bars("6 4 5 1", Rocking, Second, Flute, 0.32f)
            .Bars("4 3 2 1 4 3 2 5", Calm, Far, Bell, 0.24f)
            .Bars("1 6 4 5", Rocking, Tune, Keys, 0.5f).With("3:4 | 6:4 | 6:4 | 5:4", Flute, 0.2f)
            .Bars("6 4 5 1", Rocking, Second, Flute, 0.36f).With("10:4 | 8:4 | 9:2 7:2 | 8:4", Bell, 0.16f)
            .Bars("6 4 5 1", Calm, Second, Keys, 0.42f)
            .Bars("4 1 4 1", Calm, "6:3 5:1 | 3:4 | 6:3 8:1 | 8:4", Keys, 0.34f)
            .Play(Quiet).Echo(0.3f, 1.9f);
    }

    private static void Calm(Score score, Score.Chord chord)
    {
        score.Note(chord.At, chord.Root, Bass, 3.6, 0.26f, 0, -1);
        for (var tone = 0; tone < 3; tone++)
        {
            score.Note(chord.At + (tone * 0.06), chord.Tone(tone + 1), Keys, 3.4, 0.18f, (tone * 0.3f) - 0.3f);
        }

        score.Note(chord.At, chord.Tone(2), Pad, 4.4, 0.09f, 0.3f);
    }

    private static void Rocking(Score score, Score.Chord chord)
    {
        Calm(score, chord);
        for (var i = 0; i < 8; i++)
        {
            score.Note(chord.At + (i * 0.5), chord.Tone(((int[])[0, 2, 3, 4, 5, 4, 3, 2])[i]), Pluck, 1.4, 0.2f, 0.45f);
        }
    }

    // High above the roofs: bells and strings, and a beat that walks on, one floor higher at the end.
    private static Tape Skyline()
    {
        const string Home = "6 4 1 5 6 4 1 5";
        const string Out = "4 5 6 1 4 5 1 5";
        const string Tune = "8:1 7:0.5 5:0.5 6:2 | 8:1 6:0.5 5:0.5 4:2 | 5:1 3:0.5 4:0.5 5:2 | 7:1 8:0.5 9:0.5 7:2 | "
            + "8:1 7:0.5 5:0.5 6:2 | 8:1 9:0.5 10:0.5 8:2 | 10:1 9:0.5 8:0.5 5:2 | 9:2 7:2";
        const string High = "8:2 9:1 11:1 | 9:3 7:1 | 8:2 10:2 | 12:3 10:1 | 11:2 9:1 8:1 | 9:2 7:2 | 8:1 10:1 12:2 | 9:4";
        const string Below = "3:4 | 4:4 | 3:4 | 2:4 | 3:4 | 6:4 | 5:4 | 5:4";
        return new Score(0.56, 4, G)
            .Bars("6 4", Walk(false))
            .Bars(Home, Walk(false), Tune, Keys, 0.5f)
            .Bars(Out, Walk(true), High, Flute, 0.3f)
            .Bars(Home, Walk(true), Tune, Marimba, 0.6f).With(Below, Flute, 0.16f)
            .Bars("4 1 4 1 2 6 4 5", Calm, "6:4 | 5:3 3:1 | 6:4 | 8:3 5:1 | 4:2 6:2 | 8:4 | 6:2 4:2 | 5:4", Bell, 0.24f)
            .Lift(A - G)
            .Bars(Home, Walk(true), Tune, Harp, 0.75f).With(Tune, Keys, 0.3f).With(Below, Flute, 0.16f)
            .Bars(Out, Walk(true), High, Flute, 0.34f).With("6:4 | 7:4 | 8:4 | 8:4 | 8:4 | 7:4 | 8:4 | 7:4", Bell, 0.14f)
            .Bars("4 1 4 1", Calm, "6:2 8:2 | 5:4 | 6:2 8:2 | 8:4", Bell, 0.2f)
            .Play(Quiet).Echo(0.26f, 1.5f);
    }

    private static Action<Score, Score.Chord> Walk(bool isFull) => (score, chord) =>
    {
        for (var i = 0; i < 4; i++)
        {
            score.Note(chord.At + i, chord.Tone(((int[])[0, 0, 2, 1])[i]), Bass, 0.95, 0.26f, 0, -1);
        }

        for (var i = 0; i < 8; i++)
        {
            score.Note(chord.At + (i * 0.5), chord.Tone(((int[])[1, 3, 5, 4, 2, 4, 5, 3])[i]), Pluck, 1, 0.22f, i % 2 == 0 ? -0.45f : 0.45f);
        }

        score.Note(chord.At, chord.Tone(1), Pad, 4.3, 0.1f, -0.2f);
        score.Note(chord.At, chord.Tone(2), Pad, 4.3, 0.09f, 0.3f);
        for (var i = 0; isFull && i < 4; i++)
        {
            score.Beat(chord.At + i, i % 2 == 0 ? Thud(85, 0.2f) : Shaker(0.1f, i), 0.22, i % 2 == 0 ? 0.2f : 0.1f);
            score.Beat(chord.At + i + 0.5, Shaker(0.05f, i + 9), 0.08, 0.05f, 0.3f);
        }
    };
}
