/*
 * Keeps a deadline as text in the device's preferences. After a push that leaves nothing unsent,
 * HandleOperationComplete moves it to now plus the allowed gap, and
 * HasExceededMaximumAllowedTimeBetweenSyncs compares the clock with it.
 */
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps when this device must have been in touch with the game server again.</summary>
public sealed class NextRequiredSyncTimeMonitor(IProtoDatabase protodb, ITimeContext timeContext) : IOperationCompleteHandler
{
    private const string PreferenceKey = "NextRequiredSyncTimeMonitor.NextRequiredSyncTime";

    private static readonly TimeSpan DefaultGap = TimeSpan.FromDays(14);

    /// <summary>
    /// A plain number is read as days: "7" gives a week, "12:00:00" half a day. A setting that is
    /// missing or unreadable gives DefaultGap.
    /// </summary>
    public TimeSpan MaximumAllowedTimeBetweenSyncs =>
        TimeSpan.TryParse(protodb.GetSetting(Settings.MaximumAllowedTimeBetweenSyncs)?.stringValue, CultureInfo.InvariantCulture, out var gap) ? gap : DefaultGap;

    /// <summary>Null when there is no limit.</summary>
    public DateTimeOffset? NextRequiredSyncTime
    {
        // Missing or unreadable text counts as no limit.
        get => DateTimeOffset.TryParse(Preferences.GetText(PreferenceKey), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time) ? time : null;
        set
        {
            if (value is { } time)
            {
                Preferences.Set(PreferenceKey, time.ToString("o", CultureInfo.InvariantCulture));
            }
            else
            {
                Preferences.Delete(PreferenceKey);
            }

            PlayerPrefsUtils.Save(nameof(NextRequiredSyncTimeMonitor));
        }
    }

    /// <summary>
    /// Comparing with null gives false, so without a deadline nothing is exceeded.
    /// </summary>
    public bool HasExceededMaximumAllowedTimeBetweenSyncs => timeContext.Now >= NextRequiredSyncTime;

    public Task HandleOperationComplete(OperationCompleteInfo info)
    {
        var push = info.PushResult ?? info.SyncResult?.GetLastPush();
        // Without any push result, or with another outcome, the old deadline stays.
        if (push?.ResultType is PushResultType.NoLocalChanges or PushResultType.PushedAllChanges)
        {
            NextRequiredSyncTime = timeContext.Now + MaximumAllowedTimeBetweenSyncs;
        }

        return Task.CompletedTask;
    }
}
