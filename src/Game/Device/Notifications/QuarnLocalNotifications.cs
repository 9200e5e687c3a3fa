/*
 * Passes reminders to native code through NativeBridge. The public methods go through Call, which
 * adds the activity in front of their arguments, and QueueNotification first turns the reminder
 * into JSON with ToDictionary.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Reminders that the device shows while the game is away.</summary>
public static class QuarnLocalNotifications
{
    private const string ClassName = "com.quarn.LocalNotification.QuarnLocalNotification";

    /// <summary>
    /// Runs before the first call of a method here, so DesktopNotifications is registered under
    /// ClassName by the time Call uses that name.
    /// </summary>
    static QuarnLocalNotifications() => NativeBridge.Register<DesktopNotifications>(ClassName);

    public static void QueueNotification(UILocalNotification localnotification) =>
        Call("_QueueLocalNotification", Json.Serialize(localnotification.ToDictionary()));

    /// <summary>Takes away those that are shown.</summary>
    public static void ClearNotifications() => Call("_ClearNotifications");

    /// <summary>Takes away those that are still to come.</summary>
    public static void CancelAllLocalNotifications() => Call("_CancelAllLocalNotifications");

    public static void CancelLocalNotifications(string ids) => Call("_CancelLocalNotifications", ids);

    /// <summary>
    /// The activity must stay first, with the texts after it in the order given, since the bridge
    /// gets them as one argument list.
    /// </summary>
    private static void Call(string method, params string[] arguments) =>
        NativeBridge.CallStatic<object>(ClassName, method, [NativeBridge.Activity, .. arguments]);

    /// <summary>One reminder. Empty texts are left out.</summary>
    public sealed record UILocalNotification
    {
        /// <summary>Seconds since 1970.</summary>
        public string FireDateUnixTs { get; init; } = "";

        public string AlertBody { get; init; } = "";

        public string AlertTitle { get; init; } = "";

        public string AlertLaunchImage { get; init; } = "";

        public string SoundName { get; init; } = "";

        public string Ticker { get; init; } = "";

        public string Id { get; init; } = "";

        public string RichImageKey { get; init; } = "";

        public bool HasAction { get; init; }

        public Dictionary<string, string> UserInfo { get; init; } = [];

        /// <summary>
        /// The keys are what the receiving side reads, so their spelling and case, as in
        /// firedateunixts beside alertBody, must stay as they are.
        /// </summary>
        public Dictionary<string, object?> ToDictionary()
        {
            // Present even when false, and as text: "True" or "False", not a JSON boolean.
            var json = new Dictionary<string, object?> { ["hasAction"] = HasAction.ToString() };
            foreach (var (key, value) in ((string, string)[])
            [
                ("firedateunixts", FireDateUnixTs), ("alertBody", AlertBody), ("alertLaunchImage", AlertLaunchImage), ("soundName", SoundName),
                ("alertTitle", AlertTitle), ("ticker", Ticker), ("id", Id), ("richImageKey", RichImageKey),
            ])
            {
                if (value.Length > 0)
                {
                    json[key] = value;
                }
            }

            // Left out as a whole when it has no entries. Unlike the texts above, an entry with an
            // empty value is kept, so an empty category still arrives.
            if (UserInfo.Count > 0)
            {
                json["userInfo"] = UserInfo.ToDictionary(static u => u.Key, static u => (object?)u.Value);
            }

            return json;
        }
    }
}
