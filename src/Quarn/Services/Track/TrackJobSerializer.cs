/*
 * Turns queued events into single lines of text and back. Serialize chooses the form by whether
 * the event wraps a call: v1 stores the call's members and tag, v2 the event's name, version,
 * priority and members. Deserialize receives the JSON object and the text after its comma
 * separately and picks the reader by the form named there. Both forms keep the batch stamp, so a
 * restored event is still known by the same id and index.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;

namespace Quarn.Qdk.Services.Track;

/// <summary>Stored events: a JSON object, a comma, then the call's kind and the form. Old lines without a form hold a call's members.</summary>
public sealed class TrackJobSerializer(JsonTrackCallFactory trackCallFactory) : IJobSerializer<TrackEventBase>
{
    /// <summary>
    /// Both names are written into stored lines and compared on reading, so changing one makes
    /// lines already stored unreadable.
    /// </summary>
    private const string CallForm = "v1";
    private const string EventForm = "v2";

    public string? Serialize(TrackEventBase job)
    {
        if (!Preconditions.NotNull(job, "job"))
        {
            return null;
        }

        var json = new JsonFragment();
        json.ObjectBegin();
        if (job.TrackCall is { } call)
        {
            // The members are stored as one text value inside the object, not as nested JSON.
            json.Put("trackCall", call.SerializeData());
            WriteStamp(json, call.BatchUuid, call.BatchIndex);
            // None is turned into null, so that the key is left out.
            json.Maybe("tag", call.Tag == TrackCallTag.None ? null : (long?)call.Tag);
            json.ObjectEnd();
            return $"{json},{call.TrackType}|{CallForm}";
        }

        json.Put("eventName", job.EventName);
        json.Put("eventVersion", job.EventVersion);
        json.Put("isHPEvent", job.HighPriority);
        json.Put("trackEvent", job.SerializeData());
        WriteStamp(json, job.BatchUuid, job.BatchIndex);
        json.ObjectEnd();
        return $"{json},|{EventForm}";
    }

    public TrackEventBase? Deserialize(string data, string additional)
    {
        // "x" has one part and is an old line, "x|v1" has two, and "x|y|v1" has three and is
        // refused. A call's type must therefore not contain the separator.
        var parts = additional.Split('|');
        if (!Preconditions.True(parts.Length <= 2, "invalid additional attributes count; expected = 1 or 2, actual = {0}", parts.Length))
        {
            return null;
        }

        if (parts.Length == 1)
        {
            // In an old line the whole additional text is the call's type, and the data go to the
            // factory unparsed, without a stamp.
            return new TrackEvent(trackCallFactory.FromString(data, additional, TrackCallTag.None));
        }

        var form = parts[1];
        if (!Preconditions.True(form is CallForm or EventForm, "unknown version; expected = {0} or {1}, actual = {2}", CallForm, EventForm, form))
        {
            return null;
        }

        var stored = Json.Deserialize(data) as Dictionary<string, object?>;
        return !Preconditions.NotNull(stored, $"Json.Deserialize({form}/data) is Dictionary<string, object>") ? null
            : form == CallForm ? ReadCall(stored!, parts[0])
            : ReadEvent(stored!);
    }

    private static void WriteStamp(JsonFragment json, string? batchUuid, int batchIndex)
    {
        // An event that was not queued yet has no id, and its index is then left out as well.
        if (!string.IsNullOrEmpty(batchUuid))
        {
            json.With("bUuid", batchUuid).With("bIndex", batchIndex);
        }
    }

    /// <summary>
    /// A missing index is read as -1, which both readers reject, so a stamp counts only when id and
    /// index are both there.
    /// </summary>
    private static (string? Uuid, int Index) ReadStamp(Dictionary<string, object?> stored) => (stored.GetString("bUuid"), stored.GetInt("bIndex", -1));

    private static TrackEvent ReadEvent(Dictionary<string, object?> stored)
    {
        // Puts back the braces that the TrackEvent constructor requires and cuts off again. A
        // missing name or version becomes empty and fails the constructor's checks, which gives an
        // event with an empty name, not null.
        var trackEvent = new TrackEvent(
            stored.GetString("eventName", ""), stored.GetString("eventVersion", ""), $"{{{stored.GetString("trackEvent", "")}}}", stored.GetBool("isHPEvent"));
        if (ReadStamp(stored) is ({ Length: > 0 } uuid, >= 0 and var index))
        {
            trackEvent.BatchUuidAndIndex(uuid, index);
        }

        return trackEvent;
    }

    private TrackEvent ReadCall(Dictionary<string, object?> stored, string type)
    {
        var (text, tag) = (stored.GetString("trackCall", "")!, (TrackCallTag)stored.GetInt("tag"));
        // With a full stamp the factory gets the id and index, and the new event copies them from
        // the call.
        return new TrackEvent(ReadStamp(stored) is ({ Length: > 0 } uuid, >= 0 and var index)
            ? trackCallFactory.FromString(text, type, uuid, index, tag)
            : trackCallFactory.FromString(text, type, tag));
    }
}
