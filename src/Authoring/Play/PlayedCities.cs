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

    /// <summary>Plays the month, and leaves the saved game of each moment in the folder.</summary>
    public static Diary Play(IProtoDatabase database, string folder, int fortune)
    {
        Directory.CreateDirectory(folder);
        var player = new SimulatedPlayer(database, fortune);
        foreach (var (name, age) in Moments)
        {
            player.PlayUntil(age);
            AtomicFile.Write(Path.Combine(folder, name + ".json"), Encoding.UTF8.GetBytes(player.Blob.SerializeAsLatestSupportedVersion()));
        }

        return player.Diary;
    }
}
