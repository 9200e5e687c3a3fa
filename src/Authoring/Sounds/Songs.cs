using static Spirefold.Authoring.Sounds.Instruments;

namespace Spirefold.Authoring.Sounds;

/// <summary>The music. Each piece has a tune that comes back, a part that leads away from it, and an end that leaves some quiet.</summary>
internal static class Songs
{
    /// <summary>By id, from the village to the skyline.</summary>
    public static IReadOnlyDictionary<string, Func<Tape>> All { get; } = new Dictionary<string, Func<Tape>>
    {
        ["MainTheme"] = MorningFerry,
        ["MusicMarket"] = MarketDay,
        ["MusicHarbor"] = HarborLights,
        ["MusicSkyline"] = Skyline,
        ["waitingMusic"] = Waiting,
    };

    // In three, light: a small guitar, and a flute that remembers the sea.
    private static Tape MorningFerry()
    {
        const string Tune = "3:2 5:1 | 6:2 5:1 | 3:1 2:1 1:1 | 2:3 | 3:2 5:1 | 6:1 8:1 6:1 | 5:1 3:1 2:1 | 1:3";
        const string Answer = "6:2 6:1 | 5:2 3:1 | 4:1 5:1 6:1 | 5:3 | 6:2 8:1 | 9:1 8:1 6:1 | 5:1 6:1 7:1 | 8:3";
        var score = new Score(0.5, 3);
        return score
            .Bars("1 4 1 5", Waltz(false))
            .Bars("1 4 1 5 1 4 5 1", Waltz(false), Tune, Flute, 0.3f)
            .Bars("1 4 1 5 1 4 5 1", Waltz(true), Tune, Marimba, 0.42f)
            .Bars("4 1 2 5 4 4 5 1", Waltz(true), Answer, Flute, 0.3f)
            .Bars("6 4 1 5", Waltz(false))
            .Bars("1 4 1 5 1 4 5 1", Waltz(true), Tune, Flute, 0.3f)
            .Bars("4 1 2 5 4 4 5 1", Waltz(true), Answer, Keys, 0.4f)
            .Bars("6 3 4 1 6 3 4 5", Waltz(false), "1':3 | 7:3 | 6:2 5:1 | 3:3 | 1':2 2':1 | 7:3 | 6:1 5:1 4:1 | 5:3", Flute, 0.27f)
            .Bars("1 4 1 5 1 4 5 1", Waltz(true), Tune, Marimba, 0.42f)
            .Bars("4 1 2 5 4 4 5 1", Waltz(true), Answer, Flute, 0.3f)
            .Bars("4 5 1 1", Waltz(false), "6:2 5:1 | 4:2 2:1 | 1:3 | -:3", Flute, 0.24f)
            .Play(7).Echo(0.24f, 1.4f);
    }

    private static Action<Score, Score.Chord> Waltz(bool isFull) => (score, chord) =>
    {
        score.Note(chord.At, chord.Root, Bass, 2.4, 0.42f, 0, -2);
        foreach (var (beat, tone) in ((double, int)[])[(0, 0), (1, 2), (1.5, 3), (2, 4), (2.5, 3)])
        {
            score.Note(chord.At + beat, chord.Tone(tone), Pluck, 2, beat is 1 or 2 ? 0.3f : 0.22f, -0.35f, -1);
        }

        if (isFull)
        {
            score.Note(chord.At, chord.Tone(1), Pad, 3.2, 0.09f, 0.4f);
            score.Beat(chord.At + 1, Shaker(0.06f), 0.08, 0.11f, 0.3f);
            score.Beat(chord.At + 2, Shaker(0.05f, 4), 0.08, 0.07f, 0.3f);
        }
    };

    // In four, on its feet: wooden bars, hands that clap along.
    private static Tape MarketDay()
    {
        const string Tune = "5:0.5 6:0.5 8:1 6:0.5 5:0.5 3:1 | 2:0.5 3:0.5 5:1 3:0.5 2:0.5 1:1 | 5:0.5 6:0.5 8:1 9:0.5 8:0.5 6:1 | 5:2 -:2";
        const string Away = "4:1 6:1 8:1.5 6:0.5 | 5:1 3:1 5:2 | 4:1 6:1 9:1.5 8:0.5 | 7:1 6:1 5:2";
        var score = new Score(0.52, 4, key: -2);
        return score
            .Bars("1 6", Steps(false))
            .Bars("1 6 4 5 1 6 4 5", Steps(false), Tune + " " + Tune, Marimba, 0.5f)
            .Bars("4 1 2 5 4 1 2 5", Steps(true), Away + " " + Away, Flute, 0.26f)
            .Bars("1 6 4 5 1 6 4 1", Steps(true), Tune + " " + Tune, Marimba, 0.5f)
            .Bars("6 4 1 5 6 4 2 5", Steps(false), "8:2 7:1 6:1 | 6:2 5:2 | 3:1.5 5:0.5 6:1 5:1 | 2:4 | 8:2 7:1 6:1 | 6:1 8:1 9:2 | 9:1 8:1 6:1 4:1 | 5:4", Keys, 0.36f)
            .Bars("1 6 4 5 1 6 4 5", Steps(true), Tune + " " + Tune, Pluck, 0.42f)
            .Bars("4 1 2 5 4 1 2 5", Steps(true), Away + " " + Away, Flute, 0.26f)
            .Bars("1 6 4 5 1 6 4 1", Steps(false), Tune + " " + Tune, Marimba, 0.46f)
            .Bars("4 1 4 1", Calm, "6:2 5:2 | 3:4 | 6:2 5:2 | 1:4", Keys, 0.3f)
            .Play(7).Echo(0.2f, 1);
    }

    private static Action<Score, Score.Chord> Steps(bool isFull) => (score, chord) =>
    {
        foreach (var (beat, tone) in ((double, int)[])[(0, 0), (1.5, 0), (2, 2), (3.5, 1)])
        {
            score.Note(chord.At + beat, chord.Tone(tone), Bass, 1.1, 0.4f, 0, -2);
        }

        foreach (var (beat, tone) in ((double, int)[])[(0.5, 2), (1, 4), (2.5, 3), (3, 4)])
        {
            score.Note(chord.At + beat, chord.Tone(tone), Pluck, 1.2, 0.24f, -0.4f, -1);
        }

        for (var i = 0; isFull && i < 8; i++)
        {
            score.Beat(chord.At + (i * 0.5), Shaker(i % 2 == 0 ? 0.04f : 0.07f, i + 1), 0.09, i % 2 == 0 ? 0.05f : 0.1f, 0.35f);
        }
    };

    // Slow, in the evening: an old piano, chords that take their time.
    private static Tape HarborLights()
    {
        const string Tune = "5:1.5 6:0.5 5:1 3:1 | 2:3 1:1 | 3:1.5 5:0.5 6:1 8:1 | 7:3 -:1";
        const string Second = "8:1.5 7:0.5 6:1 5:1 | 6:2 4:2 | 5:1 4:1 3:1 2:1 | 1:3 -:1";
        var score = new Score(0.7, 4, key: 3);
        return score
            .Bars("4 1 2 5", Calm)
            .Bars("1 6 4 5", Calm, Tune, Keys, 0.42f)
            .Bars("6 4 5 1", Calm, Second, Keys, 0.42f)
            .Bars("1 6 4 5", Rocking, Tune, Flute, 0.24f)
            .Bars("6 4 5 1", Rocking, Second, Flute, 0.24f)
            .Bars("4 3 2 1 4 3 2 5", Calm, "6:2 8:2 | 7:3 5:1 | 4:2 6:2 | 5:4 | 6:2 8:2 | 7:2 9:2 | 8:1 6:1 4:2 | 5:4", Bell, 0.15f)
            .Bars("1 6 4 5", Rocking, Tune, Keys, 0.4f)
            .Bars("6 4 5 1", Rocking, Second, Flute, 0.24f)
            .Bars("4 1 4 1", Calm, "6:3 5:1 | 3:4 | 6:3 8:1 | 8:4", Keys, 0.28f)
            .Play(8).Echo(0.32f, 1.9f);
    }

    private static void Calm(Score score, Score.Chord chord)
    {
        score.Note(chord.At, chord.Root, Bass, 3.6, 0.32f, 0, -2);
        for (var tone = 0; tone < 3; tone++)
        {
            score.Note(chord.At + (tone * 0.06), chord.Tone(tone + 1), Keys, 3.4, 0.18f, (tone * 0.3f) - 0.3f, -1);
        }

        score.Note(chord.At, chord.Tone(2), Pad, 4.4, 0.1f, 0.3f);
    }

    private static void Rocking(Score score, Score.Chord chord)
    {
        Calm(score, chord);
        for (var i = 0; i < 8; i++)
        {
            score.Note(chord.At + (i * 0.5), chord.Tone(((int[])[0, 2, 3, 4, 5, 4, 3, 2])[i]), Pluck, 1.4, 0.15f, 0.45f);
        }
    }

    // High above the roofs: bells and strings, and a beat that walks on.
    private static Tape Skyline()
    {
        const string Tune = "1':1 7:0.5 5:0.5 6:2 | 5:1 3:0.5 2:0.5 3:2 | 4:1 5:0.5 6:0.5 8:2 | 7:1 6:0.5 7:0.5 5:2";
        const string High = "3':2 2':1 1':1 | 1':1 7:1 5:2 | 6:1 8:1 9:1 10:1 | 9:4";
        var score = new Score(0.56, 4, key: 5);
        return score
            .Bars("6 4", Walk(false))
            .Bars("6 4 1 5 6 4 1 5", Walk(false), Tune + " " + Tune, Keys, 0.4f)
            .Bars("4 5 6 1 4 5 1 5", Walk(true), High + " " + High, Flute, 0.22f, 0)
            .Bars("6 4 1 5 6 4 1 5", Walk(true), Tune + " " + Tune, Marimba, 0.46f)
            .Bars("4 1 4 1 2 6 4 5", Calm, "6:4 | 5:3 3:1 | 6:4 | 8:3 5:1 | 4:2 6:2 | 8:4 | 6:2 4:2 | 5:4", Bell, 0.15f)
            .Bars("6 4 1 5 6 4 1 5", Walk(true), Tune + " " + Tune, Pluck, 0.4f)
            .Bars("4 5 6 1 4 5 1 5", Walk(true), High + " " + High, Flute, 0.22f, 0)
            .Bars("4 1 4 1", Calm, "6:2 5:2 | 3:4 | 6:2 8:2 | 8:4", Bell, 0.13f)
            .Play(8).Echo(0.28f, 1.5f);
    }

    private static Action<Score, Score.Chord> Walk(bool isFull) => (score, chord) =>
    {
        for (var i = 0; i < 4; i++)
        {
            score.Note(chord.At + i, chord.Tone(((int[])[0, 0, 2, 1])[i]), Bass, 0.95, 0.36f, 0, -2);
        }

        for (var i = 0; i < 8; i++)
        {
            score.Note(chord.At + (i * 0.5), chord.Tone(((int[])[1, 3, 5, 4, 2, 4, 5, 3])[i]), Pluck, 1, 0.17f, i % 2 == 0 ? -0.45f : 0.45f);
        }

        score.Note(chord.At, chord.Tone(1), Pad, 4.3, 0.12f, -0.2f);
        score.Note(chord.At, chord.Tone(2), Pad, 4.3, 0.1f, 0.3f);
        for (var i = 0; isFull && i < 4; i++)
        {
            score.Beat(chord.At + i, i % 2 == 0 ? Thud(58, 0.2f) : Shaker(0.1f, i), 0.22, i % 2 == 0 ? 0.3f : 0.12f);
            score.Beat(chord.At + i + 0.5, Shaker(0.05f, i + 9), 0.08, 0.06f, 0.3f);
        }
    };

    private static Tape Waiting() =>
        new Score(0.6, 4).Bars("1 4 6 5 1 4 5 1", Calm, "5:4 | 6:4 | 8:3 7:1 | 5:4 | 5:4 | 6:2 8:2 | 7:4 | 8:4", Bell, 0.13f).Play(3).Echo(0.3f, 1.5f);
}
