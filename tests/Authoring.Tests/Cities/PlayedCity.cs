using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Spirefold;

/// <summary>
/// The simulated player's saved games. After a change of land, buildings or prices they are made anew:
/// dotnet run --project src/Authoring -- --play tests/Authoring.Tests/Cities
/// </summary>
internal static partial class PlayedCity
{
    public const string Minute10 = "minute10";
    public const string Hour1 = "hour1";
    public const string Day4 = "day4";
    public const string Week4 = "week4";

    /// <summary>Four weeks old, from the time when a city had thirteen titles: its eleventh one was "Capital". It stays as it is.</summary>
    public const string OldCapital = "capital";

    public static IReadOnlyList<string> Names { get; } = [Minute10, Hour1, Day4, Week4];

    public static string Read(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(name + ".json")!;
        return new StreamReader(stream).ReadToEnd();
    }

    public static void LoadInto(PlayerBlob blob, string name)
    {
        blob.Deserialize(Read(name), throwIfBadJson: true);
        blob.LoadState.Value = BlobLoadState.LoadedExisting;
    }

    /// <summary>Makes a data folder with which the game starts in that city.</summary>
    /// <param name="leftAt">When the player was there last; by default in the spring of 2026.</param>
    public static void PutInto(string dataFolder, string name, DateTimeOffset? leftAt = null)
    {
        var save = Read(name);
        if (leftAt is { } end)
        {
            var shift = end.UtcTicks - Time.Matches(save).Max(static m => long.Parse(m.Value, CultureInfo.InvariantCulture));
            save = Time.Replace(save, m => (long.Parse(m.Value, CultureInfo.InvariantCulture) + shift).ToString(CultureInfo.InvariantCulture));
        }

        var saves = Directory.CreateDirectory(Path.Combine(dataFolder, $"{GameEnvironment.Current.QuarnAppId}"));
        File.WriteAllText(Path.Combine(saves.FullName, "PlayerBlob.json"), save);
    }

    // Saved games have ticks and the offset in minutes.
    [GeneratedRegex(@"(?<="")\d{18}(?=:)")]
    private static partial Regex Time { get; }
}
