using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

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

    /// <summary>A message from one player to others.</summary>
    public abstract Task<Result> LogMessage(
        IReadOnlyList<Qid> toQidList,
        string? channel,
        string? sendKey = null,
        string? overrideKey1 = null,
        string? overrideKey2 = null,
        string? overrideKey3 = null,
        string? overrideKey4 = null,
        string? overrideKey5 = null,
        DateTime? overrideFromTime = null,
        int? overrideExternalSendId = null,
        Taxonomy? overrideTaxonomy = null,
        ClientId? overrideToClientId = null,
        int? overrideToGameId = null,
        Snid? overrideToSnid = null,
        string? status = null);
}
