using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>Sends what the game counts to the tracking service. Failures come as results, never as exceptions.</summary>
public abstract class TrackServiceBase
{
    private static Task<Result> Unreported => Task.FromResult(Result.Success());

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

    /// <summary>A player opened a message. Keys and sender, where given, stand for those of the message.</summary>
    public virtual Task<Result> LogMessageClick(
        string? sendKey,
        string? overrideChannel = null,
        string? overrideKey1 = null,
        string? overrideKey2 = null,
        string? overrideKey3 = null,
        string? overrideKey4 = null,
        string? clickType1 = null,
        Qid? overrideFromQid = null) => Unreported;

    /// <summary>Something that a player reaches once.</summary>
    public virtual Task<Result> LogMilestone(string milestone, string value, DateTime? clientDeviceTs = null) => Unreported;

    /// <summary>A change of the player's money.</summary>
    public virtual Task<Result> LogEconomy(
        long amount1,
        string currency1,
        Taxonomy taxonomy,
        string? currencyFlow = null,
        long? amount2 = null,
        long? amount3 = null,
        long? totalAmount = null) => Unreported;

    public virtual Task<Result> LogInstall(string? channel, string? sendKey, Taxonomy? taxonomy, int? externalSendId = null) => Unreported;
}
