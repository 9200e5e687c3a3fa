/*
 * Holds one event as a name, a version and the members of a JSON object, made either from
 * serialized text or from an existing tracking call. Bad arguments leave an event with an empty
 * name and an empty fragment. Equality compares name, version and data only, so the batch stamp,
 * the priority and a wrapped call play no part in it.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Track;

public sealed class TrackEvent : TrackEventBase, IEquatable<TrackEvent>
{
    /// <param name="serializedData">A JSON object.</param>
    public TrackEvent(string? eventName, string? eventVersion, string? serializedData, bool highPriority = false)
    {
        // Set before the checks, so that Data is there even when they fail.
        Data = new JsonFragment();
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(eventName, "eventName");
        checks.NotNullOrEmpty(eventVersion, "eventVersion");
        // Looks only at the first and last characters, which must be two different ones: "{}"
        // passes, while "{", an empty text and null fail.
        checks.True(serializedData is ['{', .., '}'], "serializedData is valid");
        if (checks.IsSuccessful)
        {
            (EventName, EventVersion, HighPriority) = (eventName!, eventVersion!, highPriority);
            // Cuts off the outer braces, so {"a":1} is kept as "a":1.
            Data.WriteSerialized(serializedData![1..^1]);
        }
    }

    /// <summary>The event shares the call's data.</summary>
    public TrackEvent(JsonTrackCall trackCall)
    {
        if (!Preconditions.NotNull(trackCall, "trackCall"))
        {
            Data = new JsonFragment();
            return;
        }

        (EventName, Data, TrackCall) = (trackCall.TrackType ?? "", trackCall.Json, trackCall);
        (BatchUuid, BatchIndex) = (trackCall.BatchUuid ?? "", trackCall.BatchIndex);
    }

    /// <summary>The members of the event's JSON object, without its braces.</summary>
    public JsonFragment Data { get; }

    /// <summary>
    /// With null on the left the result is whether the right is null too, so two nulls are equal.
    /// </summary>
    public static bool operator ==(TrackEvent? left, TrackEvent? right) => left?.Equals(right) ?? right is null;

    public static bool operator !=(TrackEvent? left, TrackEvent? right) => !(left == right);

    public void BatchUuidAndIndex(string bUuid, int index) => (BatchUuid, BatchIndex) = (bUuid, index);

    public override string SerializeData() => ToString();

    public override string ToString() => Data.ToString();

    public bool Equals(TrackEvent? other) =>
        other is not null && EventName == other.EventName && EventVersion == other.EventVersion && Data.Equals(other.Data);

    public override bool Equals(object? obj) => Equals(obj as TrackEvent);

    public override int GetHashCode() => HashCode.Combine(EventName, EventVersion, Data);
}
