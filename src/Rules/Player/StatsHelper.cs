/*
 * Changes named numbers in a player's PlayerStats, builds the names of event statistics, and picks
 * three known numbers out of an event's parsed JSON.
 */
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>The player's named statistics, and those of others in an event.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class StatsHelper
{
    /// <summary>
    /// A statistic that isn't there yet counts as 0, so adding 5 to it stores 5.
    /// </summary>
    public static void IncrementPlayerStatData(PlayerBlob blob, string statName, int incrementValue) =>
        SetPlayerStatData(blob, statName, blob.PlayerStats.GetValueOrDefault(statName) + incrementValue);

    public static void SetPlayerStatData(PlayerBlob blob, string statName, int statValue) => blob.PlayerStats[statName] = statValue;

    /// <summary>
    /// "spring" and "won" give "spring_won". An empty or null part is logged and gives null, so
    /// callers must check before using the name.
    /// </summary>
    public static string? GetEventPlayerStatName(string? gameEventId, string? statKey)
    {
        if (string.IsNullOrEmpty(gameEventId) || string.IsNullOrEmpty(statKey))
        {
            Log<StatsHelper>.Error("GameEvent protoId or StatKey was empty or null.");
            return null;
        }

        return $"{gameEventId}_{statKey}";
    }

    public static void ParseEventStatsForPlayer(
        IReadOnlyDictionary<string, object?> playerStats, string playerId, out int totalCollected, out int levelsWon, out int spellsCast)
    {
        (totalCollected, levelsWon, spellsCast) = (0, 0, 0);
        // The player must be in the map, or the lookup throws.
        foreach (var (name, stat) in (Dictionary<string, object?>)playerStats[playerId]!)
        {
            // Each statistic is an object with its number under "v"; without one it counts as 0.
            var value = PlayerBlob.ExtractInt((Dictionary<string, object?>)stat!, "v") ?? 0;
            // Other names are passed over.
            switch (name)
            {
                case "jitterbug":
                    totalCollected = value;
                    break;
                case "level_won":
                    levelsWon = value;
                    break;
                case "spell":
                    spellsCast = value;
                    break;
            }
        }
    }
}
