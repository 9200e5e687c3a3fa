using System.Globalization;
using Quarn.Core.QLogger;

namespace Spirefold;

public enum ENotificationItemState
{
    Available = 0,

    /// <summary>The device has it.</summary>
    Queued = 1,

    /// <summary>Its day has enough already.</summary>
    Skipped = 2,

    /// <summary>Shown, withdrawn, or over.</summary>
    Expired = 3,
}

/// <summary>One reminder. Its number on the device is that of its kind.</summary>
/// <param name="type">The kind.</param>
/// <param name="uniqueId">A later reminder of the same id takes its place.</param>
/// <param name="trackData">What clicks on it are counted under.</param>
/// <param name="triggerTimeSeconds">Seconds since 1970.</param>
/// <param name="message">The text, in the player's language. Without one it is never shown.</param>
public sealed class NotificationItem<T>(T type, string uniqueId, string trackData, long triggerTimeSeconds, string? message)
    where T : struct, Enum
{
    public T Type { get; private set; } = type;

    public string UniqueId { get; } = uniqueId;

    public string TrackData { get; private set; } = trackData;

    /// <summary>Moved later when others are due at the same time.</summary>
    public long TriggerTimeSeconds { get; set; } = triggerTimeSeconds;

    public long OriginalTriggerTimeSeconds { get; private set; } = triggerTimeSeconds;

    public string? Message { get; private set; } = message;

    /// <summary>The game's name when it is null.</summary>
    public string? Title { get; set; }

    public string? StatCategory { get; set; }

    public string? StatSubcategory { get; set; }

    public string RichImageKey { get; set; } = "";

    public string CreativeId { get; set; } = "";

    public ENotificationItemState State { get; set; }

    public bool IsExpired => State == ENotificationItemState.Expired;

    /// <summary>Takes over all that the other one says.</summary>
    public void ResetTo(NotificationItem<T> copyFrom)
    {
        State = IsExpired ? ENotificationItemState.Available : State;
        (Type, TrackData, Message, Title) = (copyFrom.Type, copyFrom.TrackData, copyFrom.Message, copyFrom.Title);
        (TriggerTimeSeconds, OriginalTriggerTimeSeconds) = (copyFrom.TriggerTimeSeconds, copyFrom.OriginalTriggerTimeSeconds);
        (StatCategory, StatSubcategory, RichImageKey) = (copyFrom.StatCategory, copyFrom.StatSubcategory, copyFrom.RichImageKey);
    }

    /// <summary>It wasn't shown, and can be planned anew.</summary>
    public void ResetNotification() => (State, TriggerTimeSeconds) = (ENotificationItemState.Available, OriginalTriggerTimeSeconds);

    /// <summary>Hands it to the device. False when it can't be shown now.</summary>
    public bool Queue()
    {
        if (State != ENotificationItemState.Available)
        {
            Log<NotificationItem<T>>.Warn("*****LocalNotification: Queued Notif FAILED (invalid state): {0}", this);
            return false;
        }

        State = ENotificationItemState.Queued;
        var title = Title ?? GameHelper.T(NotificationHelper.DefaultTitle);
        QuarnLocalNotifications.QueueNotification(new QuarnLocalNotifications.UILocalNotification
        {
            FireDateUnixTs = TriggerTimeSeconds.ToString(CultureInfo.InvariantCulture),
            AlertBody = Message ?? "",
            AlertTitle = title,
            AlertLaunchImage = "notification_icon",
            Ticker = title,
            Id = Convert.ToInt32(Type, CultureInfo.InvariantCulture).ToString(CultureInfo.InvariantCulture),
            RichImageKey = RichImageKey,
            UserInfo = new Dictionary<string, string>
            {
                ["trackerClass"] = UniqueId,
                ["creativeId"] = CreativeId,
                ["trackData"] = TrackData,
                ["channel"] = NotificationHelper.Channel,
                ["category"] = StatCategory ?? "",
                ["subcategory"] = StatSubcategory ?? "",
                ["sendkey"] = TrackData,
            },
        });
        return true;
    }

    public override string ToString() =>
        $"TriggerTimeSeconds {TriggerTimeSeconds}, originalTriggerTimeSeconds {OriginalTriggerTimeSeconds}, message {Message}, uniqueId {UniqueId}, type {Type}, state {State}";
}
