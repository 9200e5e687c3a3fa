using static Spirefold.Authoring.Sounds.Instruments;

namespace Spirefold.Authoring.Sounds;

/// <summary>
/// The music. Each piece has a tune that comes back richer, a part that leads away from it, a height, and an end that leaves some quiet.
/// All are in G, A or D: whatever sounds in the city meanwhile is recorded for each.
/// </summary>
internal static class Songs
{
    private const int G = -7;
    private const int A = -5;

    /// <summary>Seconds after the last note, in which the city is heard alone.</summary>
    private const double Quiet = 14;

    /// <summary>For the city, by id, from the village to the skyline.</summary>
    public static IReadOnlyDictionary<string, Func<Score>> All { get; } = new Dictionary<string, Func<Score>>
    {
        ["MainTheme"] = MorningFerry,
        ["MusicOrchard"] = Orchard,
        ["MusicKites"] = Kites,
        ["MusicMarket"] = MarketDay,
        ["MusicBicycle"] = Bicycle,
        ["MusicHarbor"] = HarborLights,
        ["MusicVeranda"] = Veranda,
        ["MusicSkyline"] = Skyline,
    };

    /// <summary>Short and calm, to be repeated.</summary>
    public static Score Waiting() =>
        new Score(0.6, 4).Bars("1 4 6 5 1 4 5 1", Calm, "5:4 | 6:4 | 8:3 6:1 | 5:4 | 5:4 | 6:2 8:2 | 7:4 | 8:4", Bell, 0.2f).End(4, 0.3f, 1.5f);

    // In three, light: a small guitar, and a flute that remembers the sea.
    private static Score MorningFerry()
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
            .End(Quiet, 0.24f, 1.4f);
    }

    /// <param name="fullness">0 is the guitar alone, 1 brings strings and a beat, 2 also keys that run along.</param>
    private static Action<Score, Score.Chord> Waltz(int fullness) => (score, chord) =>
    {
        score.Note(chord.At, chord.Root, Bass, 2.4, 0.2f, 0, -2);
        score.Pluck(chord, 2, 0.3f, -0.35f, -1, (0, 0), (1, 2), (1.5, 3), (2, 4), (2.5, 3));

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
    private static Score Orchard()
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
            .End(Quiet, 0.26f, 1.5f);
    }

    private static Action<Score, Score.Chord> Stroll(bool isFull) => (score, chord) =>
    {
        score.Note(chord.At, chord.Root, Bass, 1.8, 0.2f, 0, -2);
        score.Note(chord.At + 2, chord.Tone(2), Bass, 1.8, 0.16f, 0, -2);
        score.Pluck(chord, 1.8, 0.26f, -0.35f, -1, (0, 1), (1, 3), (1.5, 4), (2.5, 2), (3, 4));

        for (var tone = 1; isFull && tone < 3; tone++)
        {
            score.Note(chord.At, chord.Tone(tone), Pad, 4.3, 0.08f, 0.4f);
            score.Beat(chord.At + (tone * 2) - 1, Shaker(0.05f, tone), 0.08, 0.05f, 0.3f);
        }
    };

    // In six, quick and light: a dance on the beach, with strings that pull upwards.
    private static Score Kites()
    {
        const string Home = "1 5 6 4 1 4 5 1";
        const string Out = "6 3 4 1 2 6 4 5";
        const string Tune = "5:2 8:1 5:2 3:1 | 5:2 7:1 9:3 | 8:2 6:1 8:1 9:1 10:1 | 8:3 6:3 | 5:2 8:1 10:2 8:1 | 11:2 9:1 8:1 6:1 4:1 | 5:1 6:1 7:1 9:2 7:1 | 8:5 -:1";
        const string Answer = "10:3 8:3 | 7:2 5:1 7:3 | 8:2 6:1 4:3 | 5:6 | 6:1 8:1 6:1 9:3 | 10:2 8:1 6:3 | 8:1 9:1 8:1 11:3 | 9:5 -:1";
        const string High = "11:3 8:3 | 9:3 12:3 | 10:2 12:1 10:2 8:1 | 10:6 | 11:2 8:1 11:3 | 12:2 9:1 7:3 | 8:1 10:1 12:1 10:3 | 8:5 -:1";
        const string Below = "3:6 | 2:6 | 3:6 | 4:6 | 5:6 | 6:6 | 5:6 | 5:6";
        return new Score(0.23, 6, A)
            .Bars("1 4 1 5", Lilt(0))
            .Bars(Home, Lilt(0), Tune, Flute, 0.32f)
            .Bars(Home, Lilt(1), Tune, Marimba, 0.55f)
            .Bars(Out, Lilt(1), Answer, Keys, 0.48f)
            .Bars("4 5 1 6 4 5 1 1", Lilt(2), High, Flute, 0.3f)
            .Bars("4 1 4 1 2 6 4 5", Calm, "6:6 | 5:6 | 8:6 | 5:6 | 6:6 | 8:6 | 6:3 8:3 | 9:6", Bell, 0.22f)
            .Bars(Home, Lilt(1), Tune, Harp, 0.7f).With(Below, Flute, 0.15f, 0)
            .Bars(Out, Lilt(2), Answer, Flute, 0.32f).With("3:6 | 3:6 | 4:6 | 3:6 | 4:6 | 3:6 | 4:6 | 5:6", Pad, 0.14f)
            .Bars("4 5 1 6 4 5 1 1", Lilt(2), High, Marimba, 0.5f).With(High, Flute, 0.18f, 0)
            .Bars(Home, Lilt(0), Tune, Keys, 0.46f)
            .Bars("4 1 4 1", Calm, "6:3 8:3 | 5:6 | 6:3 4:3 | 3:6", Flute, 0.24f)
            .End(Quiet, 0.24f, 1.3f);
    }

    /// <param name="fullness">0 is the guitar alone, 1 brings a beat, 2 also strings.</param>
    private static Action<Score, Score.Chord> Lilt(int fullness) => (score, chord) =>
    {
        score.Note(chord.At, chord.Root, Bass, 2.8, 0.22f, 0, -1);
        score.Note(chord.At + 3, chord.Tone(2), Bass, 2.6, 0.16f, 0, -1);
        score.Pluck(chord, 3, 0.26f, -0.35f, 0, (0, 0), (1, 2), (2, 3), (3, 1), (4, 3), (5, 2));
        for (var i = 0; fullness >= 1 && i < 6; i++)
        {
            score.Beat(chord.At + i, Shaker(i % 3 == 0 ? 0.07f : 0.04f, i + 1), 0.08, i % 3 == 0 ? 0.09f : 0.04f, 0.35f);
        }

        if (fullness >= 2)
        {
            score.Note(chord.At, chord.Tone(1), Pad, 6.4, 0.09f, 0.35f);
            score.Beat(chord.At + 3, Thud(95, 0.16f), 0.2, 0.14f);
        }
    };

    // In four, but it swings: brushes, a bass that walks, and a tune whistled on the way.
    private static Score Bicycle()
    {
        const string Home = "1 6 2 5 1 4 5 1";
        const string Out = "4 5 3 6 4 5 6 5";
        const string Tune = "5:1 3:0.5 5:0.5 8:1.5 5:0.5 | 6:1 5:0.5 3:0.5 1:2 | 4:1 6:0.5 4:0.5 9:1.5 8:0.5 | 7:1.5 6:0.5 5:2 | "
            + "5:1 3:0.5 5:0.5 8:1.5 9:0.5 | 8:1 6:0.5 8:0.5 11:2 | 9:1 7:0.5 9:0.5 7:1 5:1 | 8:3 -:1";
        const string Turned = "8:1.5 5:0.5 3:1 5:1 | 10:1.5 8:0.5 6:2 | 9:1 8:0.5 6:0.5 4:1 6:1 | 7:0.5 9:0.5 7:1 5:2 | "
            + "8:1.5 5:0.5 10:1 8:1 | 11:1.5 8:0.5 6:2 | 9:1 7:0.5 5:0.5 7:1 9:1 | 8:3 -:1";
        const string Answer = "-:0.5 8:0.5 8:1 6:1 4:1 | -:0.5 9:0.5 9:1 7:1 5:1 | -:0.5 7:0.5 10:1 7:1 5:1 | 8:2 6:2 | "
            + "-:0.5 8:0.5 8:1 11:1 8:1 | -:0.5 9:0.5 9:1 12:1 9:1 | 10:1.5 8:0.5 6:2 | 7:2 9:2";
        const string Below = "3:4 | 3:4 | 4:4 | 5:4 | 5:4 | 6:4 | 5:4 | 5:4";
        return new Score(0.46, 4, G, swing: 0.15)
            .Bars("1 6 2 5", Ride(false))
            .Bars(Home, Ride(false), Tune, Flute, 0.34f)
            .Bars(Home, Ride(true), Tune, Marimba, 0.55f)
            .Bars(Out, Ride(true), Answer, Keys, 0.5f)
            .Bars(Home, Ride(true), Turned, Harp, 0.7f).With(Below, Flute, 0.15f, 0)
            .Bars("4 1 4 1 2 6 2 5", Calm, "8:3 6:1 | 5:4 | 6:3 8:1 | 10:4 | 9:3 6:1 | 8:4 | 6:2 9:2 | 7:4", Bell, 0.24f)
            .Bars(Out, Ride(true), Answer, Flute, 0.34f)
            .Bars(Home, Ride(true), Turned, Keys, 0.5f).With(Below, Pad, 0.13f)
            .Bars(Home, Ride(false), Tune, Marimba, 0.5f)
            .Bars("4 1 4 1", Calm, "6:2 8:2 | 5:4 | 6:2 4:2 | 3:4", Keys, 0.34f)
            .End(Quiet, 0.2f, 1);
    }

    private static Action<Score, Score.Chord> Ride(bool isFull) => (score, chord) =>
    {
        for (var i = 0; i < 4; i++)
        {
            score.Note(chord.At + i, chord.Tone(((int[])[0, 1, 2, 1])[i]), Bass, 0.95, 0.24f, 0, -1);
        }

        score.Pluck(chord, 0.7, 0.28f, -0.4f, 0, (1, 3), (1.5, 4), (3, 4), (3.5, 2));
        for (var i = 0; isFull && i < 4; i++)
        {
            score.Beat(chord.At + i, Shaker(0.09f, i + 1), 0.12, i % 2 == 0 ? 0.05f : 0.1f, 0.3f);
            if (i % 2 == 1)
            {
                score.Beat(chord.At + i + 0.5, Shaker(0.05f, i + 5), 0.08, 0.05f, 0.3f);
            }
        }
    };

    // In four, on its feet: wooden bars, hands that clap along. At last the whole market moves up a step.
    private static Score MarketDay()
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
            .End(Quiet, 0.2f, 1);
    }

    private static Action<Score, Score.Chord> Steps(bool isFull) => (score, chord) =>
    {
        foreach (var (beat, tone) in ((double, int)[])[(0, 0), (1.5, 0), (2, 2), (3.5, 1)])
        {
            score.Note(chord.At + beat, chord.Tone(tone), Bass, 1.1, 0.2f, 0, -1);
        }

        score.Pluck(chord, 1.2, 0.3f, -0.4f, 0, (0.5, 2), (1, 4), (2.5, 3), (3, 4));

        for (var i = 0; isFull && i < 8; i++)
        {
            score.Beat(chord.At + (i * 0.5), Shaker(i % 2 == 0 ? 0.04f : 0.07f, i + 1), 0.09, i % 2 == 0 ? 0.04f : 0.08f, 0.35f);
        }
    };

    // Slow, in the evening: an old piano, chords that take their time.
    private static Score HarborLights()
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
            .End(Quiet, 0.3f, 1.9f);
    }

    private static void Calm(Score score, Score.Chord chord)
    {
        var bar = score.BeatsInBar;
        score.Note(chord.At, chord.Root, Bass, bar * 0.9, 0.26f, 0, -1);
        for (var tone = 0; tone < 3; tone++)
        {
            score.Note(chord.At + (tone * 0.06), chord.Tone(tone + 1), Keys, bar * 0.85, 0.18f, (tone * 0.3f) - 0.3f);
        }

        score.Note(chord.At, chord.Tone(2), Pad, bar * 1.1, 0.09f, 0.3f);
    }

    private static void Rocking(Score score, Score.Chord chord)
    {
        Calm(score, chord);
        score.Pluck(chord, 1.4, 0.2f, 0.45f, 0, (0, 0), (0.5, 2), (1, 3), (1.5, 4), (2, 5), (2.5, 4), (3, 3), (3.5, 2));
    }

    // In four, leaning back: what falls beside the beat takes two bars to come round.
    private static Score Veranda()
    {
        const string Home = "1 3 2 5 1 6 2 5";
        const string Back = "1 3 2 5 1 6 5 1";
        const string Begin = "5:1.5 6:0.5 5:1 3:1 | 7:1.5 5:0.5 3:2 | 6:1.5 8:0.5 6:1 4:1 | 5:2.5 -:1.5 | 8:1.5 7:0.5 5:1 3:1 | 6:1.5 5:0.5 3:2 | ";
        const string Tune = Begin + "4:1 6:1 9:1.5 8:0.5 | 7:2.5 -:1.5";
        const string Ending = Begin + "9:1 7:1 5:1.5 7:0.5 | 8:2.5 -:1.5";
        const string Far = "6:3 8:1 | 6:2 4:2 | 7:3 5:1 | 3:4 | 4:3 6:1 | 9:2 6:2 | 7:3 9:1 | 5:2 -:2";
        const string Below = "3:4 | 5:4 | 4:4 | 5:4 | 5:4 | 6:4 | 5:4 | 5:4";
        return new Score(0.5, 4)
            .Bars("1 3 2 5", Sway(false))
            .Bars(Home, Sway(false), Tune, Keys, 0.48f)
            .Bars(Back, Sway(true), Ending, Flute, 0.32f)
            .Bars("4 4 3 3 2 2 5 5", Sway(true), Far, Harp, 0.6f)
            .Bars(Back, Sway(true), Ending, Marimba, 0.5f).With(Below, Flute, 0.14f, 0)
            .Bars("6 4 1 5 6 4 2 5", Calm, "8:3 10:1 | 8:2 6:2 | 5:3 3:1 | 2:4 | 8:3 10:1 | 11:2 8:2 | 9:2 6:2 | 7:4", Bell, 0.22f)
            .Bars("4 4 3 3 2 2 5 5", Sway(true), Far, Flute, 0.3f)
            .Bars(Back, Sway(false), Ending, Keys, 0.46f)
            .Bars("4 1 4 1", Calm, "6:3 8:1 | 5:4 | 6:3 4:1 | 3:4", Flute, 0.22f)
            .End(Quiet, 0.26f, 1.5f);
    }

    private static Action<Score, Score.Chord> Sway(bool isFull) => (score, chord) =>
    {
        foreach (var (beat, tone) in ((double, int)[])[(0, 0), (1.5, 2), (2, 2), (3.5, 0)])
        {
            score.Note(chord.At + beat, chord.Tone(tone), Bass, beat % 1 == 0 ? 1.4 : 0.5, 0.2f, 0, -1);
        }

        // Three strings at once.
        double[] strokes = chord.Bar % 2 == 0 ? [0, 1, 2.5] : [0.5, 1.5, 3];
        score.Pluck(chord, 1.2, 0.17f, -0.35f, 0, [.. strokes.SelectMany(static beat => Enumerable.Range(1, 3).Select(tone => (beat, tone)))]);

        double[] clicks = chord.Bar % 2 == 0 ? [0, 1.5, 3] : [1, 2.5];
        foreach (var click in clicks)
        {
            score.Beat(chord.At + click, Thud(620, 0.05f), 0.08, isFull ? 0.1f : 0.05f, 0.4f);
        }

        for (var i = 0; isFull && i < 8; i++)
        {
            score.Beat(chord.At + (i * 0.5), Shaker(0.04f, i + 1), 0.07, i % 2 == 0 ? 0.03f : 0.05f, -0.3f);
        }
    };

    // High above the roofs: bells and strings, and a beat that walks on, one floor higher at the end.
    private static Score Skyline()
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
            .End(Quiet, 0.26f, 1.5f);
    }

    private static Action<Score, Score.Chord> Walk(bool isFull) => (score, chord) =>
    {
        for (var i = 0; i < 4; i++)
        {
            score.Note(chord.At + i, chord.Tone(((int[])[0, 0, 2, 1])[i]), Bass, 0.95, 0.26f, 0, -1);
        }

        // One hand at each side.
        score.Pluck(chord, 1, 0.22f, -0.45f, 0, (0, 1), (1, 5), (2, 2), (3, 5));
        score.Pluck(chord, 1, 0.22f, 0.45f, 0, (0.5, 3), (1.5, 4), (2.5, 4), (3.5, 3));

        score.Note(chord.At, chord.Tone(1), Pad, 4.3, 0.1f, -0.2f);
        score.Note(chord.At, chord.Tone(2), Pad, 4.3, 0.09f, 0.3f);
        for (var i = 0; isFull && i < 4; i++)
        {
            score.Beat(chord.At + i, i % 2 == 0 ? Thud(85, 0.2f) : Shaker(0.1f, i), 0.22, i % 2 == 0 ? 0.2f : 0.1f);
            score.Beat(chord.At + i + 0.5, Shaker(0.05f, i + 9), 0.08, 0.05f, 0.3f);
        }
    };
}
