using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>Sends what the game counts to the tracking service. Failures come as results, never as exceptions.</summary>
public abstract class TrackServiceBase
{
    public abstract Task<Result> LogCount(
        string? counter,
        long? value = null,
        Taxonomy? taxonomy = null,
        string? attribute = null,
        bool? sampleByUser = null,
        double? sampleRate = null,
        DateTime? overrideFromTime = null,
        string? overrideAppId = null);

    public abstract Task<Result> LogEvent(TrackEventBase trackEvent);
}
