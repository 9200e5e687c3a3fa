/*
 * Keeps reminders by their unique id and hands those that fit to the device whenever the game is
 * paused. ActivateLocalNotification fills the tracker, and OnApplicationPause drives the rest:
 * Schedule when the game goes away, TakeBack when it returns. The state of an item links the two,
 * as Schedule turns Available into Queued or Skipped, and TakeBack makes items still to come
 * Available again and the others Expired. The fields shownToday and dateOfPause carry the daily
 * limit from one pause to the next within a day of universal time.
 */
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>Plans the reminders that the device shows while the game is away, and takes them back when the player is here again.</summary>
public partial class NotificationManager<T> : IDisposable
    where T : struct, Enum
{
    private const int DAILY_NOTIFICATION_MAX = 10;
    private const int CooldownSeconds = 5;

    private static readonly LoggerBase Log = LoggerFactory.Instance.ForName("NotificationManager");

    /// <summary>
    /// List.Sort isn't stable, so reminders due in the same second may be handed over in any order.
    /// </summary>
    private static readonly Comparer<NotificationItem<T>> EarliestFirst =
        Comparer<NotificationItem<T>>.Create(static (a, b) => a.TriggerTimeSeconds.CompareTo(b.TriggerTimeSeconds));

    private readonly ModelRoot modelRoot;
    /// <summary>
    /// Keyed by UniqueId. Expired items stay in it, and ResetTo revives one when its id is
    /// activated again.
    /// </summary>
    private readonly Dictionary<string, NotificationItem<T>> tracker = [];
    private DateTime dateOfPause;
    /// <summary>
    /// Counts reminders that the device held and whose time passed today. TakeBack adds to it and
    /// Schedule starts from it: at 7, three more fit before midnight.
    /// </summary>
    private int shownToday;

    public NotificationManager(ModelRoot modelRoot)
    {
        ArgumentNullException.ThrowIfNull(modelRoot);
        this.modelRoot = modelRoot;
        Log.Info("Notification Manager Startup");
    }

    /// <summary>Told of each reminder that the device gets: id, creative, tracking data and time.</summary>
    public event Action<string, string, string, long>? OnLocalNotificationScheduled;

    /// <summary>Every reminder of this run, also those that are over.</summary>
    public IReadOnlyCollection<NotificationItem<T>> Items => tracker.Values;

    /// <param name="pause">The window was minimised, or else it is back.</param>
    public void OnApplicationPause(bool pause)
    {
        GameSounds.HandleGamePause(pause);
        // Both calls must come before Schedule, because cancelling afterwards would also drop the
        // reminders just handed over.
        QuarnLocalNotifications.ClearNotifications();
        QuarnLocalNotifications.CancelAllLocalNotifications();
        if (pause)
        {
            Schedule();
        }
        else
        {
            TakeBack();
        }
    }

    public void HandleGameLoaded() => Log.Info("***** Getting Launch reason after game load");

    /// <param name="notifItem">Takes the place of an earlier one with its id, unless the device has that one already.</param>
    /// <param name="forceShow">Also when the settings hold this kind back.</param>
    public void ActivateLocalNotification(NotificationItem<T> notifItem, bool forceShow)
    {
        if (!forceShow && !NotificationHelper.IsNotifExperimentGated(modelRoot.ProtoDB, notifItem.UniqueId))
        {
            Log.Info("*****LocalNotification: NotificationItem failed experiment gate. type: {0}, id: {1}", notifItem.Type, notifItem.UniqueId);
        }
        else if (!tracker.TryGetValue(notifItem.UniqueId, out var known))
        {
            Log.Info("*****LocalNotification: activating local notification = {0} ", notifItem);
            tracker.Add(notifItem.UniqueId, notifItem);
        }
        else if (known.State != ENotificationItemState.Queued)
        {
            Log.Info("*****LocalNotification: activating and resetting local notification = {0} ", notifItem);
            // Copies the values into the known item, so the object passed in isn't kept. An
            // Expired item becomes Available again, while a Skipped one stays so until TakeBack
            // resets it.
            known.ResetTo(notifItem);
        }
    }

    /// <summary>
    /// Changes the state only; the item stays in the tracker. An unknown or already expired id does
    /// nothing, so a second call reports no second cancellation.
    /// </summary>
    public void RemoveLocalNotification(string uniqueID, bool sendStats)
    {
        if (tracker.TryGetValue(uniqueID, out var item) && !item.IsExpired)
        {
            if (sendStats)
            {
                Report(item, "cancelled");
            }

            item.State = ENotificationItemState.Expired;
        }
    }

    /// <summary>Those whose time has come are over, shown or not.</summary>
    public void ProcessExpiredLocalNotifications()
    {
        var now = Engine.Clock.UtcNow.ToUnixTimeSeconds();
        foreach (var item in tracker.Values)
        {
            if (now >= item.TriggerTimeSeconds)
            {
                item.State = ENotificationItemState.Expired;
            }
        }
    }

    public void Dispose()
    {
        Dispose(disposing: true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
    }

    /// <summary>At most ten a day, and some seconds between any two. What a full day has no room for is left out.</summary>
    private void Schedule()
    {
        Log.Info("*****LocalNotification: Manager PAUSED! Time = {0}", QuarnUtil.CurrentUTCTime);
        dateOfPause = QuarnUtil.CurrentUTCTime.Date;
        // Expiry goes first, so that an id activated after it finds its old item Expired and gets
        // it back as Available. The list below is read last, to include what was added.
        ProcessExpiredLocalNotifications();
        NotificationHelper.QueueLocalNotifications(modelRoot);
        var day = new DateSeconds(dateOfPause);
        var count = shownToday;
        // When today is full, planning starts with tomorrow and a count of zero. What is still due
        // today then lies before day.Start and is skipped.
        if (count >= DAILY_NOTIFICATION_MAX)
        {
            (day, count) = (day.After(1), 0);
        }

        Log.Info("*****LocalNotification: Num Queued = {0}", tracker.Count);
        var items = tracker.Values.Where(static i => i.State == ENotificationItemState.Available && !string.IsNullOrEmpty(i.Message)).ToList();
        items.Sort(EarliestFirst);
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[i];
            if (item.TriggerTimeSeconds < day.Start)
            {
                Log.Info("*****LocalNotification : Skipping = {0}", item);
                item.State = ENotificationItemState.Skipped;
                continue;
            }

            if (item.TriggerTimeSeconds >= day.End)
            {
                Log.Info("*****LocalNotification: New day!");
                (day, count) = (day.After(Math.Max(1, (item.TriggerTimeSeconds - day.End) / DateSeconds.Day)), 0);
            }

            Log.Info("*****LocalNotification: Adding to active Notifications = {0}", item);
            HandOver(item);
            // Moving on at the tenth closes the day for the rest. With none shown yet and twelve
            // due today, ten are handed over, day becomes tomorrow, and the last two fall before
            // its start and become Skipped.
            if (++count == DAILY_NOTIFICATION_MAX)
            {
                Log.Info("*****LocalNotification: New day! [due to max]");
                (day, count) = (day.After(1), 0);
            }

            // Comes before the next turn because that turn compares the moved time with the day. A
            // reminder moved from 23:59:58 to 00:00:03 counts for the next day.
            KeepApart(items, i);
        }
    }

    /// <summary>All that are due too soon after this one wait.</summary>
    private static void KeepApart(List<NotificationItem<T>> items, int done)
    {
        // Needs the list sorted, and keeps it so, since it raises times only up to free and stops
        // at the first that is late enough. Times 100, 100, 103 become 100, 105, 105 after the
        // first item, and 100, 105, 110 after the second.
        var free = items[done].TriggerTimeSeconds + CooldownSeconds;
        for (var i = done + 1; i < items.Count && items[i].TriggerTimeSeconds < free; i++)
        {
            items[i].TriggerTimeSeconds = free;
        }
    }

    private void HandOver(NotificationItem<T> item)
    {
        var isQueued = item.Queue();
        Report(item, isQueued ? "scheduled" : "failure");
        if (isQueued)
        {
            OnLocalNotificationScheduled?.Invoke(item.UniqueId, item.CreativeId, item.TrackData, item.TriggerTimeSeconds);
        }
    }

    private void TakeBack()
    {
        var now = QuarnUtil.CurrentUTCTime;
        var today = new DateSeconds(now.Date);
        // On a new date the count starts again. After a pause at 23:00 and a return at 01:00, a
        // reminder shown at 23:30 isn't counted, but one from 00:30 is.
        if (dateOfPause != now.Date)
        {
            shownToday = 0;
        }

        foreach (var item in tracker.Values.Where(static i => !i.IsExpired))
        {
            // Still to come, so it goes back to its original time. Otherwise the delays from
            // KeepApart would add up over several pauses.
            if (item.TriggerTimeSeconds >= QuarnUtil.ToUnixTime(now))
            {
                item.ResetNotification();
                continue;
            }

            // A Skipped or Available item whose time has passed was never with the device, so it
            // expires without using up a place.
            if (item.State == ENotificationItemState.Queued && today.IsWithinDate(item.TriggerTimeSeconds))
            {
                shownToday++;
            }

            item.State = ENotificationItemState.Expired;
        }
    }

    /// <summary>
    /// Without a TransactionProcessor nothing is reported, and planning goes on as usual.
    /// </summary>
    private void Report(NotificationItem<T> item, string status)
    {
        if (modelRoot.TransactionProcessor is { } processor)
        {
            StatManager.TrackMessage(
                processor, [modelRoot.LocalPlayerInfo.Pid.Value.Value], NotificationHelper.Channel, status, item.StatCategory, item.StatSubcategory, "", "");
        }
    }

    /// <summary>A day of universal time, in seconds since 1970.</summary>
    private readonly record struct DateSeconds(long Start)
    {
        public const long Day = 86_400;

        /// <summary>
        /// SpecifyKind only marks the date as universal time and doesn't move the clock, so Start
        /// is midnight UTC.
        /// </summary>
        public DateSeconds(DateTime date)
            : this(QuarnUtil.ToUnixTime(DateTime.SpecifyKind(date, DateTimeKind.Utc)))
        {
        }

        public long End => Start + Day;

        /// <summary>
        /// End belongs to the next day, so a reminder due exactly at midnight is counted once.
        /// </summary>
        public bool IsWithinDate(long seconds) => seconds >= Start && seconds < End;

        public DateSeconds After(long days) => new(Start + (days * Day));
    }
}
