using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>Gathers the data of an event, in order.</summary>
public sealed class TrackEventBuilder(string eventName, string eventVersion)
{
    private readonly JsonFragment data = new();

    public TrackEventBuilder Datum(string key, long value)
    {
        data.Put(key, value);
        return this;
    }

    public TrackEventBuilder Datum(string key, string? value)
    {
        data.Put(key, value);
        return this;
    }

    public TrackEventBuilder DatumIfSet(string key, string? value) => string.IsNullOrEmpty(value) ? this : Datum(key, value);

    public TrackEventBuilder DatumIfSet(string key, long? value, bool asString = false) => value is not { } number
        ? this
        : asString ? Datum(key, number.ToString(CultureInfo.InvariantCulture)) : Datum(key, number);

    /// <summary>Adds the device's time.</summary>
    public TrackEventBase Build()
    {
        data.Put("clientDeviceTs", TimeUtil.CurrentTimestamp());
        return new TrackEvent(eventName, eventVersion, data);
    }
}
