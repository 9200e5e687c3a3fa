using Spirefold.Engine;

namespace Spirefold;

/// <summary>Messages that a server pushes to the device.</summary>
public static partial class QuarnPushNotification
{
    private static readonly PerHost<Action<Dictionary<string, object?>>?> received = new(static () => null);

    /// <summary>Told what the message brings along.</summary>
    public static event Action<Dictionary<string, object?>>? OnPushNotificationReceived
    {
        add => received.Value += value;
        remove => received.Value -= value;
    }

    public static void RaisePushNotificationReceived(Dictionary<string, object?> userInfo) => received.Value?.Invoke(userInfo);
}
