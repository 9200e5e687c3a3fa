using System.Globalization;

namespace Spirefold.Authoring.Play;

/// <summary>When the player reached what, by the time since the first start, and what each session was like.</summary>
internal sealed class Diary
{
    /// <summary>At whose ends the summary says how far the player has come.</summary>
    private static readonly int[] Days = [1, 2, 4, 7, 14, 21, 28, 42, 56];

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
        .Concat(sessions.Select(static s => s.ToString()))
        .Append("day     score     coins/h  projects  parcels  stored  sessions without news")
        .Concat(Days.Where(day => sessions[^1].End > TimeSpan.FromDays(day - 1)).Select(Summarize)));

    private string Summarize(int day)
    {
        var until = sessions.TakeWhile(s => s.Begin < TimeSpan.FromDays(day)).ToArray();
        var last = until[^1];
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{day,3} {last.CityScore,9:N0} {last.CoinsPerHour,11:N0} {last.Projects,9} {last.Parcels,8} {last.Stored,7} {until.Count(static s => s.News.Count == 0),6} of {until.Length}");
    }
}

internal readonly record struct DiaryEntry(TimeSpan After, int Buildings, int CoinsPerHour, int CityScore, int Merges);
