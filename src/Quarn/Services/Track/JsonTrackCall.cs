/*
 * Holds the JSON of one call with its type and tag, and the uuid and index of its batch once it
 * has them. Values that fail their check are not assigned.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Track;

/// <summary>A tracking call that is written once, and travels as it was written.</summary>
public sealed class JsonTrackCall : TrackCallBase, IEquatable<JsonTrackCall>
{
    public JsonTrackCall(JsonFragment json, string? type, TrackCallTag tag = TrackCallTag.None)
    {
        // The checks stop at the first failure, so HoldsMembers is not read from a null fragment.
        // After a failure Json stays the empty fragment and is not null.
        if (Preconditions.NotNull(json, "json") &&
            Preconditions.True(!string.IsNullOrEmpty(type), "!string.IsNullOrEmpty(type)") &&
            Preconditions.True(json.HoldsMembers, "serializedData is valid"))
        {
            (Json, TrackType, Tag) = (json, type, tag);
        }
    }

    public JsonTrackCall(JsonFragment json, string? type, string? batchUuid, int batchIndex, TrackCallTag tag = TrackCallTag.None)
        : this(json, type, tag)
    {
        // Runs after the other constructor, so a bad stamp leaves type and JSON in place.
        if (Preconditions.NotNullOrEmpty(batchUuid, "batchUuid") && Preconditions.True(batchIndex >= 0, "batchIndex >= 0"))
        {
            (BatchUuid, BatchIndex) = (batchUuid, batchIndex);
        }
    }

    /// <summary>The members of the call's JSON object, without its braces.</summary>
    public JsonFragment Json { get; } = new();

    public static bool operator ==(JsonTrackCall? left, JsonTrackCall? right) => left?.Equals(right) ?? right is null;

    public static bool operator !=(JsonTrackCall? left, JsonTrackCall? right) => !(left == right);

    public override string SerializeData() => Json.ToString();

    public override string ToString() => SerializeData();

    /// <summary>
    /// Tag and batch stamp are left out: the same call stamped twice is still equal to itself.
    /// </summary>
    public bool Equals(JsonTrackCall? other) => other is not null && TrackType == other.TrackType && Json.Equals(other.Json);

    public override bool Equals(object? obj) => Equals(obj as JsonTrackCall);

    public override int GetHashCode() => Json.GetHashCode();
}
