using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Keeps the reminders that the game plans. A desktop shows none of a program that has ended, so they come only while the game runs
/// minimised, and only where the desktop shows notes at all.
/// </summary>
internal sealed class DesktopNotifications
{
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

    private static readonly PerHost<List<Reminder>> Kept = new(static () => []);

    /// <summary>As JSON, in the order of telling.</summary>
    public static IReadOnlyList<string> Scheduled => [.. Kept.Value.Select(static r => r.Json)];

    public static void _QueueLocalNotification(object activity, string notification)
    {
        if (Json.Deserialize(notification) is not Dictionary<string, object?> content)
        {
            return;
        }

        var reminder = new Reminder(content.GetString("id") ?? "", notification, new CancellationTokenSource());
        Kept.Value.Add(reminder);
        if (long.TryParse(content.GetString("firedateunixts"), CultureInfo.InvariantCulture, out var due))
        {
            _ = ShowWhenDue(reminder, due, content.GetString("alertTitle") ?? "", content.GetString("alertBody") ?? "");
        }
    }

    /// <summary>Those that are shown vanish by themselves.</summary>
    public static void _ClearNotifications(object activity)
    {
    }

    public static void _CancelAllLocalNotifications(object activity) => Cancel(static _ => true);

    public static void _CancelLocalNotifications(object activity, string ids) => Cancel(r => r.Id == ids);

    private static async Task ShowWhenDue(Reminder reminder, long due, string title, string text)
    {
        try
        {
            // In short waits: one that runs stands still while the computer sleeps, and the hour doesn't.
            for (TimeSpan wait; (wait = DateTimeOffset.FromUnixTimeSeconds(due) - Clock.UtcNow) > TimeSpan.Zero;)
            {
                await MainThread.Delay(wait < LongestWait ? wait : LongestWait, reminder.End.Token);
            }

            Kept.Value.Remove(reminder);
            DesktopNotice.Show(title, text);
        }
        catch (OperationCanceledException)
        {
            // The player is back.
        }
    }

    private static void Cancel(Predicate<Reminder> isMeant)
    {
        foreach (var reminder in Kept.Value.FindAll(isMeant))
        {
            Kept.Value.Remove(reminder);
            reminder.End.Cancel();
        }
    }

    private sealed record Reminder(string Id, string Json, CancellationTokenSource End);
}
