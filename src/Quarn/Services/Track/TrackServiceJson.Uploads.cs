using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

// Many calls or events in one request. A batch's uuid and a record's index stay the same however often the record is sent.
public sealed partial class TrackServiceJson
{
    private const string NoAnswer = "Failed to extract response";
    private const string Unnamed = "Failed to write standard properties to service request";

    public override Task<TrackMultiResult> LogMulti(IReadOnlyList<TrackCallBase> trackCalls) => SendMulti(nameof(LogMulti), trackCalls, "data", isTyped: true);

    public override Task<TrackMultiResult> LogMultiCount(IReadOnlyList<TrackCallBase> trackCalls) =>
        SendMulti(nameof(LogMultiCount), trackCalls, "logs", isTyped: false);

    public override async Task<Result<LogBatchResult, LogBatchError>> LogBatch(IReadOnlyList<TrackCallBase> trackCalls)
    {
        if (!Preconditions.NotNull(trackCalls, "trackCalls"))
        {
            return Failed(false, Refused);
        }

        try
        {
            Log<TrackServiceJson>.Trace("LogBatch called with {0} batches.", trackCalls.Count);
            var fresh = Guid.NewGuid().ToString();
            var count = 0;
            foreach (var call in trackCalls)
            {
                Announce(call);
                if (string.IsNullOrEmpty(call.BatchUuid))
                {
                    (call.BatchUuid, call.BatchIndex) = (fresh, count++);
                }
            }

            var records = trackCalls.Select(static call =>
                new UploadRecord(((JsonTrackCall)call).Json, call.TrackType, call.BatchUuid!, call.BatchIndex, call));
            if (WriteBatches(records) is not { } body)
            {
                return Failed(false, Unnamed);
            }

            return (await Request("/track/logBatch", body)).ExtractResponse(
                text =>
                {
                    var reply = UploadReply.ParseOrThrow(text, "logBatch");
                    return Result<LogBatchResult, LogBatchError>.Success(LogBatchResult.Success([.. trackCalls.Select(call =>
                        reply.FindFault(call.BatchUuid!, call.BatchIndex, static batch => batch.HttpCode != 200) is { } fault
                            ? Result<LogBatchCallError>.Error((LogBatchCallError)fault.ErrorCode, fault.ErrorMsg)
                            : Result<LogBatchCallError>.Success())]));
                },
                static (error, isRetryable) => Failed(isRetryable, NoAnswer, error));
        }
        catch (Exception exception)
        {
            return Failed(false, Thrown, exception: Caught(exception).Exception);
        }

        static Result<LogBatchResult, LogBatchError> Failed(bool isRetryable, string message, ErrorInfo? inner = null, Exception? exception = null) =>
            Result<LogBatchResult, LogBatchError>.Error(new LogBatchError(isRetryable), message, inner, exception);
    }

    public override async Task<Result<LogEventsResult, LogEventsError>> LogEvents(IReadOnlyList<TrackEventBase> trackEvents)
    {
        if (!Preconditions.NotNull(trackEvents, "trackEvents") || !Preconditions.True(trackEvents.All(static e => e is TrackEvent), "tEvent is TrackEvent"))
        {
            return Failed(false, Refused);
        }

        try
        {
            Log<TrackServiceJson>.Trace("LogEvents called with {0} batches.", trackEvents.Count);
            var fresh = Guid.NewGuid().ToString();
            var count = 0;
            foreach (var trackEvent in trackEvents.Cast<TrackEvent>())
            {
                Announce(trackEvent.TrackCall);
                if (string.IsNullOrEmpty(trackEvent.BatchUuid) || trackEvent.BatchIndex < 0)
                {
                    trackEvent.BatchUuidAndIndex(fresh, count++);
                }
            }

            var records = trackEvents.Cast<TrackEvent>().Select(static e => new UploadRecord(
                e.Data, string.IsNullOrEmpty(e.EventVersion) ? e.EventName : $"{e.EventName}.{e.EventVersion}", e.BatchUuid, e.BatchIndex, e.TrackCall));
            if (WriteBatches(records) is not { } body)
            {
                return Failed(false, Unnamed);
            }

            var answer = await Request("/track/events", body);
            return answer.ExtractResponse(
                text =>
                {
                    var reply = UploadReply.ParseOrThrow(text, "logEvents");
                    return Result<LogEventsResult, LogEventsError>.Success(LogEventsResult.Success([.. trackEvents.Select(e =>
                        reply.FindFault(e.BatchUuid, e.BatchIndex, static batch => batch.HttpCode >= 400) is { } fault
                            ? Result<TrackEventError>.Error(new TrackEventError(fault.ErrorCode, fault.ErrorMsg, fault.HttpCode < 400))
                            : Result<TrackEventError>.Success())]));
                },

                // Who isn't let in any more signs in again, and then everything is welcome.
                (error, isRetryable) => Failed(isRetryable || answer.Response?.Status is 401 or 403, NoAnswer, error));
        }
        catch (Exception exception)
        {
            return Failed(false, Thrown, exception: Caught(exception).Exception);
        }

        static Result<LogEventsResult, LogEventsError> Failed(bool isRetryable, string message, ErrorInfo? inner = null, Exception? exception = null) =>
            Result<LogEventsResult, LogEventsError>.Error(new LogEventsError(isRetryable), message, inner, exception);
    }

    public override async Task<Result<TrackEventError>> LogEvent(TrackEventBase? trackEvent)
    {
        Log<TrackServiceJson>.Trace("LogEvent called with eventName: {0}, eventVersion: {1}", trackEvent?.EventName, trackEvent?.EventVersion);
        var result = await LogEvents([trackEvent!]);
        return result.IsSuccessful
            ? result.SuccessValue.EventResults[0]
            : Result<TrackEventError>.Error(TrackEventError.UnknownTrackEventError, result.ErrorInfo.Message, result.ErrorInfo, result.ErrorInfo.Exception);
    }

    private async Task<TrackMultiResult> SendMulti(string operation, IReadOnlyList<TrackCallBase> trackCalls, string key, bool isTyped)
    {
        if (!Preconditions.NotNull(trackCalls, "trackCalls"))
        {
            return new TrackMultiResult(new ErrorInfo(null, Refused), isRetryable: false);
        }

        try
        {
            Log<TrackServiceJson>.Trace("{0} called with {1} calls.", operation, trackCalls.Count);
            var request = new JsonFragment();
            request.ObjectBegin();
            request.ObjectKey(key);
            request.ArrayBegin();
            foreach (var call in trackCalls)
            {
                request.ObjectBegin();
                request.Write(((JsonTrackCall)call).Json);
                if (isTyped)
                {
                    Announce(call);
                    WriteKind(request, call.TrackType, call);
                }

                request.ObjectEnd();
            }

            request.ArrayEnd();
            if (!isTyped)
            {
                trackHooks.RaiseTrackCallsGenerated(TrackApi.LogCount.TrackType, trackCalls.Count);
            }

            if (!standardProps.Write(request))
            {
                return new TrackMultiResult(new ErrorInfo(null, Unsigned), isRetryable: false);
            }

            return (await Request(PathOf(operation), Close(request))).ExtractResponse(
                static text => new TrackMultiResult(
                    [.. ((List<object?>)Json.Deserialize(text)!).Select(static entry => bool.TryParse(entry?.ToString(), out var isTrue) && isTrue)]),
                static (error, isRetryable) => new TrackMultiResult(error, isRetryable));
        }
        catch (Exception exception)
        {
            return new TrackMultiResult(Caught(exception), isRetryable: false);
        }
    }

    /// <summary>What the batched service has queued was counted there.</summary>
    private void Announce(TrackCallBase? call)
    {
        if (call is not null && !call.Tag.HasFlag(TrackCallTag.ProcessedThroughBatchedTrackService))
        {
            trackHooks.RaiseTrackCallsGenerated(call.TrackType, 1);
        }
    }

    /// <summary>Null while nobody is signed in.</summary>
    private string? WriteBatches(IEnumerable<UploadRecord> records)
    {
        var request = new JsonFragment();
        request.ObjectBegin();
        request.ObjectKey("batches");
        request.ArrayBegin();
        foreach (var batch in records.GroupBy(static record => record.BatchUuid))
        {
            request.ObjectBegin();
            request.Put("batchUuid", batch.Key);
            request.ObjectKey("records");
            request.ArrayBegin();
            foreach (var record in batch)
            {
                request.ObjectBegin();
                request.Write(record.Data);
                WriteKind(request, record.Kind, record.Call, record.Index);
                request.ObjectEnd();
            }

            request.ArrayEnd();
            request.ObjectEnd();
        }

        request.ArrayEnd();
        return standardProps.Write(request) ? Close(request) : null;
    }

    private static void WriteKind(JsonFragment request, string? kind, TrackCallBase? call, int? index = null)
    {
        request.With("qtrackEvent", kind).Maybe("index", index);
        if (call?.Tag.HasFlag(TrackCallTag.HeartbeatStat) == true)
        {
            request.Put("phylum", TimeUtil.CurrentTimestamp());
        }
    }

    private readonly record struct UploadRecord(JsonFragment Data, string? Kind, string BatchUuid, int Index, TrackCallBase? Call);
}
