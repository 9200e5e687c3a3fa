using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>
/// Sends what the game counts to the tracking service. Failures come as results, never as exceptions, and most callers need not look at them.
/// Where a call has a time of the device, it is now unless one is given.
/// </summary>
public abstract partial class TrackServiceBase
{
    /// <summary>True when players are told apart by their accounts, as the older services do.</summary>
    public bool IsThisDraft4Strategy { get; protected init; }

    /// <summary>The id of this run of the program.</summary>
    public abstract long? AppLoadId { get; }

    /// <summary>The id of the time since the program was last paused or resumed.</summary>
    public abstract long? CurrentAppLoadId { get; }

    /// <summary>Sends what waits, without waiting for its turn.</summary>
    public abstract void SendImmediately();

    /// <summary>Null when the service is disposed.</summary>
    public abstract JsonTrackCallFactory? GetTrackCallFactory();

    public abstract Task<TrackMultiResult> LogMulti(IReadOnlyList<TrackCallBase> trackCalls);

    public abstract Task<TrackMultiResult> LogMultiCount(IReadOnlyList<TrackCallBase> trackCalls);

    public abstract Task<Result<LogBatchResult, LogBatchError>> LogBatch(IReadOnlyList<TrackCallBase> trackCalls);

    /// <summary>An event of a schema. Without one, the result is an error.</summary>
    public abstract Task<Result<TrackEventError>> LogEvent(TrackEventBase? trackEvent);

    public abstract Task<Result<LogEventsResult, LogEventsError>> LogEvents(IReadOnlyList<TrackEventBase> trackEvents);

    public abstract Task<AnalyticsFlowResult> GetAnalyticsFlow(string? appId);

    public abstract Task<AnalyticsFlowResult> GetSandboxAndAnalyticsFlow(string? appId);

    /// <param name="action">What made the caller ask.</param>
    /// <param name="analyticsTriggered">Whether the caller is the analytics service.</param>
    public abstract long? InitializeAppLoadId(string? action = "DeprecatedAPI", bool analyticsTriggered = false);

    /// <inheritdoc cref="InitializeAppLoadId"/>
    public abstract long? RefreshAppLoadId(string? action = "DeprecatedAPI", bool analyticsTriggered = false);

    /// <summary>Makes a call and sends it, now or later.</summary>
    /// <param name="create">Gives none for arguments that the tracking service would refuse.</param>
    /// <param name="trace">What to log; by default the operation's name.</param>
    protected abstract Task<Result> Send(
        TrackApi api, Func<JsonTrackCallFactory, JsonTrackCall?> create, string? trace = null, object? detail1 = null, object? detail2 = null);

    /// <summary>As <see cref="Send"/>, for a call that names a player: the signed-in one, where the caller names nobody.</summary>
    protected abstract Task<Result> SendForPlayer(TrackApi api, Pid? player, Func<JsonTrackCallFactory, Pid?, JsonTrackCall?> create);

    /// <param name="write">False for arguments that the tracking service would refuse.</param>
    protected internal abstract Task<SendKeyResult> RequestSendKey(string operation, Func<JsonFragment, bool> write);
}
