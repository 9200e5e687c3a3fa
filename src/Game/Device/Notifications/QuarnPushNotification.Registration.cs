/*
 * Gets a device token from native code and saves it with the messaging service, so that pushed
 * messages find this device. RegisterForRemoteNotifications asks for the token through
 * QuarnCallbackHelper, stores the answer and goes on to RegisterDeviceToken; with a token already
 * stored it goes there directly. The class also passes clicks on messages to whoever listens.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

public static partial class QuarnPushNotification
{
    private const string ClassName = "com.quarn.FCM.QuarnFCMManager";
    private const string ReplyKey = "deviceToken";

    private static readonly PerHost<string> RegistrationToken = new(static () => "");

    static QuarnPushNotification() => NativeBridge.Register<DesktopPush>(ClassName);

    private static readonly LoggerBase Log = LoggerFactory.Instance.ForName(nameof(QuarnPushNotification));
    private static readonly PerHost<Action<Dictionary<string, object?>>?> clicked = new(static () => null);

    /// <summary>Told what the message brought along that the player chose.</summary>
    public static event Action<Dictionary<string, object?>>? OnPushNotificationClicked
    {
        add => clicked.Value += value;
        remove => clicked.Value -= value;
    }

    /// <summary>
    /// Says that a token is stored, not that the service has it: it stays true when saving the
    /// contact failed.
    /// </summary>
    public static bool IsRegistered => RegistrationToken.Value.Length > 0;

    /// <param name="callback">Gets the result, or else a message that says what failed.</param>
    public static void RegisterForRemoteNotifications(NativeAnswer? callback)
    {
        // A repeated call saves the known token again without asking native code, which also
        // retries a save that failed and sends the current locale.
        if (IsRegistered)
        {
            _ = RegisterDeviceToken(RegistrationToken.Value, callback);
            return;
        }

        // The callback is stored before the native call, so an answer that comes during that call
        // already finds its key.
        var key = QuarnCallbackHelper.AddCallbackObjectToCallbackDictionary((data, error) =>
        {
            if (error is null)
            {
                // GetStringOrThrow throws when the reply has no deviceToken. QuarnCallbackHelper
                // catches and logs that, and no token is stored.
                RegistrationToken.Value = data!.GetStringOrThrow(ReplyKey);
                _ = RegisterDeviceToken(RegistrationToken.Value, callback);
            }
            else
            {
                callback?.Invoke(data, error);
            }
        });
        NativeBridge.CallStatic<object>(ClassName, "_RegisterForFCM", NativeBridge.Activity, key);
    }

    /// <summary>Tells the messaging service where this device is to be found.</summary>
    public static async Task RegisterDeviceToken(string deviceToken, NativeAnswer? callback)
    {
        var packages = ClientPackages.Instance;
        if (packages.ServicesCommon.Client.Session is null)
        {
            Log.Error("RegisterDeviceToken() can't register. Session is null");
            return;
        }

        if (packages.Messaging?.Service is not { } messaging)
        {
            Log.Error("RegisterDeviceToken() can't register. messagingService is null");
            return;
        }

        // The locale is read at the time of saving, so after a change of language the service
        // keeps the old one until this runs again.
        var result = await messaging.SavePushNotificationContact(
            QuarnConstants.PushNotifPlatform, QuarnConstants.PushNotifProduct, deviceToken, packages.Localization.LocaleSelector.CurrentLocale.Code);
        if (result.IsSuccessful)
        {
            callback?.Invoke(new Dictionary<string, object?> { ["result"] = "success" }, null);
        }
        else
        {
            // Relies on a failed result carrying its ErrorInfo.
            Log.Error("The contact for push messages was not saved: {0}", result.ErrorInfo!.Message);
            callback?.Invoke(null, result.ErrorInfo.Message);
        }
    }

    public static void RaisePushNotificationClicked(Dictionary<string, object?> userInfo) => clicked.Value?.Invoke(userInfo);

    /// <summary>What the message said that started the game. No message starts a desktop's.</summary>
    public static IReadOnlyDictionary<string, object?> GetLaunchReason() => new Dictionary<string, object?>();
}
