/*
 * Reads the part of a page's answer that describes its period. GetPage calls ReadMetadata before
 * it builds the entries, because a player's page takes its tier from here. Times arrive as
 * timestamps in seconds, and a value that is absent becomes null instead of failing the page.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Leaderboards;

public sealed partial class LeaderboardV2ServiceJson
{
    /// <summary>Null when the answer has none.</summary>
    private static LeaderboardMetadata? ReadMetadata(IDictionary<string, object?> data, LeaderboardId leaderboard) =>
        data.GetDictionary("metadata")?.GetDictionary(leaderboard.ToString()) is { } metadata
            ? new LeaderboardMetadata(
                metadata.GetBool("is_active"),
                ReadTime(metadata, "start_time"),
                ReadTime(metadata, "end_time"),
                metadata.GetNullableLong("time_left") is { } seconds ? TimeSpan.FromSeconds(seconds) : null,
                metadata.GetNullableLong("period_number"),
                ReadWindows(metadata),
                metadata.GetString("tier"),
                metadata.GetString("bucket"))
            : null;

    private static DateTime? ReadTime(IDictionary<string, object?> dict, string key) =>
        dict.GetNullableLong(key) is { } seconds ? TimeUtil.TimestampToDateTime(seconds) : null;

    /// <summary>
    /// Keeps the order of the answer.
    /// </summary>
    private static List<LeaderboardMetadata.ActiveWindow> ReadWindows(IDictionary<string, object?> metadata)
    {
        var windows = new List<LeaderboardMetadata.ActiveWindow>();
        foreach (var window in metadata.GetListOrDefault<IDictionary<string, object?>>("in_windows"))
        {
            // A window needs both ends. One with a start and no end is logged and left out, and
            // the others still count.
            if (ReadTime(window, "start") is { } start && ReadTime(window, "end") is { } end)
            {
                windows.Add(new LeaderboardMetadata.ActiveWindow(start, end));
            }
            else
            {
                Log<LeaderboardV2ServiceJson>.Warn(
                    "Could not parse start/end times for leaderboard active window.  Skipping.  {0}", Json.Serialize(window));
            }
        }

        return windows;
    }
}
