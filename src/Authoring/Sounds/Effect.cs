namespace Spirefold.Authoring.Sounds;

/// <summary>A short sound: what it is played of, and how it behaves among others.</summary>
/// <param name="Loudness">How loud the game plays it: what is won 1, what the hand does around 0.6, buttons and what the city does by itself less.</param>
internal sealed record Effect(string Id, Action<Tape> Play, float Loudness = 0.8f)
{
    private const double LongestSeconds = 4;

    /// <summary>A fanfare makes the music step back while it plays.</summary>
    public bool IsFanfare { get; init; }

    /// <summary>Higher ones may take the place of lower ones when everything sounds at once.</summary>
    public int Priority { get; init; } = 50;

    /// <summary>How much its pitch may differ from time to time. Tones stay in tune with the music; noises and voices may differ more.</summary>
    public float PitchRange { get; init; } = 0.006f;

    /// <summary>Recordings that differ a little; one of them is heard each time. More for what is heard often.</summary>
    public int Takes { get; init; } = 1;

    /// <summary>The files of its recordings.</summary>
    public IEnumerable<string> Files => Enumerable.Range(0, Takes).Select(take => take == 0 ? Id : $"{Id}_{take + 1}");

    public int MostAtOnce { get; init; } = 3;

    public Tape Record(int take, MusicKey key)
    {
        var tape = new Tape(LongestSeconds, take, key);
        Play(tape);
        return tape.Trim();
    }
}
