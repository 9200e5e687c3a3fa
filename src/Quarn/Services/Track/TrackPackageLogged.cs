/*
 * Stands in where nothing is to be sent: calls are written to the debug log and answered at once
 * with completed tasks. Single calls come through Send, which builds the record with the one
 * factory and passes it to Report; lists are run through Report record by record. Nothing is
 * queued, so there is no order of calls to keep and nothing to flush.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>Without a tracking service, what would be counted goes to the log.</summary>
public sealed class TrackPackageLogged : TrackPackageBase
{
    public override TrackServiceBase Service { get; } = new LoggedService();

    private sealed class LoggedService : TrackServiceBase
    {
        /// <summary>
        /// Shared by callers of GetTrackCallFactory and by Send, and there from the start, so the
        /// factory here is not null.
        /// </summary>
        private readonly JsonTrackCallFactory factory = new();

        public override long? AppLoadId => null;

        public override long? CurrentAppLoadId => null;

        public override void SendImmediately()
        {
        }

        public override JsonTrackCallFactory GetTrackCallFactory() => factory;

        /// <summary>
        /// The collection expression runs the query before the result is made, so logging is done
        /// when the task is returned. Three calls give three log lines and the results true, true,
        /// true.
        /// </summary>
        public override Task<TrackMultiResult> LogMulti(IReadOnlyList<TrackCallBase> trackCalls) =>
            Task.FromResult(new TrackMultiResult([.. trackCalls.Select(static call => Report(call.TrackType, call))]));

        public override Task<TrackMultiResult> LogMultiCount(IReadOnlyList<TrackCallBase> trackCalls) => LogMulti(trackCalls);

        /// <summary>
        /// Where is used for its effect: Report logs and returns true, so no call is dropped and
        /// two calls give two successes.
        /// </summary>
        public override Task<Result<LogBatchResult, LogBatchError>> LogBatch(IReadOnlyList<TrackCallBase> trackCalls) =>
            Task.FromResult(Result<LogBatchResult, LogBatchError>.Success(LogBatchResult.Success(
                [.. trackCalls.Where(static call => Report(call.TrackType, call)).Select(static _ => Result<LogBatchCallError>.Success())])));

        public override Task<Result<TrackEventError>> LogEvent(TrackEventBase? trackEvent)
        {
            Report(trackEvent?.EventName, trackEvent);
            return Task.FromResult(Result<TrackEventError>.Success());
        }

        public override Task<Result<LogEventsResult, LogEventsError>> LogEvents(IReadOnlyList<TrackEventBase> trackEvents) =>
            Task.FromResult(Result<LogEventsResult, LogEventsError>.Success(LogEventsResult.Success(
                [.. trackEvents.Where(static e => Report(e.EventName, e)).Select(static _ => Result<TrackEventError>.Success())])));

        public override Task<AnalyticsFlowResult> GetAnalyticsFlow(string? appId) => Task.FromResult(new AnalyticsFlowResult(null, false));

        public override Task<AnalyticsFlowResult> GetSandboxAndAnalyticsFlow(string? appId) => GetAnalyticsFlow(appId);

        public override long? InitializeAppLoadId(string? action, bool analyticsTriggered) => null;

        public override long? RefreshAppLoadId(string? action, bool analyticsTriggered) => null;

        protected override Task<Result> Send(
            TrackApi api, Func<JsonTrackCallFactory, JsonTrackCall?> create, string? trace, object? detail1, object? detail2)
        {
            // Running create is what builds the record. When it gives null, that null is logged
            // and the answer is still success.
            Report(api.TrackType, create(factory));
            return Task.FromResult(Result.Success());
        }

        protected override Task<Result> SendForPlayer(TrackApi api, Pid? player, Func<JsonTrackCallFactory, Pid?, JsonTrackCall?> create) =>
            Send(api, calls => create(calls, player), null, null, null);

        /// <summary>
        /// The write delegate is not run, so no arguments are examined, and the key in the answer
        /// is null.
        /// </summary>
        protected internal override Task<SendKeyResult> RequestSendKey(string operation, Func<JsonFragment, bool> write) =>
            Task.FromResult(new SendKeyResult(sendKey: null));

        /// <summary>
        /// Returns true so that it can stand inside Select and Where above.
        /// </summary>
        private static bool Report(string? kind, object? record)
        {
            Log<TrackPackageLogged>.Debug("{0} {1}", kind, record);
            return true;
        }
    }
}
