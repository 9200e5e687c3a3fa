using System.Globalization;

namespace Spirefold.Authoring.Play;

/// <summary>When the player reached what, by the time since the first start, and what each session was like.</summary>
internal sealed class Diary
{
    private readonly Dictionary<string, DiaryEntry> entries = [];
    private readonly List<PlaySession> sessions = [];

    public IReadOnlyDictionary<string, DiaryEntry> Entries => entries;

    public IReadOnlyList<PlaySession> Sessions => sessions;

    /// <summary>Notes only the first time.</summary>
    public void Note(string what, Func<DiaryEntry> describe)
    {
        if (!entries.ContainsKey(what))
        {
            entries.Add(what, describe());
        }
    }

    /// <summary>The session that began then.</summary>
    public PlaySession Open(TimeSpan begin)
    {
        if (sessions.Count == 0 || sessions[^1].Begin != begin)
        {
            sessions.Add(new PlaySession(begin));
        }

        return sessions[^1];
    }

    public override string ToString() => string.Join('\n', entries
        .Select(static e => string.Create(
            CultureInfo.InvariantCulture,
            $"{e.Key,-24} {e.Value.After,12:d\\.hh\\:mm\\:ss} {e.Value.Buildings,5} buildings {e.Value.CoinsPerHour,10:N0} coins/h {e.Value.CityScore,8:N0} score {e.Value.Merges,6} merges"))
        .Append(PlaySession.Header)
        .Concat(sessions.Select(static s => s.ToString())));
}

internal readonly record struct DiaryEntry(TimeSpan After, int Buildings, int CoinsPerHour, int CityScore, int Merges);
