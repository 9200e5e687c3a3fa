/*
 * Registers this device for pushed messages, counts the click when such a message opened the game,
 * and sends messages from this player to others. Both PushNotification overloads look up a
 * ProtoPushNotification, by id or by type, and pass it to Send, which checks receiver, setting and
 * service before it asks the service to deliver. SendPushNotificationToFriend builds the payload,
 * picks the locale and then goes the same way. The callers don't await Send, so its outcome shows
 * only in the log and the statistics.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Messaging;
using Quarn.Qdk.Services.QTrack;

namespace Spirefold;

// Messages that a server pushes: to this device, and from this player to others.
public partial class NotificationManager<T>
{
    private const string UsualLocale = "en_US";

    /// <summary>
    /// The sendkeys seen since this manager was created. The set isn't stored, so a key counts once
    /// per manager, and a new one starts empty.
    /// </summary>
    private readonly HashSet<string> pnKeysReceived = [];

    /// <param name="callback">Told on the main thread whether messages can reach this device.</param>
    public void RegisterDeviceForPushNotification(Action<bool>? callback) => QuarnPushNotification.RegisterForRemoteNotifications((data, error) =>
    {
        if (error is not null)
        {
            Log.Info("*****PN: Failure while registering for PN: {0}", error);
        }

        // True needs both: RegisterDeviceToken hands over data without an error only after the
        // service has saved the contact.
        var isRegistered = error is null && data is not null;
        ClientPackages.Instance.ThreadDispatcher.Invoke(() => callback?.Invoke(isRegistered));
    });

    /// <summary>A message opened the game. Each counts once.</summary>
    public void HandleLaunchReason(IDictionary<string, object?> userInfo)
    {
        // Add returns false for a key that is already in the set, so a second launch with the same
        // sendkey stops before anything is tracked. A null or empty sendkey isn't compared, and
        // such a message counts each time.
        if (userInfo.GetString("sendkey") is { Length: > 0 } key && !pnKeysReceived.Add(key))
        {
            Log.Info("*****PN: Received dupe PN with sendkey {0}", key);
            return;
        }

        var player = modelRoot.LocalPlayerInfo.Pid.Value;
        StatManager.TrackMessageClick(
            player.Value,
            userInfo.GetString("channel", "notif"),
            "clicked",
            userInfo.GetString("category", ""),
            userInfo.GetString("subcategory", ""),
            userInfo.GetString("LaunchReason"));
        LogAction(player, "pn", "clicked");
    }

    /// <summary>
    /// Returns as soon as Send has to wait, so a caller can't tell from it whether the message went
    /// out. An unknown id is logged and nothing is sent. A null locale is passed on as it is.
    /// </summary>
    public void PushNotification(string? destinationId, string? locale, string pushNotifID, IReadOnlyDictionary<string, string> payloadParams)
    {
        if (modelRoot.ProtoDB.GetDataByTypeAndId<ProtoPushNotification>(pushNotifID) is { } message)
        {
            _ = Send(message, destinationId, locale, payloadParams);
        }
        else
        {
            Log.Error("*****PN: Error !!! can't find push notification ID = {0}", pushNotifID);
        }
    }

    public void PushNotification(string? destinationId, string? locale, PushNotificationType pnType, IReadOnlyDictionary<string, string> payloadParams)
    {
        if (GetPushNotificationOfType(pnType) is { } message)
        {
            _ = Send(message, destinationId, locale, payloadParams);
        }
        else
        {
            Log.Error("*****PN: Error !!! can't find push notification Type = {0}", pnType);
        }
    }

    /// <summary>
    /// Takes the first match in the order of ProtoDB. Of two entries with the same type, the later
    /// one can be sent by its id only.
    /// </summary>
    public ProtoPushNotification? GetPushNotificationOfType(PushNotificationType pushNotificationType) =>
        modelRoot.ProtoDB.EnumerateDataByType<ProtoPushNotification>().FirstOrDefault(p => p.pushNotificationType == pushNotificationType);

    /// <summary>In the friend's language, if the social network told of him.</summary>
    public void SendPushNotificationToFriend(string? pid, PushNotificationType notificationType, string? level)
    {
        var friends = modelRoot.SocialManager;
        var payload = new Dictionary<string, string> { ["friend"] = friends.FirstName() is { Length: > 0 } name ? name : "NoName" };
        if (!string.IsNullOrEmpty(level))
        {
            payload["level"] = level;
        }

        // An unknown friend and one without a locale both get en_US. A null pid is looked up as an
        // empty text here but goes on unchanged to Send, which checks the receiver.
        PushNotification(pid, friends.GetFriendByPID(pid ?? "")?.Locale ?? UsualLocale, notificationType, payload);
    }

    /// <summary>Whether pushed messages reach this device.</summary>
    public string GetAuthStatusStr() => QuarnPushNotification.IsRegistered ? "Authorized" : "Denied";

    private static void LogAction(Pid sender, string? channel, string status) => ClientPackages.InstanceOrNull?.Track?.Service
        .LogEvent(new QTrackLocalNotificationAction { Sender = sender, SourceChannel = channel, Status = status }.ToTrackEvent()).DiscardErrors();

    private async Task Send(ProtoPushNotification message, string? destinationId, string? locale, IReadOnlyDictionary<string, string> payloadParams)
    {
        var receiver = new Pid(destinationId);
        if (receiver.Value == 0)
        {
            Log.Error("*****PN: PushNotificationSend - Attempted to send push notification to invalid destination id = {0}", destinationId);
            return;
        }

        // A message without a settingId needs no permission. One that names a setting goes on only
        // if the setting found for it evaluates as true.
        if (!string.IsNullOrEmpty(message.settingId) && !modelRoot.ProtoDB.GetDataByTypeAndId<ProtoSetting>(message.settingId))
        {
            Log.Error("*****PN: Settings ID control {0} does not allow {1} to be sent", message.settingId, message.id);
            return;
        }

        if (ClientPackages.InstanceOrNull?.Messaging?.Service is not { } service)
        {
            Log.Error("*****PN: There is no messaging service to send {0}", message.id);
            return;
        }

        var result = await service.SendPushNotification(
            receiver,
            new PushNotificationParameters.Builder(message.productionTemplateID)
            {
                Locale = locale,
                TemplateParameters = payloadParams.ToDictionary(static p => p.Key, static p => (object?)p.Value),
                ExtraData = new Dictionary<string, string>
                {
                    ["channel"] = message.ClickTrackChannel ?? "",
                    ["category"] = message.ClickTrackCategory ?? "",
                    ["subcategory"] = message.ClickTrackSubCategory ?? "",
                },
            }.Build());
        // The statistics follow this check, so a failed send is logged but not counted as sent.
        if (!result.IsSuccessful)
        {
            Log.Error("*****PN: NEW error while sending pushnotification = {0}", result.ErrorInfo);
            return;
        }

        StatManager.TrackMessage(
            modelRoot.TransactionProcessor,
            [modelRoot.LocalPlayerInfo.Pid.Value.Value],
            message.ClickTrackChannel,
            "b",
            message.ClickTrackCategory,
            message.ClickTrackSubCategory,
            "",
            "");
        LogAction(receiver, message.ClickTrackChannel, "sent");
    }
}
