using Quarn.Core.JsonUtil;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Takes the messages of native code, which calls these methods by name on the scene object of this name.</summary>
public sealed class QuarnEngineCallbacks : Component
{
    public const string GAME_OBJECT = nameof(QuarnEngineCallbacks);
    public const string LOCAL_NOTIFICATION = nameof(ReceiveLocalNotification);

    private static readonly PerHost<Action<Dictionary<string, object?>>?> LocalReceived = new(static () => null);

    /// <summary>Told what a reminder brings along, by whoever handles them.</summary>
    public static event Action<Dictionary<string, object?>>? OnLocalNotificationReceived
    {
        add => LocalReceived.Value += value;
        remove => LocalReceived.Value -= value;
    }

    public static void RaiseLocalNotificationReceived(Dictionary<string, object?> userInfo) => LocalReceived.Value?.Invoke(userInfo);

    /// <summary>The answer to an earlier call.</summary>
    public void HandleCallbacks(string dataJson) => QuarnCallbackHelper.HandleCallbacks(dataJson);

    public void PushNotificationReceivedCallback(string jsonString)
    {
        if (Json.Deserialize(jsonString) is Dictionary<string, object?> userInfo)
        {
            QuarnPushNotification.RaisePushNotificationReceived(userInfo);
        }
    }

    /// <summary>The game was opened through a link.</summary>
    public void OnDeepLinkingCalled(string uriData) => ClientPackages.InstanceOrNull?.HandleDeeplink(uriData);

    /// <summary>The game needs none of its own reminders while it is played.</summary>
    public void ReceiveLocalNotification(string userInfoJson)
    {
    }
}
