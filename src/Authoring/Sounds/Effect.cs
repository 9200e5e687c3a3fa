namespace Spirefold.Authoring.Sounds;

/// <summary>A short sound: what it is played of, and how it behaves among others.</summary>
/// <param name="Loudness">How loud the game plays it: what the hand does 0.8, what the city does by itself less.</param>
internal sealed record Effect(string Id, double Seconds, Action<Tape> Play, float Loudness = 0.8f)
{
    /// <summary>A fanfare makes the music step back while it plays.</summary>
    public bool IsFanfare { get; init; }

    /// <summary>Higher ones may take the place of lower ones when everything sounds at once.</summary>
    public int Priority { get; init; } = 50;

    /// <summary>How much its pitch may differ from time to time, so that a series of them lives.</summary>
    public float PitchRange { get; init; } = 0.04f;

    public int MostAtOnce { get; init; } = 3;
}
