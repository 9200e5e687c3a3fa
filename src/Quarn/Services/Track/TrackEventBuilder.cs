/*
 * Collects keys and values in a dictionary and turns them into a TrackEvent. The Datum methods
 * store what they are given, while the DatumIfSet methods skip values that are not set; both end
 * in Set and return the builder, so calls can be chained. Build comes last: it adds the device
 * time, serializes the dictionary and hands the text to the event.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>Gathers the data of an event, in the order in which its keys are first set.</summary>
public sealed class TrackEventBuilder
{
    private const string DeviceTimeKey = "clientDeviceTs";

    private readonly string? eventName;
    private readonly string? eventVersion;
    /// <summary>
    /// Null marks a builder made with a bad name or version. Set then stores nothing and Build
    /// returns null, so a chain of calls still runs through.
    /// </summary>
    private readonly Dictionary<string, object?>? data;
    private bool highPriority;
    private long? clientDeviceTs;

    public TrackEventBuilder(string? eventName, string? eventVersion)
    {
        if (Preconditions.NotNullOrEmpty(eventName, "eventName") && Preconditions.NotNullOrEmpty(eventVersion, "eventVersion"))
        {
            (this.eventName, this.eventVersion, data) = (eventName, eventVersion, []);
        }
    }

    public TrackEventBuilder HighPriority()
    {
        highPriority = true;
        return this;
    }

    /// <param name="ts">In Unix seconds; null stands for the time at which the event is built.</param>
    public TrackEventBuilder ClientDeviceTs(long? ts)
    {
        clientDeviceTs = ts;
        return this;
    }

    public TrackEventBuilder Datum(string key, long value) => Set(key, value);

    public TrackEventBuilder Datum(string key, double value) => Set(key, value);

    public TrackEventBuilder Datum(string key, bool value) => Set(key, value);

    /// <summary>
    /// A null text is stored under its key, whereas DatumIfSet would leave the key out.
    /// </summary>
    public TrackEventBuilder Datum(string key, string? value) => Set(key, value);

    /// <summary>Ids are texts.</summary>
    public TrackEventBuilder Datum(string key, IEnumerable<Pid>? value) => Set(key, value?.Select(static id => (object?)id.ToString()).ToList());

    public TrackEventBuilder DatumIfSet(string key, string? value) => string.IsNullOrEmpty(value) ? this : Set(key, value);

    public TrackEventBuilder DatumIfSet(string key, long? value, bool asString = false) => SetNumber(key, value, asString);

    public TrackEventBuilder DatumIfSet(string key, double? value, bool asString = false) => SetNumber(key, value, asString);

    /// <summary>
    /// As text the value is lower case, "true" or "false", unlike the "True" that bool.ToString
    /// gives.
    /// </summary>
    public TrackEventBuilder DatumIfSet(string key, bool? value, bool asString = false) =>
        value is not { } set ? this : Set(key, !asString ? set : set ? "true" : "false");

    public TrackEventBuilder DatumIfSet(string key, Snuid? value) => DatumIfSet(key, value?.ToString());

    /// <summary>
    /// Goes out as its number, or as that number's digits when asString is set.
    /// </summary>
    public TrackEventBuilder DatumIfSet(string key, Snid? value, bool asString = false) => SetNumber(key, (int?)value, asString);

    public TrackEventBuilder DatumIfSet(string key, ClientId? value, bool asString = false) => SetNumber(key, (int?)value, asString);

    public TrackEventBuilder DatumIfSet(string key, Qid? value, bool asString = false) => SetNumber(key, value?.Value, asString);

    public TrackEventBuilder DatumIfSet(string key, Pid? value, bool asString = false) => SetNumber(key, value?.Value, asString);

    /// <summary>The day alone.</summary>
    public TrackEventBuilder DatumIfSet(string key, DateTime value) =>
        value == default ? this : Set(key, value.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));

    public TrackEventBuilder DatumSetEmptyIfNotSet(string key, string? value) => Set(key, value ?? "");

    /// <summary>Adds the device's time. Null when nothing was set.</summary>
    public TrackEvent? Build()
    {
        // Checked before the time is added, so that an event without any datum of its own is
        // refused and not sent with the time alone.
        if (!Preconditions.True(data is { Count: > 0 }, "track data is valid"))
        {
            return null;
        }

        // Replaces anything that a caller stored under this key. Without a fixed time, a second
        // Build takes the time anew.
        data![DeviceTimeKey] = clientDeviceTs ?? TimeUtil.CurrentTimestamp();
        return new TrackEvent(eventName, eventVersion, Json.Serialize(data), highPriority);
    }

    /// <summary>
    /// Null leaves the key out, but zero is stored. The invariant culture keeps texts the same on
    /// every device: 1.5 becomes "1.5" even where the local form is "1,5".
    /// </summary>
    private TrackEventBuilder SetNumber<T>(string key, T? value, bool asString)
        where T : struct, IFormattable =>
        value is not { } set ? this : Set(key, asString ? set.ToString(null, CultureInfo.InvariantCulture) : set);

    /// <summary>
    /// All data pass through here. A later value for the same key replaces the earlier one, and a
    /// null or empty key is dropped while the chain goes on.
    /// </summary>
    private TrackEventBuilder Set(string key, object? value)
    {
        if (data is not null && Preconditions.NotNullOrEmpty(key, "key"))
        {
            data[key] = value;
        }

        return this;
    }
}
