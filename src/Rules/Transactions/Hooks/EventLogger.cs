/*
 * Writes an event's type and data to the log as one JSON object.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace TransactionSystem.Hooks;

public sealed class EventLogger
{
    /// <summary>
    /// The JSON is passed as an argument, since its braces would be read as placeholders in the
    /// format text.
    /// </summary>
    public static void Send(IEventLoggerEvent logEvent) => Log<EventLogger>.Info("{0}", Json.Serialize(new Dictionary<string, object?>
    {
        ["event_type"] = logEvent.GetEventLogType(),
        ["event_data"] = logEvent.GetEventLogData(),
    }));
}
