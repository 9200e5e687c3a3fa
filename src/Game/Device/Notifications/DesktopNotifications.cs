using Spirefold.Engine;

namespace Spirefold;

/// <summary>A desktop shows no reminders of games: what it is told to show stays here, in the order of telling.</summary>
internal sealed class DesktopNotifications
{
    private static readonly PerHost<List<string>> Kept = new(static () => []);

    /// <summary>As JSON.</summary>
    public static IReadOnlyList<string> Scheduled => Kept.Value;

    public static void _QueueLocalNotification(object activity, string notification) => Kept.Value.Add(notification);

    public static void _ClearNotifications(object activity)
    {
    }

    public static void _CancelAllLocalNotifications(object activity) => Kept.Value.Clear();

    public static void _CancelLocalNotifications(object activity, string ids) => Kept.Value.RemoveAll(n => n.Contains($"\"id\":\"{ids}\"", StringComparison.Ordinal));
}
