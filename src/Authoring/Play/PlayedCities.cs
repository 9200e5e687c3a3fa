using System.Text;
using Spirefold.Engine;

namespace Spirefold.Authoring.Play;

/// <summary>The simulated player's city at four moments of the first month, for pictures, tests and measurements.</summary>
internal static class PlayedCities
{
    public static IReadOnlyDictionary<string, TimeSpan> Moments { get; } = new Dictionary<string, TimeSpan>
    {
        ["minute10"] = TimeSpan.FromMinutes(10),
        ["hour1"] = TimeSpan.FromHours(1),
        ["day4"] = TimeSpan.FromDays(4),
        ["week4"] = TimeSpan.FromDays(28),
    };

    /// <summary>Plays the month, and leaves the saved game of each moment in the folder. Who plays on leaves one more every second week.</summary>
    public static Diary Play(IProtoDatabase database, string folder, int fortune, int weeks)
    {
        Directory.CreateDirectory(folder);
        var player = new SimulatedPlayer(database, fortune);
        var later = Enumerable.Range(5, Math.Max(0, weeks - 4)).Where(static week => week % 2 == 0);
        foreach (var (name, age) in Moments.Concat(later.ToDictionary(static week => $"week{week}", static week => TimeSpan.FromDays(7 * week))))
        {
            player.PlayUntil(age);
            AtomicFile.Write(Path.Combine(folder, name + ".json"), Encoding.UTF8.GetBytes(player.Blob.SerializeAsLatestSupportedVersion()));
        }

        return player.Diary;
    }
}
