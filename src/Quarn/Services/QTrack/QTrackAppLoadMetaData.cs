using Quarn.Qdk.Services.Track;

namespace Quarn.Qdk.Services.QTrack;

/// <summary>One fact about a run of the program: the app, the device, or the ids of the run.</summary>
public sealed class QTrackAppLoadMetaData(string counter, string? eventName = null) : QTrackEvent
{
    public string Counter { get; } = counter;

    public long? Value { get; init; }

    public string? Kingdom { get; init; }

    public string? Phylum { get; init; }

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("count." + (eventName ?? Counter), "1.0.0")
        .DatumIfSet("counter", Counter)
        .DatumIfSet("value", Value)
        .DatumIfSet("kingdom", Kingdom)
        .DatumIfSet("phylum", Phylum)
        .Build();
}
