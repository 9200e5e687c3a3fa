using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Track;

public sealed class TrackEvent(string eventName, string eventVersion, JsonFragment data) : TrackEventBase(eventName, eventVersion)
{
    /// <summary>The members of the event's JSON object, without its braces.</summary>
    public JsonFragment Data { get; } = data;

    public override string SerializeData() => ToString();

    public override string ToString() => Data.ToString();
}
